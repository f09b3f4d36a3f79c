/*
 * Declares the window that lists what hard currency stores sell; purchases are left to the
 * interface it gets on construction.
 */
#pragma once

#include "game/Components/HardCurrencyStoreComp/IHardCurrencyStore.h"
#include "game/UIUtilities/LayoutManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"
#include "game/UIUtilities/TabsManager.h"

namespace game {

class IHardCurrencyStoreItemData;
class IncentivizedVideoAvailabilityEvent;

// Its window: a tab for each store, a line for each product.
class HardCurrencyStoreUI : public rt::Owner {
public:
    explicit HardCurrencyStoreUI(IHardCurrencyStore& logic);

    void activate(const std::string& storeID);

private:
    void onOffersChanged(IncentivizedVideoAvailabilityEvent& event);
    void showStore(const std::string& storeID);
    void addProduct(const std::string& storeID, const IHardCurrencyStoreItemData& line);
    void addOfferWall();
    void addLine(const std::shared_ptr<rt::MovieClip>& clip, std::function<void()> onClick);

    // Not owned; has to outlive this object, since clicks reach it later.
    IHardCurrencyStore& mLogic;
    ModalDialog mWindow;
    TabsManager* mTabs = nullptr; // of the open window
    LayoutManager mLines{Layouts::LAYOUT_VERTICAL, 1, 0, 0};
    // One for each line shown, in the same order; showStore() empties it along with mLines.
    std::vector<std::unique_ptr<KVNButton>> mButtons;
};

} // namespace game
