#pragma once

#include "runtime/events/Owner.h"

namespace game {

class StorageItemQuantityChanged;

// Tells the interface what waits to be placed: at the start, and with each change.
class StorageController : public rt::Owner {
public:
    void init();

private:
    void onQuantityChanged(StorageItemQuantityChanged& event);
};

} // namespace game
