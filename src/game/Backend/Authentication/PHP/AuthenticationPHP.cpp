#include "game/Backend/Authentication/PHP/AuthenticationPHP.h"

namespace game {

PHPCommand AuthenticationPHP::buildLoginUrl(const std::string& userName, const std::string& password)
{
    return buildCompleteURL("login.php", {{"action", "login"}, {"username", userName}, {"password", password}});
}

PHPCommand AuthenticationPHP::buildRegisterURL(const std::string& userName, const std::string& password,
                                               const std::string& email)
{
    return buildCompleteURL("login.php",
                            {{"action", "register"}, {"username", userName}, {"password", password}, {"email", email}});
}

PHPCommand AuthenticationPHP::buildSetEmailUrl(const std::string& userName, const std::string& email)
{
    return buildCompleteURL("login.php", {{"action", "setemail"}, {"username", userName}, {"email", email}});
}

PHPCommand AuthenticationPHP::buildRegisterPushTokenURL(const std::string& userName, const std::string& token,
                                                        const std::string& enabled)
{
    return buildCompleteURL(
        "login.php",
        {{"action", "registerPushToken"}, {"username", userName}, {"push_token", token}, {"enabled", enabled}});
}

PHPCommand AuthenticationPHP::requestTimestamp(const std::string& userName)
{
    return buildCompleteURL("login.php", {{"action", "requestTimestamp"}, {"username", userName}});
}

PHPCommand AuthenticationPHP::buildRenewTokenURL() { return buildCompleteURL("auth.php", {{"action", "renewToken"}}); }

} // namespace game
