#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class ConfigurationPHP : public PHPBaseURLBuilder {
public:
    // Made before anyone is logged in: carries neither token nor user.
    static PHPCommand buildServerConfigURL();
};

} // namespace game
