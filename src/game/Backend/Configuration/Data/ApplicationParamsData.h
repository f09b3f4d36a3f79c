#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// The names and texts that the application was launched with.
class ApplicationParamsData : public BaseJsonContainer {
public:
    using BaseJsonContainer::BaseJsonContainer;

    // The source that sent the player, with the campaign behind it.
    std::string refererId() const;
    const std::string& platform() const { return getDataString("platform"); }
    const std::string& bdAccessKey() const { return getDataString("bdak"); }
    const std::string& request_ids() const { return getDataString("request_ids"); }
    const std::string& refererUserId() const { return getDataString("refererUserId"); }
    const std::string& networkId() const { return getDataString("networkId"); }
    const std::string& campaign() const { return getDataString("campaign"); }
    const std::string& nanigans_pid() const { return getDataString("nan_pid"); }
};

} // namespace game
