#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/display/DisplayObjectContainer.h"

namespace game {

// Stand-in.
class IHUDPublic : public IMovieClipContainer {
public:
    virtual void start() = 0;
    virtual std::shared_ptr<rt::DisplayObject> questsBar() const = 0;
    virtual void hide() = 0;
    virtual bool isMouseOnTheHUD() const = 0;
    virtual void showCancelBuyButton(bool show) = 0; // it raises "ON_CANCEL_BUY"
};

} // namespace game
