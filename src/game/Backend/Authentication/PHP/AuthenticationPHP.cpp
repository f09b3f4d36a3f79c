/*
 * Builds the commands that the authentication manager hands to PHPLayer. Each builder names a
 * script and its form fields, of which `action` says what the server is to do. Nothing is sent
 * here and no state is kept. Login and registration also pass through awaited, which marks them;
 * the other commands go unmarked.
 */
#include "game/Backend/Authentication/PHP/AuthenticationPHP.h"

#include "runtime/Runtime.h"
#include "runtime/data/Json.h"
#include "runtime/data/Text.h"

namespace game {
namespace {

// Takes the command by value and returns the marked copy, so it can wrap the result of
// buildCompleteURL directly.
PHPCommand awaited(PHPCommand command)
{
    command.awaits = "authentication";
    return command;
}

} // namespace

// The password is passed on as given; the caller decides whether it is a digest.
PHPCommand AuthenticationPHP::buildLoginUrl(const std::string& userName, const std::string& password)
{
    return awaited(
        buildCompleteURL("login.php", {{"action", "login"}, {"username", userName}, {"password", password}}));
}

PHPCommand AuthenticationPHP::buildRegisterURL(const std::string& userName, const std::string& password,
                                               const std::string& email)
{
    return awaited(buildCompleteURL(
        "login.php", {{"action", "register"}, {"username", userName}, {"password", password}, {"email", email}}));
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

PHPCommand AuthenticationPHP::buildFacebookLoginUrl(const std::string& accessToken, const std::string& userName,
                                                    const std::string& refererId, const std::string& requestIds,
                                                    const std::string& refererUserId, const std::string& email)
{
    // Keeps the key of an empty text in the object, but with an empty Json value instead of "".
    const auto textOrNull = [](const std::string& text) { return text.empty() ? rt::Json() : rt::Json(text); };
    const rt::Json launch = rt::Json::object({{"refererId", textOrNull(refererId)},
                                              {"request_ids", textOrNull(requestIds)},
                                              {"refererUserId", textOrNull(refererUserId)},
                                              {"email", textOrNull(email)}});
    // The game server takes the same number off each character again.
    const auto offset = static_cast<char16_t>(rt::runtime().settings.number("appParamsOffset", 3));
    // The shift works on UTF-16 units, not on UTF-8 bytes. With an offset of 3, 'a' becomes 'd'.
    std::u16string shifted = rt::utf8ToUtf16(launch.dump());
    // The sum is an int; the cast brings it back to 16 bits, wrapping at 65,536, so taking the
    // same offset off again restores the unit.
    for (char16_t& character : shifted) character = static_cast<char16_t>(character + offset);

    FormField appParams("appParams", rt::utf16ToUtf8(shifted));
    // Shifted text is full of characters that mean something in a form: with an offset of 3, each
    // quote of the JSON becomes '%' and a '#' becomes '&'.
    appParams.escapeAll = true;
    return buildCompleteURL("login.php",
                            {{"action", "fblogin"}, {"access_token", accessToken}, {"username", userName}, appParams});
}

} // namespace game
