#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class MediaBrixExtension : public NativeExtension<MediaBrixExtension> {
public:
    static constexpr const char* ALREADY_SET = "MediaBrix instance already initialized";
};

} // namespace game
