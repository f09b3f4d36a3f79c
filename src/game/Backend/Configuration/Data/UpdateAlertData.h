#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// Whether the server lets this version of the game go on.
class UpdateAlertData : public BaseJsonContainer {
public:
    static constexpr const char* NO_UPDATES = "NO_UPDATES";
    static constexpr const char* ERROR_SHOULD_UPDATE = "ERROR_SHOULD_UPDATE";
    static constexpr const char* ERROR_MUST_UPDATE = "ERROR_MUST_UPDATE";

    using BaseJsonContainer::BaseJsonContainer;

    std::string type() const { return mData.isNull() ? NO_UPDATES : getDataString("type"); }
    const std::string& visualUrl() const { return getDataString("visual_url"); }
};

} // namespace game
