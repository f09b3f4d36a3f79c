#pragma once

#include "game/UIUtilities/KVNButton.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <utility>
#include <vector>

namespace game {

// One window of the modal stack, as its owner holds it: the clip, what its buttons do, and all
// that lives as long as the window is open. It closes on its close buttons, on a tap beside it
// and on the back key, and lets go of everything between frames, so that any of its own buttons
// may close it.
class ModalDialog : public rt::Owner {
public:
    using Action = std::function<void()>;

    ModalDialog() = default;
    ~ModalDialog() override;
    ModalDialog(const ModalDialog&) = delete;
    ModalDialog& operator=(const ModalDialog&) = delete;

    // A new clip of the symbol, to be filled before it opens. A window that is still open closes.
    rt::MovieClip& create(const std::string& symbol);
    // The same with a clip that its owner keeps from one opening to the next.
    rt::MovieClip& create(std::shared_ptr<rt::MovieClip> clip);

    // Buttons lie at the path of a child. A child that is missing is an error, of the world or the caller.
    KVNButton& addButton(const std::string& path, Action action, ButtonOptions options = {});
    KVNButton& addCloseButton(const std::string& path = "closeButton");
    // Anything else that lives until the window has closed: rows, lists, loaders.
    template <class T, class... Arguments>
    T& add(Arguments&&... arguments)
    {
        auto content = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        mContents.push_back(content);
        return *content;
    }

    // Runs once, after the window has closed, whatever closed it.
    void onClosed(Action action) { mOnClosed = std::move(action); }

    // For a window about something in the room: it closes when the player leaves, or the room is made anew.
    void closeWithRoom();

    struct Stacking {
        bool hidePrevious = true;
        bool closesOnTapOut = true;
        std::shared_ptr<rt::Sprite> layer; // in place of the modal layer
    };
    void open() { open(Stacking()); }
    void open(Stacking stacking);
    void close(); // also drops a window that was created and never opened

    bool isOpen() const { return mIsOpen; }
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; } // null while there is no window

private:
    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::Sprite> mLayer;
    std::vector<std::shared_ptr<KVNButton>> mButtons;
    std::vector<std::shared_ptr<void>> mContents;
    Action mOnClosed;
    bool mIsOpen = false;
};

} // namespace game
