/*
 * Puts an item's picture into a bubble over the room and passes taps on it to the handler.
 * setIndication picks the picture and calls show, which gives the clip to the overlay; an icon
 * that has to be loaded calls show again when it arrives, so that it gets into the bubble too.
 */
#include "game/Components/RoomManagementComp/Buildings/InteractionTypeIndication.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/IconLoaderComp/IconData.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"
#include "runtime/display/MovieClip.h"

namespace game {

InteractionTypeIndication::InteractionTypeIndication(std::function<void()> clickHandler)
    : mClickHandler(std::move(clickHandler)), mClip(Symbols::getSymbol("BuildingIndicatorSymbol", true))
{
    mClip->setVisible(false); // only its picture is seen
    AppKernel::room()->venueOverlayLayer()->addChild(mClip);
}

InteractionTypeIndication::~InteractionTypeIndication() { mClip->removeFromParent(); }

void InteractionTypeIndication::setIndication(const std::string& itemId, rt::Point place)
{
    mClip->setPosition(place.x, place.y);
    // An unchanged bubble is left alone, so repeated calls don't load the icon anew.
    if (itemId == mItemId && place == mPlace) return;
    mItemId = itemId;
    mPlace = place;
    const auto icon = mClip->find<rt::MovieClip>("itemIcon");
    if (icon->hasLabel(itemId)) {
        icon->gotoAndStop(itemId);
    } else {
        // Items without a frame of their own share this one, and their icon is loaded into it.
        icon->gotoAndStop("item");
        if (const auto* item = QWBackend::items()->getItemById(itemId))
            IconLoader(icon->find<rt::Sprite>("imageLocator"), item, this, [this] { show(); });
    }
    show();
}

void InteractionTypeIndication::show()
{
    // An icon may arrive after clearIndication; the empty id then keeps the bubble hidden.
    if (mItemId.empty()) return;
    mOverlay.show(*mClip, mPlace);
    mOverlay.onClick([this] {
        const auto handler = mClickHandler; // it may end this bubble
        handler();
    });
}

void InteractionTypeIndication::clearIndication()
{
    mItemId.clear();
    mOverlay.hide();
}

} // namespace game
