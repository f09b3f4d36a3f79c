#pragma once

#include "game/Backend/BaseEvent.h"

namespace game {

struct PackageManagerEvents {
    static constexpr const char* PROGRESS = "PROGRESS";
    static constexpr const char* COMPLETE = "complete";
};

// How far the download of the asset packs is, in megabytes.
class PackageManagerProgressEvent : public BaseEvent {
public:
    PackageManagerProgressEvent(double current_, double total_)
        : BaseEvent(PackageManagerEvents::PROGRESS, ""), current(current_), total(total_)
    {
    }
    double current;
    double total;
};

} // namespace game
