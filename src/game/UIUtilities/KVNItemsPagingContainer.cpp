/*
 * Fills a fixed set of slots with a part of the list. activate() counts the slots, sets up the
 * navigation and shows a page; both buttons then lead to showCurrentPage(), which ends the shown
 * entries and makes new ones for the navigation's current page. For a slider a page number stands
 * for a starting entry, so the same navigation moves by one entry instead of a whole page.
 */
#include "game/UIUtilities/KVNItemsPagingContainer.h"

#include <algorithm>

namespace game {

KVNItemsPagingContainer::~KVNItemsPagingContainer() = default;

void KVNItemsPagingContainer::activate(std::shared_ptr<rt::Sprite> container, Items items, ItemClass itemClass,
                                       const std::optional<ItemObject>& selectedItem, bool isSlider)
{
    begin(std::move(container), std::move(items), std::move(itemClass));
    mItemInventory = mContainerMC->find<rt::Sprite>("itemInventory");
    mIsSlider = isSlider;
    mPageSize = 0;
    while (getItemByIndex(mPageSize)) ++mPageSize;

    const auto button = [this](const char* name) {
        return std::make_unique<KVNButton>(mContainerMC->find<rt::MovieClip>(std::string("pageNavigation.") + name));
    };
    mNavigation = std::make_unique<NewPageNavigation>(button("nextPage"), button("prevPage"));
    const int count = static_cast<int>(mItemsList.size());
    // With 10 entries and 4 slots a slider has 7 starting places, the last showing entries 6 to 9.
    // In pages the same list has 3, rounded up.
    const int positions = std::max(count - mPageSize + 1, 1);
    const int pages = mPageSize > 0 ? (count + mPageSize - 1) / mPageSize : 0;
    mNavigation->activate(1, mIsSlider ? positions : pages);
    mNavigation->setNextHandler([this] { showCurrentPage(); });
    mNavigation->setPrevHandler([this] { showCurrentPage(); });

    // Has to be set by now, as gotoItemPage() does nothing without it.
    mActivated = true;
    if (selectedItem)
        gotoItemPage(*selectedItem);
    else
        showCurrentPage();
}

void KVNItemsPagingContainer::deactivate()
{
    if (!mActivated) return;
    mActivated = false;
    clearAll();
    mNavigation->deactivate();
    mItemInventory.reset();
}

int KVNItemsPagingContainer::firstItemIndexInCurrentPage() const
{
    // Page numbers start at 1: with 4 slots page 3 begins at entry 8, for a slider at entry 2.
    return mNavigation ? (mNavigation->currentPage() - 1) * (mIsSlider ? 1 : mPageSize) : 0;
}

void KVNItemsPagingContainer::showCurrentPage()
{
    clearAll();
    const int first = firstItemIndexInCurrentPage();
    for (int i = 0; i < mPageSize; ++i) {
        const auto slot = getItemByIndex(i);
        const bool filled = first + i < static_cast<int>(mItemsList.size());
        slot->setVisible(filled);
        if (!filled) continue;
        mActiveItemsList.push_back(mItemClass());
        mActiveItemsList.back()->activate(mItemsList[static_cast<std::size_t>(first + i)], slot, nullptr);
    }
}

void KVNItemsPagingContainer::gotoItemPage(const ItemObject& item)
{
    if (!mActivated) return;
    const int index = getItemIndex(item);
    // A slider can't start beyond its last place: of 10 entries in 4 slots, index 9 gives page 7
    // rather than 10.
    mNavigation->setCurrentPage(mIsSlider ? std::min(index + 1, mNavigation->totalPages())
                                          : index / std::max(mPageSize, 1) + 1);
    showCurrentPage();
}

} // namespace game
