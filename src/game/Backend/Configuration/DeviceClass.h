#pragma once

#include <string>

namespace game {

// What a class of devices shows and loads.
struct DeviceClass {
    const char* id;
    int screenWidth; // off a device; on one the screen's own size counts
    int screenHeight;
    double animationOffest;
    bool isHD;
    bool isLD;
    bool isIPhone;
    bool isIPodTouch4;
    bool isTablet;
    double deviceScaleFactor;
    double scaleUpAnimations;
    double scaleUpRoomItems;
    double scaleUpBackground;
    const char* platformStoreType;
    const char* packageAssetsQuaility;

    // Throws std::invalid_argument for an unknown id.
    static const DeviceClass& byId(const std::string& id);
};

} // namespace game
