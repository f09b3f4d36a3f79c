#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/services/Services.h"

namespace rt {

class KeyboardEvent;
class Stage;

// What the stand-ins of the ad networks show: it covers the screen until the player has watched
// it to the end or closed it.
class AdScreen : public Sprite {
public:
    AdScreen(Stage& stage, Service::Watched watched);

private:
    void addText(const char* text, double y, double size, std::uint32_t color);
    void addButton(const char* name, const char* text, double x, std::uint32_t color, bool toTheEnd);
    void onKeyDown(KeyboardEvent& event);
    void end(bool toTheEnd);

    Service::Watched mWatched;
};

} // namespace rt
