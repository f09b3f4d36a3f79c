#pragma once

#include "runtime/events/Owner.h"

#include <string>

namespace game {

// Stand-in.
class StoreKitNativeStoreManager : public rt::Owner {};

} // namespace game
