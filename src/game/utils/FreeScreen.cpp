#include "game/utils/FreeScreen.h"

#include "game/Backend/Configuration/ConfigurationManager.h"

namespace game {
namespace {

// In units of the HUD's drawing. Phones have no buttons at the bottom.
constexpr double BALANCES = 72, QUESTS = 110, BUTTONS = 112, EDGE = 8;
constexpr double PHONE_HEIGHT = 640; // of the drawing, which is as high as the screen

double ofPhone() { return ConfigurationManager::screenHeight() / PHONE_HEIGHT; }

} // namespace

double lengthOnScreen(double units)
{
    return ConfigurationManager::getValueForDevice(units) * (ConfigurationManager::isIPhone() ? ofPhone() : 1);
}

rt::Rect freeScreen()
{
    using Device = ConfigurationManager;
    const double width = Device::screenWidth(), height = Device::screenHeight();
    const double unit = Device::isIPhone() ? ofPhone() : Device::deviceScaleFactor();
    const double bottom = height - unit * (Device::isIPhone() ? EDGE : BUTTONS);
    return {unit * QUESTS, unit * BALANCES, width - unit * (QUESTS + EDGE), bottom - unit * BALANCES};
}

} // namespace game
