#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/display/DisplayObjectContainer.h"

namespace game {

// The HUD as the rest of the game sees it.
class IHUDPublic : public IMovieClipContainer {
public:
    virtual void start() = 0; // the balances appear
    virtual void show() = 0;
    virtual void hide() = 0;
    virtual bool closeLists() = 0; // the menu and the quests of phones; false when neither was open

    virtual std::shared_ptr<rt::DisplayObject> questsBar() const = 0;
    virtual std::shared_ptr<rt::DisplayObject> hardCurrencyBar() const = 0;
    // Where items of this kind fly to; null for one without a balance on the HUD.
    virtual std::shared_ptr<rt::DisplayObject> getItemSymbol(const std::string& type) const = 0;
    virtual std::shared_ptr<rt::DisplayObject> inventoryButton() const = 0;
    virtual std::shared_ptr<rt::DisplayObject> menuButton() const = 0; // of phones
    virtual void playSkillPointsEffect() = 0;

    // While something is being placed in the room, one button cancels that; it raises "ON_CANCEL_BUY".
    virtual void showCancelBuyButton(bool show) = 0;

    // Lends the two currencies to a window that covers the HUD, until it closes.
    virtual void addCurrencyBarOnTopLayer(rt::Sprite& layer) = 0;
    virtual void removeCurrencyBarFromTopLayer() = 0;
};

} // namespace game
