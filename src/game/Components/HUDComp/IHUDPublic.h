#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/display/DisplayObjectContainer.h"

namespace game {

// Stand-in.
class IHUDPublic : public IMovieClipContainer {
public:
    virtual void start() = 0;
    virtual std::shared_ptr<rt::DisplayObject> questsBar() const = 0;
    virtual void show() = 0;
    virtual void hide() = 0;
    virtual bool isMouseOnTheHUD() const = 0;
    // Where items of this kind fly to; null for one without a balance on the HUD.
    virtual std::shared_ptr<rt::DisplayObject> getItemSymbol(const std::string& type) const = 0;
    virtual std::shared_ptr<rt::DisplayObject> inventoryButton() const = 0;
    virtual std::shared_ptr<rt::DisplayObject> menuButton() const = 0; // of phones
    virtual void playSkillPointsEffect() = 0;
    virtual void showCancelBuyButton(bool show) = 0; // it raises "ON_CANCEL_BUY"
};

} // namespace game
