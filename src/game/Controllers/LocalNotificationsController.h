#pragma once

#include "runtime/data/Json.h"
#include "runtime/events/Owner.h"

#include <string>

namespace game {

class ItemQuantityChanged;

// Keeps two notifications on the device: energy is full again, and an invitation to come back
// after some days.
class LocalNotificationsController : public rt::Owner {
public:
    void init();

private:
    static constexpr int ENERGY_NOTIFICATION_ID = 6000;
    static constexpr int COME_BACK_NOTIFICATION_ID = 6001;

    void scheduleComeBack() const;
    void onItemQuantityChanged(ItemQuantityChanged& event);
    // `name`: where the configuration's keys for its texts begin.
    void schedule(int id, double secondsFromNow, const std::string& name) const;

    rt::Json mConfiguration;
};

} // namespace game
