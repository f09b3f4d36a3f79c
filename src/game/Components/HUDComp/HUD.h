/*
 * Declares the logic of the HUD, which stands between its view and the rest of the game. Taps come
 * in from the view through IHUD, other parts of the game use IHUDPublic, and scripts look up
 * objects by name. Many methods merely pass the call on to the view, which does not exist until
 * init() has run.
 */
#pragma once

#include "game/Application/IObjectsContainer.h"
#include "game/Components/HUDComp/HUDUI.h"
#include "game/Components/HUDComp/IHUD.h"
#include "game/Components/HUDComp/IHUDPublic.h"

#include <optional>

namespace game {

// Declared only by name here. The unique_ptr members need the complete types where the constructor
// and destructor are defined, which is why both are in HUD.cpp.
class ItemBalance;
class QuestComplete;
class RenewableItemBalance;
class XPBalance;

// What stays over the room for the whole game: the player's balances and the ways to all windows.
class HUD : public rt::Owner, public IHUD, public IHUDPublic, public IObjectsContainer {
public:
    static constexpr const char* ON_CANCEL_BUY = "ON_CANCEL_BUY";

    HUD();
    ~HUD() override;
    void init(); // shown once the first room is there

    void openStore() override;
    void openNavigation() override;
    void openInventory() override;
    void openAvatar() override;
    void openSolantheCouture() override;
    void openPrivateRoom() override;
    void openPromoVideo() override;
    void gotoPrevRoom() override;
    void cancelBuy() override;
    void openOptionsWindow() override;

    std::shared_ptr<rt::Sprite> mc() const override;
    void start() override;
    // Brings back the lists that were open at the last hide() as well, unless the menu has been
    // closed for good since then.
    void show() override { mView->setVisible(true); }
    void hide() override { mView->setVisible(false); }
    bool closeLists() override { return mView->closeLists(); }
    std::shared_ptr<rt::DisplayObject> questsBar() const override;
    std::shared_ptr<rt::DisplayObject> hardCurrencyBar() const override;
    std::shared_ptr<rt::DisplayObject> getItemSymbol(const std::string& type) const override;
    std::shared_ptr<rt::DisplayObject> inventoryButton() const override { return mView->inventoryButton(); }
    std::shared_ptr<rt::DisplayObject> menuButton() const override { return mView->menuButton(); }
    void playSkillPointsEffect() override { mView->playSkillPointsEffect(); }
    void showCancelBuyButton(bool show) override { mView->showCancelBuyButton(show); }
    void addCurrencyBarOnTopLayer(rt::Sprite& layer) override;
    void removeCurrencyBarFromTopLayer() override;

    rt::Owner* getObject(const std::string& name) override; // for tutorial scripts

private:
    void onHideMainLoader();

    // Stands before the balances so that it is destroyed after them: they were built on its clips.
    std::unique_ptr<HUDUI> mView;
    std::unique_ptr<ItemBalance> mSoftCurrency;
    std::unique_ptr<ItemBalance> mHardCurrency;
    std::unique_ptr<RenewableItemBalance> mEnergy;
    std::unique_ptr<XPBalance> mXP;
    std::unique_ptr<QuestComplete> mQuestComplete;
    std::optional<rt::Point> mCurrencyMetersPlace; // on the HUD, while a window has them
};

} // namespace game
