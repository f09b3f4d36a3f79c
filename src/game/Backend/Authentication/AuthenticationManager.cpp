/*
 * Sends the player's logins, registrations and account changes and turns the replies into events.
 * A login reply takes one of three ways: a refusal is announced at once, a new host leads to a
 * second login there, and an acceptance fills the fields that the getters hand out. An acceptance
 * is announced in two steps: the internal event right away, the public LoginResultEvent when
 * dispatchAppLoginEvent is called.
 */
#include "game/Backend/Authentication/AuthenticationManager.h"

#include "game/Backend/Authentication/Events/LoginResultEvent.h"
#include "game/Backend/Authentication/Events/RegisterErrorEvent.h"
#include "game/Backend/Authentication/Events/TimestampReceivedEvent.h"
#include "game/Backend/Authentication/PHP/AuthenticationPHP.h"
#include "game/Backend/Authentication/PHP/getTimestampMessage.h"
#include "game/Backend/Authentication/PHP/loginMessage.h"
#include "game/Backend/Authentication/PHP/registerErrorMessage.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <algorithm>

namespace game {
namespace {

// Ten minutes: 600,000 ms between two renewals by the timer.
constexpr double RENEW_TOKEN_MS = 600'000;
constexpr int MOST_MOVES = 5;

// The game server computes the same.
std::string passwordDigest(const std::string& password)
{
    // The salt goes behind the password. Another order or another salt gives another digest, which
    // the server's own would no longer match.
    const std::string salt = rt::runtime().settings.text("passwordSalt", " light the lamp and come in, my friend!");
    return rt::md5Hex(rt::asBytes(password + salt));
}

// Accepts a host name with an optional port: "host:8080" splits into "host" and ":8080". A slash
// fails the test, so a reply can't add a path of its own to the code location.
bool isHost(const std::string& text)
{
    // Without a colon find returns npos; min turns that into the text's length, so the port is
    // empty and substr doesn't throw.
    const auto colon = std::min(text.find(':'), text.size());
    const std::string_view host = std::string_view(text).substr(0, colon), port = std::string_view(text).substr(colon);
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const auto isInName = [&](char c) {
        return isDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '.' || c == '-';
    };
    constexpr std::size_t LONGEST_NAME = 253;
    // The port's length counts its colon, so 2 to 6 characters mean one to five digits; a lone
    // colon is refused.
    return !host.empty() && host.size() <= LONGEST_NAME && std::ranges::all_of(host, isInName) &&
           (port.empty() || (port.size() >= 2 && port.size() <= 6 && std::ranges::all_of(port.substr(1), isDigit)));
}

} // namespace

AuthenticationManager::AuthenticationManager() : mTokenTimer(*rt::runtime().loop, RENEW_TOKEN_MS)
{
    mTokenTimer.onTick(this, [this] { renewToken(); });
}

void AuthenticationManager::requestLogin(const std::string& loginMethod, const std::string& userName,
                                         const std::string& passwordOrFBSession)
{
    // The password is kept as typed, since a second login takes its digest afresh. That login
    // passes mPassword itself, and assigning a string to itself changes nothing.
    mPassword = passwordOrFBSession;
    Reporter::instance().setUsername(userName);
    // For another method no command goes out, so no login result follows.
    if (loginMethod == LOGIN_UNP)
        PHPLayer::fetchUrl(AuthenticationPHP::buildLoginUrl(userName, passwordDigest(mPassword)));
    else if (loginMethod == FK_LOGIN)
        PHPLayer::fetchUrl(AuthenticationPHP::buildLoginUrl(userName, mPassword));
}

void AuthenticationManager::requestRegisterUser(const std::string& userName, const std::string& password,
                                                const std::string& email)
{
    Reporter::instance().setUsername(userName);
    // Not the digest: requestLogin would digest it again.
    mPassword = password;
    PHPLayer::fetchUrl(AuthenticationPHP::buildRegisterURL(userName, passwordDigest(password), email));
}

void AuthenticationManager::handle_login(const loginMessage& reply)
{
    if (!reply.isOk()) {
        // A first login still finds the class-wide hold-back on, and a refusal doesn't start the
        // managers whose readiness ends it. `true` takes the event past the queue.
        dispatchEvent(LoginResultEvent(reply.username(), reply.errorCode()), true);
        return;
    }
    // Returns before the fields are filled, so a reply that only moves the player leaves the
    // stored name and token alone, and mMoves keeps counting.
    if (!reply.newAllocation().empty()) return loginAt(reply.newAllocation(), reply.username());
    mMoves = 0;
    mRefererId = reply.refererId();
    mRefererUsername = reply.refererUsername();
    mUsername = reply.username();
    mToken = reply.token();
    mEmail = reply.email() == PLACEHOLDER_EMAIL ? "" : reply.email();
    mTokenTimer.start();
    Core::download()->waitForLine();
    // The fields above must be set by now, because the listeners start the managers' loading.
    dispatchEvent(rt::Event(AuthenticationEvents::LOGIN_RESULT_EVENT_INTERNAL), true);
    renewToken();
}

// The server has moved the player: log in again there, once this reply has been handled.
void AuthenticationManager::loginAt(const std::string& host, const std::string& userName)
{
    // A bad host ends the test before the count is raised. Five moves in a row pass; the sixth
    // makes mMoves 6, which is over 5.
    if (!isHost(host) || ++mMoves > MOST_MOVES) {
        Core::error()->dispachError("ERROR_CONNECT");
        Core::error()->reportError("Error", "login moved on to '" + host + "'");
        return;
    }
    ConfigurationManager& configuration = *Core::configuration();
    // The reply names only the host, so the scheme is carried over from the present code location.
    const std::string scheme = configuration.codeLocation().starts_with("https://") ? "https://" : "http://";
    configuration.setCodeLocation(scheme + host + "/Code");
    // The lambda copies userName, because the reference may not outlive the reply.
    rt::runtime().loop->after(1, this, [this, userName] { requestLogin(LOGIN_UNP, userName, mPassword); });
}

void AuthenticationManager::renewToken()
{
    PHPLayer::fetchUrl(AuthenticationPHP::buildRenewTokenURL());
    Core::swrveMetrics()->reportKeepAlive();
}

void AuthenticationManager::dispatchAppLoginEvent()
{
    GlobalEvents::dispatch("INITIAL_LOADER_SECTION_4");
    // Uses the name stored by handle_login, so an accepted login must come first. ERROR_OK is the
    // code that isLoginSuccessful looks for.
    dispatchEvent(LoginResultEvent(mUsername, "ERROR_OK"), true);
}

void AuthenticationManager::handle_registerError(const registerErrorMessage& reply)
{
    dispatchEvent(RegisterErrorEvent(reply.username(), reply.errorCode()), true);
}

void AuthenticationManager::requestServerTimestamp()
{
    PHPLayer::fetchUrl(AuthenticationPHP::requestTimestamp(mUsername));
}

void AuthenticationManager::handle_getTimestamp(const getTimestampMessage& reply)
{
    // Unlike the login events, this one can be held back.
    dispatchEvent(TimestampReceivedEvent(reply.timestamp()));
}

void AuthenticationManager::setEmail(const std::string& newEmail)
{
    const PHPCommand command = AuthenticationPHP::buildSetEmailUrl(mUsername, newEmail);
    // email() gives the new address at once, without waiting for the server's answer.
    mEmail = newEmail;
    PHPLayer::fetchUrl(command, false);
}

void AuthenticationManager::registerPushToken(const std::string& userName, const std::string& token,
                                              const std::string& enabled)
{
    // Drops the spaces and the first bracket of each kind: "<12ab 34cd>" becomes "12ab34cd".
    std::string clean = rt::replaceAll(token, " ", "");
    for (const char bracket : {'<', '>'})
        if (const auto at = clean.find(bracket); at != std::string::npos) clean.erase(at, 1);
    PHPLayer::fetchUrl(AuthenticationPHP::buildRegisterPushTokenURL(userName, clean, enabled));
}

} // namespace game
