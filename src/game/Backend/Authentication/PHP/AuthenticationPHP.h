/*
 * Declares the builders of the account commands, from login to token renewal. They are static and
 * only return a PHPCommand; the caller sends it with PHPLayer::fetchUrl.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class AuthenticationPHP : public PHPBaseURLBuilder {
public:
    // `password` goes out unchanged, so a digest must be taken before the call.
    static PHPCommand buildLoginUrl(const std::string& userName, const std::string& password);
    static PHPCommand buildRegisterURL(const std::string& userName, const std::string& password,
                                       const std::string& email);
    static PHPCommand buildSetEmailUrl(const std::string& userName, const std::string& email);
    // `token` isn't tidied here: AuthenticationManager::registerPushToken removes spaces and
    // brackets first.
    static PHPCommand buildRegisterPushTokenURL(const std::string& userName, const std::string& token,
                                                const std::string& enabled);
    static PHPCommand requestTimestamp(const std::string& userName);
    static PHPCommand buildRenewTokenURL();
    // The login by a social network, which this build doesn't offer.
    static PHPCommand buildFacebookLoginUrl(const std::string& accessToken, const std::string& userName,
                                            const std::string& refererId, const std::string& requestIds = "",
                                            const std::string& refererUserId = "", const std::string& email = "");
};

} // namespace game
