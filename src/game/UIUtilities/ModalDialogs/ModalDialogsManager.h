#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialogEvents.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <functional>
#include <memory>
#include <string>

namespace game {

// The one stack of windows that take all attention: it dims what lies beneath, shows the top
// window only, and places each in the middle of the screen. Windows are told apart by the name
// of their clip.
class ModalDialogsManager {
public:
    using Window = std::shared_ptr<rt::Sprite>;

    // `canvas`: the layer of the windows. On phones, `background` and windows are drawn around
    // their horizontal centre.
    static void init(std::shared_ptr<rt::Sprite> canvas, std::shared_ptr<rt::DisplayObject> background, double width,
                     double height, bool isPhone = false);
    static void reset();
    static void resize(); // the background covers the screen

    // `onTapOut`: what a tap beside the window, or the back key, does; usually it closes the
    // window. `layer` holds the window in place of the modal layer.
    static void addModalWindow(const Window& window, bool hidePrevious = true, std::function<void()> onTapOut = nullptr,
                               rt::Sprite* layer = nullptr);
    static void removeModalWindow(const Window& window, rt::Sprite* layer = nullptr);
    // Does what a tap beside the top window does; false when that is nothing.
    static bool CloseTopWindow();

    static bool isModalActive();
    static Window activeModal();                             // the top window on the modal layer
    static Window findWindowByName(const std::string& name); // null unless it is open there

    // An indicator that also keeps taps from the room, until it is hidden or a window opens.
    static void showLoading(const Window& clip);
    static void hideLoading();

    // Makes the one hole in the background, for what the GPU draws beneath it; in the layer's
    // coordinates. An empty rectangle closes it. It shows only while `window` is the top one.
    static void cutRectangle(double x, double y, double width, double height, const rt::Sprite& window);
    // The window that is open now stays on top for good.
    static void setAsDowntimeModal();

    static double currentWindowScaling();  // of the window opened last
    static rt::Point activeWindowOffset(); // how far shrinking moved the window shrunk last

    template <class O, class M>
    static void addEventListener(std::string_view type, O* owner, M method)
    {
        events().addEventListener(type, owner, method);
    }
    static void listen(std::string_view type, const rt::Owner* owner, std::function<void(rt::Event&)> call)
    {
        events().listen(type, owner, std::move(call));
    }
    template <class O, class M>
    static void removeEventListener(std::string_view type, O* owner, M method)
    {
        events().removeEventListener(type, owner, method);
    }

private:
    static rt::EventDispatcher& events();
};

} // namespace game
