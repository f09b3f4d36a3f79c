/*
 * Schedules local notifications from a JSON configuration. init reads it, asks for permission if
 * needed, listens for energy changes and sets the come-back notification; each later change of
 * energy replaces the energy notification with one for the new moment of being full. Both kinds go
 * through schedule, which takes the texts from the configuration by a shared naming of keys. The
 * ids are fixed, so a notification can be cancelled by its id without keeping track of it.
 */
#include "game/Controllers/LocalNotificationsController.h"

#include "game/AneWrapper/CoreMobileExtension.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/RenewableItems/RenewableItemsManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"
#include "game/BackendInterfaces/IUserSkillsManager.h"
#include "game/QWBackend.h"

namespace game {
namespace {

constexpr double DAY_SECONDS = 86400;

} // namespace

void LocalNotificationsController::init()
{
    mConfiguration = Core::contentLoader()->getJsonFileContent("localNotifications.json", true);
    CoreMobileExtension* device = CoreMobileExtension::instance();
    // Without a configuration or a device extension no listener is added, which is why the other
    // methods use the instance without checking it.
    if (mConfiguration.isNull() || !device) return;
    if (!device->isRegisteredForNotifications()) device->registerForNotifications();
    if (mConfiguration["enableEnergy"].asBool())
        QWBackend::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                 &LocalNotificationsController::onItemQuantityChanged);
    // Asked again because the request above may not have been granted yet.
    if (device->isRegisteredForNotifications()) scheduleComeBack();
}

void LocalNotificationsController::scheduleComeBack() const
{
    // Zero or less turns the invitation off and also cancels one that was scheduled earlier.
    const double days = mConfiguration["comeBackNotificationDays"].asNumber();
    if (days > 0)
        schedule(COME_BACK_NOTIFICATION_ID, DAY_SECONDS * days, "comeBack");
    else
        CoreMobileExtension::instance()->cancelLocalNotification(COME_BACK_NOTIFICATION_ID);
}

void LocalNotificationsController::onItemQuantityChanged(ItemQuantityChanged& event)
{
    if (event.itemId() != SpecialItemsTypes::ENERGY) return;
    const IUserSkillData* energy = QWBackend::userSkills()->getSkillDataObject(SpecialItemsTypes::ENERGY);
    // Without skill data nothing counts as missing. The cast keeps the difference signed: 25 owned
    // of 20 gives -5.
    const double missing = energy ? energy->skillValue() - static_cast<double>(event.itemCount()) : 0;
    if (missing <= 0) return;
    // Cancelled before the refill is looked up, so that no outdated notification stays when there
    // is no refill to count on.
    CoreMobileExtension::instance()->cancelLocalNotification(ENERGY_NOTIFICATION_ID);
    const RenewableItemData* refill = Core::renewableItemsManager()->getRenewableItemData(SpecialItemsTypes::ENERGY);
    // A count of zero would also be a division by zero below.
    if (!refill || refill->countPerRenew == 0) return; // it never comes back
    // Time until full, in seconds: with 10 missing, 2 per refill and 60000 ms between refills, 10
    // / 2 * 60000 / 1000 = 300. Parts of an interval count in proportion.
    schedule(ENERGY_NOTIFICATION_ID, missing / refill->countPerRenew * refill->intervalMS / 1000, "energy");
}

void LocalNotificationsController::schedule(int id, double secondsFromNow, const std::string& name) const
{
    CoreMobileExtension& device = *CoreMobileExtension::instance();
    // For "energy" this reads the keys "energyTitle", "energyMessage" and "energyAlert".
    const auto text = [&](const char* key) { return mConfiguration[name + key].asText(); };
    device.scheduleLocalNotification(
        id, device.futureTimeSeconds(secondsFromNow),
        {text("Title"), text("Message"), text("Alert"), rt::Json::object({{"type", name}})});
}

} // namespace game
