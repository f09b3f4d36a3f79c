/*
 * Shows the counts of a collection's pieces in the clip it is given, then hides itself. activate
 * builds a view, fills its slots and plays the show animation; when that ends a one-shot timer
 * starts over, its tick plays the hide animation, and the end of that one calls deactivate. The id
 * of the last collection outlives the view, which is how fillSlots knows whether the icons must be
 * loaded again.
 */
#include "game/Components/CollectionComp/CollectionPopup.h"

#include "game/Backend/Collections/Data/CollectionData.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/CollectionComp/CollectionPopupUI.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/QWBackend.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"

#include <algorithm>

namespace game {
namespace {

constexpr double SHOWN_MS = 4000;
constexpr double COUNT_UP_AFTER_MS = 800;
constexpr int SLOTS = 5;

} // namespace

CollectionPopup::CollectionPopup(std::shared_ptr<rt::MovieClip> clip)
    : mClip(std::move(clip)), mTimer(*rt::runtime().loop, SHOWN_MS, 1)
{
}

CollectionPopup::~CollectionPopup() = default;

void CollectionPopup::activate(const CollectionData& collection, int pickedPiece)
{
    // A popup still on show is ended first, so its listeners leave the clip before another view
    // takes the same clip.
    deactivate();
    mView = std::make_unique<CollectionPopupUI>(mClip);
    mView->setShowAnimationCompleteHandler([this] { mTimer.restart(); });
    mView->setHideAnimationCompleteHandler([this] { deactivate(); });
    fillSlots(collection, pickedPiece);
    mTimer.onTick(this, [this] { mView->hideAnimation(); });
    mTimer.restart();
    mView->activate(collection.displayName());
    mView->showAnimation();
    mActive = true;
}

void CollectionPopup::deactivate()
{
    // mView is kept, not reset: this can run inside the view's own hide handler.
    if (!mActive) return;
    mActive = false;
    mTimer.stop();
    mView->deactivate();
}

void CollectionPopup::fillSlots(const CollectionData& collection, int pickedPiece)
{
    const bool isNew = mLastCollection != collection.collectionId();
    mLastCollection = collection.collectionId();
    const auto& pieces = collection.collectionItemsList();
    for (int i = 0; i < std::min(SLOTS, static_cast<int>(pieces.size())); ++i) {
        const std::string& id = pieces[static_cast<std::size_t>(i)].itemId();
        // Icons sit in the shared clip and outlast the view, so the same collection needs no
        // second load.
        if (isNew)
            IconLoader(mView->getItemMC(i)->find<rt::DisplayObjectContainer>("imageContainer"),
                       QWBackend::items()->getItemById(id));
        const unsigned count = QWBackend::inventory()->getItemCount(id);
        // The picked piece is expected to be in the inventory already: with 3 owned the slot shows
        // 2, and 3 after 800 ms.
        mView->setItemCount(i, i == pickedPiece && count > 0 ? count - 1 : count);
        if (i == pickedPiece)
            rt::runtime().loop->after(COUNT_UP_AFTER_MS, mView.get(),
                                      [view = mView.get(), i, count] { view->setItemCount(i, count); });
    }
}

rt::Rect CollectionPopup::getItemWorldPosition(int piece) const
{
    return mClip->find("itemLocator" + std::to_string(piece))->getBounds(mClip->stage());
}

} // namespace game
