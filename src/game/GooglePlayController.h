/*
 * Provides an init that does nothing unless a subclass overrides it.
 */
#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class GooglePlayController : public NativeExtension<GooglePlayController> {
public:
    virtual void init() {}
};

} // namespace game
