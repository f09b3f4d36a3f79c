/*
 * Waits for the global open request, prices the remaining time and offers to finish it for hard
 * currency or, while the promotion is available, for free. The request's arguments are read once
 * and copied into the button handlers, so a tap acts on the values from the moment of opening.
 * Both handlers close the window before they pass the work on to the backend or the ads
 * controller.
 */
#include "game/Components/SpeedUpComp/SpeedUpWindow.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* PROMOTION = "speedup";

// "2 Stunden, 1 Minute"; without seconds.
std::string spellTime(int seconds)
{
    // Division and remainder run from left to right: 7265 seconds give 2 hours, then 65 left over
    // and so 1 minute; the last 5 seconds are dropped.
    const int hours = seconds / 3600, minutes = seconds % 3600 / 60;
    const auto spell = [](int count, const char* one, const char* more) {
        return std::to_string(count) + " " + StringsTranslator::getString(count > 1 ? more : one);
    };
    std::string text = hours > 0 ? spell(hours, StringTable::HOUR, StringTable::HOURS) : "";
    // The comma needs both parts, so 7200 seconds give just the hours. Below 60 seconds the text
    // stays empty, which fill takes as the sign to hide the hourglass.
    if (minutes > 0) text += (hours > 0 ? ", " : "") + spell(minutes, StringTable::MINUTE, StringTable::MINUTES);
    return text;
}

} // namespace

SpeedUpWindow::SpeedUpWindow()
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_SPEEDUP_WINDOW_OPEN, this, &SpeedUpWindow::onOpenRequest);
}

void SpeedUpWindow::onOpenRequest(WindowOpenEvent& event)
{
    const std::string objectId = event.args["objectId"].asText();
    const int secondsLeft = static_cast<int>(event.args["secondsLeft"].asNumber());
    const int price = QWBackend::items()->getPricePerTime(secondsLeft);
    const bool isFree = AppKernel::adsController()->isPromotionAvailible(PROMOTION);

    // Frame and free button hang on the same isFree, so the window can't show one without the
    // other even if the promotion's availability changes meanwhile.
    mWindow.create("SpeedUpSymbol").gotoAndStop(isFree ? "finishFree" : "finishHardCurrency");
    fill(objectId, secondsLeft, price);
    mWindow.addCloseButton();
    // The price is captured by value: it does not fall while the window stays open, and it is the
    // amount sent to the backend.
    mWindow.addButton("buyBtn", [this, objectId, price] {
        mWindow.close();
        speedUpWithHardCurrency(objectId, price);
    });
    if (isFree)
        mWindow.addButton("finishFreeBtn", [this, parameters = event.args] {
            mWindow.close();
            AppKernel::adsController()->showPromotion(PROMOTION, parameters);
        });
    mWindow.open();
}

void SpeedUpWindow::fill(const std::string& objectId, int secondsLeft, int price)
{
    const rt::MovieClip& clip = *mWindow.mc();
    const std::string time = spellTime(secondsLeft);
    clip.find("hourglass")->setVisible(!time.empty());
    Utilities::showText(clip, "timeCounter", time);
    Utilities::showText(clip, "buyBtn.FBtext",
                        StringsTranslator::getString(StringTable::PRICE_TO_FINISH_NOW, {{"PRICE", price}}));
    // An id that is not in the room, or belongs to something other than a private room object,
    // leaves name and picture as the clip has them.
    if (const auto building =
            std::dynamic_pointer_cast<PrivateRoomObject>(AppKernel::room()->getRoomObject(objectId))) {
        Utilities::showText(clip, "buildingName", building->itemData().displayName());
        IconLoader(clip.find<rt::Sprite>("itemImage"), &building->itemData());
    }
}

void SpeedUpWindow::speedUpWithHardCurrency(const std::string& objectId, int price)
{
    // The balance is compared at the moment of the tap, not at opening. Having exactly the price
    // is enough; with less, the player is led to the purchase of currency instead.
    if (static_cast<int>(QWBackend::inventory()->getItemCount(SpecialItemsTypes::HARD_CURRENCY)) >= price)
        QWBackend::interactions()->speedupPrivateRoomObject(objectId, RoomDisplayManager::currentRoom(), price);
    else
        AppKernel::buyItemController()->NotEnoughResourceBuy(SpecialItemsTypes::HARD_CURRENCY);
}

} // namespace game
