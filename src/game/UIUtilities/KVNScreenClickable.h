#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/display/InputEvents.h"

#include <array>
#include <memory>
#include <string>

namespace game {

// Takes the pointer from the room inside a part of the screen where the GPU draws interface, and
// passes it on to listeners of its own, with the stage position as the local one. A "click" comes
// from a press and a release with nothing between them.
class KVNScreenClickable : public rt::Owner {
public:
    static constexpr std::array POINTER_EVENTS = {
        rt::MouseEvent::CLICK,     rt::MouseEvent::MOUSE_DOWN, rt::MouseEvent::MOUSE_UP, rt::MouseEvent::MOUSE_MOVE,
        rt::MouseEvent::MOUSE_OUT, rt::MouseEvent::MOUSE_OVER, rt::MouseEvent::ROLL_OUT, rt::MouseEvent::ROLL_OVER};

    // Works while the container is on the stage. Forgets the listeners of the time before.
    virtual void activate(const std::shared_ptr<rt::Sprite>& container);
    virtual void deactivate();

    template <class O, class M>
    void addEventListener(const std::string& type, O* owner, M method)
    {
        mListeners->addEventListener(type, owner, method);
    }
    template <class O, class M>
    void removeEventListener(const std::string& type, O* owner, M method)
    {
        mListeners->removeEventListener(type, owner, method);
    }

protected:
    explicit KVNScreenClickable(double startDelayMs) : mStartDelayMs(startDelayMs) {}
    ~KVNScreenClickable() override;

    virtual rt::Rect area() const = 0; // of the stage

private:
    void listenAtStage();
    void onPointer(rt::MouseEvent& event);
    void pass(const std::string& type, const rt::MouseEvent& event) const;

    double mStartDelayMs; // after the container has come onto the stage
    std::shared_ptr<rt::EventDispatcher> mListeners = std::make_shared<rt::EventDispatcher>();
    std::shared_ptr<rt::Sprite> mContainer; // null while inactive
    std::weak_ptr<rt::DisplayObject> mStage;
    bool mHeld = false;        // pressed inside and not released yet
    bool mJustPressed = false; // nothing came after the press
};

} // namespace game
