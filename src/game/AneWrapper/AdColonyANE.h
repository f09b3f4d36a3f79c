/*
 * Declares the extension that works through a platform service, which it refers to without owning,
 * and the state that create leaves for later calls.
 */
#pragma once

#include "game/AneWrapper/AdColonyExtension.h"

namespace rt {
class Service;
}

namespace game {

class AdColonyANE : public AdColonyExtension {
public:
    AdColonyANE();
    void create(const std::string& appId, const std::string& zone) override;
    rt::EventDispatcher& adColonyEventContext() override;
    bool isVideoAvailableForZone() const override;
    void showAd() override;

private:
    rt::Service& mNetwork;
    bool mInitiated = false;
    std::string mZone;
};

} // namespace game
