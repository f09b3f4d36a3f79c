#pragma once

#include "game/UIUtilities/KVNItemsContainer.h"
#include "game/UIUtilities/NewPageNavigation.h"

namespace game {

// A list in pages. The entries fill the slots "item0", "item1"... of the container's
// "itemInventory"; "pageNavigation" has the buttons "nextPage" and "prevPage".
class KVNItemsPagingContainer : public KVNItemsContainer {
public:
    ~KVNItemsPagingContainer() override;

    // Opens on the selected item's page. As a slider the buttons move the list by one entry.
    void activate(std::shared_ptr<rt::Sprite> container, Items items, ItemClass itemClass,
                  const std::optional<ItemObject>& selectedItem = {}, bool isSlider = false);
    void deactivate() override;

    void gotoItemPage(const ItemObject& item) override;
    int firstItemIndexInCurrentPage() const; // of the last page shown, also once deactivated
    void setVisible(bool visible) { mContainerMC->setVisible(visible); }

private:
    void showCurrentPage();

    std::unique_ptr<NewPageNavigation> mNavigation;
    int mPageSize = 0;
    bool mIsSlider = false;
};

} // namespace game
