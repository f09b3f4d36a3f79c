#pragma once

#include "game/QW_Mobile.h"

namespace game {

// The entry of the Google Play build. The setting "device" names another device class.
class QW_GooglePlay : public QW_Mobile {
protected:
    std::string getDeviceID() const override;
    bool isAndroidDevice() const override { return true; }
};

} // namespace game
