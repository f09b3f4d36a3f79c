/*
 * Holds the fixed table of device classes and finds one by its id. The rows are filled by
 * position, so a field added to or moved in DeviceClass needs the same change in each row; a swap
 * of two neighboring flags would still compile. The screen sizes here matter only off a device,
 * while the scales, the store and the asset quality count everywhere.
 */
#include "game/Backend/Configuration/DeviceClass.h"

#include <stdexcept>

namespace game {
namespace {

// Doubled in the HD rows, in step with their device scale of 2.
constexpr double OFFSET = 75;
constexpr const char *ITUNES = "iTunes", *GOOGLE = "google", *AMAZON = "amazon";

// clang-format off
constexpr DeviceClass DEVICE_CONFIGURATIONS[] = {
    // id            screen      offset      HD     LD     phone  iPod4  tablet device anim items backgr. store quality
    {"iphone6",     1334,  750, OFFSET,     false, false, true,  false, false, 1, 1, 1, 1, ITUNES, "SD"},
    {"iphone6plus", 1920, 1080, OFFSET,     false, false, true,  false, false, 1, 1, 1, 1, ITUNES, "SD"},
    {"iphone5",     1136,  640, OFFSET,     false, false, true,  false, false, 1, 1, 1, 1, ITUNES, "SD"},
    {"ipod5",       1136,  640, OFFSET,     false, false, true,  false, false, 1, 1, 1, 1, ITUNES, "SD"},
    {"iphone4",      960,  640, OFFSET,     false, false, true,  false, false, 1, 1, 1, 1, ITUNES, "SD"},
    {"ipod4",        960,  640, OFFSET,     false, true,  false, true,  false, 1, 2, 2, 2, ITUNES, "LD"},
    {"ipad",        1024,  768, OFFSET,     false, false, false, false, true,  1, 1, 1, 1, ITUNES, "SD"},
    {"ipad3",       2048, 1536, OFFSET * 2, true,  false, false, false, true,  2, 1, 1, 1, ITUNES, "HD"},
    {"googlephone",  960,  540, OFFSET,     false, false, true,  false, false, 1, 1, 1, 1, GOOGLE, "SD_etc"},
    {"google",      1024,  768, OFFSET,     false, false, false, false, true,  1, 1, 1, 1, GOOGLE, "SD_etc"},
    {"googleHD",    1600,  900, OFFSET * 2, true,  false, false, false, true,  2, 2, 2, 1, GOOGLE, "HD_etc"},
    {"amazon",      1280,  800, OFFSET,     false, false, false, false, true,  1, 1, 1, 1, AMAZON, "SD_etc"},
    {"amazonHD",    1920, 1280, OFFSET * 2, true,  false, false, false, true,  2, 2, 2, 1, AMAZON, "HD_etc"},
};
// clang-format on

} // namespace

const DeviceClass& DeviceClass::byId(const std::string& id)
{
    // The text must match exactly, case included: "googleHD" is found, "googlehd" is not. The
    // reference returned points into the static table, so callers may keep it.
    for (const DeviceClass& device : DEVICE_CONFIGURATIONS)
        if (id == device.id) return device;
    throw std::invalid_argument("unknown device '" + id + "'");
}

} // namespace game
