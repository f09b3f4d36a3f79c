#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class AuthenticationPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildLoginUrl(const std::string& userName, const std::string& password);
    static PHPCommand buildRegisterURL(const std::string& userName, const std::string& password,
                                       const std::string& email);
    static PHPCommand buildSetEmailUrl(const std::string& userName, const std::string& email);
    static PHPCommand buildRegisterPushTokenURL(const std::string& userName, const std::string& token,
                                                const std::string& enabled);
    static PHPCommand requestTimestamp(const std::string& userName);
    static PHPCommand buildRenewTokenURL();
};

} // namespace game
