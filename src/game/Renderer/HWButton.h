#pragma once

#include "game/Renderer/IDisplayObject.h"
#include "runtime/display/Geometry.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace rt {
class MouseEvent;
class MovieClip;
} // namespace rt

namespace game {

class HWDispayObject;

// A button drawn on the GPU: a copy for each look of its clip, made when first shown. Its owner
// finds out whether it is hit and hands it the events. KVNButton::convertToHWButton makes it.
class HWButton : public IDisplayObject {
public:
    static constexpr const char* MOUSE_OUT = "mouseOut";
    static constexpr const char* DISABLED = "disabled";
    static constexpr const char* PICK = "pick";
    static constexpr const char* DEFAULT_STATE = MOUSE_OUT;

    using ClickHandler = std::function<void(rt::MouseEvent&)>;

    HWButton(std::shared_ptr<rt::MovieClip> clip, ClickHandler callback, bool disabled, bool picked);
    ~HWButton() override;

    void handleMouseEvents(rt::MouseEvent& event);
    bool hitTestEvent(double x, double y) const { return mRectangle.contains({x, y}); }
    void setClickHandler(ClickHandler handler) { mClickHandler = std::move(handler); }
    const ClickHandler& clickHandler() const { return mClickHandler; }

    void activate();
    void deactivate() { dispose(); }
    void enable();
    void disable();
    void setEnabled(bool enabled) { enabled ? enable() : disable(); }
    bool isEnabled() const { return !mDisabled; }
    void pick();
    void unPick();
    bool isPicked() const { return mPicked; }

    // Of the clip; the copy is drawn all the same.
    bool visible() const;
    void setVisible(bool value);
    const std::string& name() const;
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

    // The area that takes the pointer; the shown copy lies at its corner.
    double x() const override { return mRectangle.x; }
    double y() const override { return mRectangle.y; }
    double width() const override { return mRectangle.width; }
    double height() const override { return mRectangle.height; }
    void setX(double value) override { mRectangle.x = value; }
    void setY(double value) override { mRectangle.y = value; }
    void setWidth(double value) { mRectangle.width = value; }
    void setHeight(double value) { mRectangle.height = value; }

    void render() override;
    void dispose() override;

private:
    void onClick(rt::MouseEvent& event);
    void onMouseEvent(rt::MouseEvent& event);
    HWDispayObject* copyOf(const std::string& look); // null when the clip lacks the look
    bool show(const std::string& look);

    std::shared_ptr<rt::MovieClip> mClip;
    std::string mCurrentState = DEFAULT_STATE;
    std::map<std::string, std::unique_ptr<HWDispayObject>, std::less<>> mDisplayObjects;
    ClickHandler mClickHandler;
    rt::Rect mRectangle;
    bool mDisabled, mPicked;
    bool mDisposed = false;
};

} // namespace game
