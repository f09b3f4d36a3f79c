/*
 * Logs the player in at the social network and then at the game server, and keeps profiles,
 * pictures and the credits balance. login leads to onLogin, which stores the token and user id,
 * and then to onProfile, which stores the profile, loads the waiting requests and asks the game
 * server for the login and the third-party id. The graph's answers come back through whileAlive,
 * those of the game server through the handle_ methods.
 */
#include "game/Backend/Facebook/FacebookController.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Facebook/Events/FacebookEvents.h"
#include "game/Backend/Facebook/PHP/FacebookPHP.h"
#include "game/Backend/PHPLayer.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/Bitmap.h"
#include "runtime/net/Http.h"

namespace game {
namespace {

constexpr int PROFILE_COUNT = 3;
constexpr double BALANCE_MS = 300'000;

// Each caller gets a bitmap of its own, while the decoded image is shared with the cache.
std::shared_ptr<rt::Bitmap> pictureOf(const std::shared_ptr<const rt::Image>& image)
{
    return std::make_shared<rt::Bitmap>(std::make_shared<rt::BitmapData>(image), true);
}

} // namespace

SocialGraph::Answer FacebookController::whileAlive(SocialGraph::Answer answer) const
{
    // The wrapped answer uses the controller, so it is dropped if the controller is gone by the
    // time the network replies.
    return [life = life(), answer = std::move(answer)](const rt::Json& result) {
        if (!life.expired()) answer(result);
    };
}

void FacebookController::login()
{
    if (!mGraph) return;
    mAppID = Core::configuration()->fbAppId();
    mGraph->init(mAppID, whileAlive([this](const rt::Json& session) { onLogin(session); }));
}

// Who hasn't allowed the game anything yet is asked by the network's own page.
void FacebookController::onLogin(const rt::Json& session)
{
    if (session.isNull())
        return mGraph->openInTopWindow(
            mGraph->host() + "/oauth/authorize?client_id=" + rt::percentEncode(mAppID) +
            "&redirect_uri=" + rt::percentEncode(Core::configuration()->facebookAppLocation()) +
            "&type=user_agent&scope=" + rt::percentEncode("user_birthday,email,publish_actions") + "&display=page");
    mAccessToken = session["accessToken"].asText();
    mUID = session["uid"].asText();
    mGraph->KVNApi("/me", whileAlive([this](const rt::Json& profile) { onProfile(profile); }), PROFILE_COUNT);
}

void FacebookController::onProfile(const rt::Json& profile)
{
    if (profile.isNull())
        return Core::error()->dispatchFBApiError("facebookController:Login",
                                                 "Unable to get FB response to Facebook.KVNApi(me)");
    mUserImgURL = mGraph->getImageUrl(mUID, FB_IMAGE_SIZE_SQUARE);
    // Stored before the login request, so that me() can find the profile by mUID from then on.
    addPlayer(profile);
    loadRequests();
    // exchange returns the old value, so a second login refreshes the profile and requests but
    // doesn't log in at the game server again.
    if (!std::exchange(mLoggedIn, true))
        Core::authentication()->requestLogin(AuthenticationManager::LOGIN_FB, mUID, mAccessToken);
    PHPLayer::fetchUrl(FacebookPHP::build("getThirdPartyId", {{"username", mUID}}), false);
}

void FacebookController::addPlayer(const rt::Json& profile)
{
    const std::string& uid = profile["id"].asText();
    mPlayersInfo.insert_or_assign(uid, FacebookPlayerInfo(profile, mGraph->getImageUrl(uid)));
}

const FacebookPlayerInfo* FacebookController::getPlayerInfo(Text uid) const
{
    // A map keeps its nodes in place, so the pointer stays valid as other players are added; a
    // fresh profile for the same id is assigned into the same node.
    const auto found = mPlayersInfo.find(uid);
    return found == mPlayersInfo.end() ? nullptr : &found->second;
}

void FacebookController::getOtherPlayerInfo(Text uid, std::function<void(Text)> callBack)
{
    // A known player is answered through the loop, so callBack doesn't run inside this call. The
    // capture copies uid, as the caller's string may be gone by then.
    if (getPlayerInfo(uid)) return rt::runtime().loop->after(1, this, [uid, callBack] { callBack(uid); });
    if (!mGraph) return;
    mGraph->api("/" + uid, whileAlive([this, callBack](const rt::Json& profile) {
                    // On failure callBack isn't called at all, so a caller can't count on an
                    // answer.
                    if (profile.isNull() || profile.has("error")) return;
                    addPlayer(profile);
                    callBack(profile["id"].asText());
                }));
}

// Through the game server: the network's own addresses are closed to the game.
void FacebookController::loadProfilePicture(Text uid, PictureDone callBack, Text size)
{
    if (!mGraph) return;
    const std::string key = uid + size;
    if (const auto cached = mImagesCache.find(key); cached != mImagesCache.end())
        return rt::runtime().loop->post(this, [callBack, image = cached->second] { callBack(pictureOf(image)); });
    const std::string url = Core::configuration()->codeLocation() +
                            "/utils/fb_images_proxy.php?path=" + rt::percentEncode(mGraph->getImageUrl(uid, size));
    // Normal and large pictures aren't kept and are fetched again on each call.
    const bool isKept = size == FB_IMAGE_SIZE_SQUARE || size == FB_IMAGE_SIZE_SMALL;
    rt::runtime().http->send({.url = url}, this, [this, key, isKept, callBack](const rt::HttpResponse& response) {
        if (!response.ok()) return;
        const auto image = std::make_shared<const rt::Image>(rt::decodeImage(*response.body, "profile picture"));
        if (isKept) mImagesCache[key] = image;
        callBack(pictureOf(image));
    });
}

void FacebookController::requestCreditsBalance()
{
    const double now = rt::runtime().clock->now();
    // The first request passes because no time is stored yet. After one at 100,000 ms, a call at
    // 350,000 is skipped and one at 400,000 goes out.
    if (!mGraph || (mLastCreditsBalanceRequestTime && now - *mLastCreditsBalanceRequestTime < BALANCE_MS)) return;
    mLastCreditsBalanceRequestTime = now;
    PHPLayer::fetchUrl(FacebookPHP::build("getCreditsAndGamerInfo"), false);
}

void FacebookController::handle_getCreditsAndGamerInfo(const getCreditsAndGamerInfoMessage& reply)
{
    mCreditsBalance = reply.credit_balance();
    dispatchEvent(FBCreditsBalanceUpdateEvent(mCreditsBalance));
}

void FacebookController::handle_getThirdPartyId(const getThirdPartyIdMessage& reply)
{
    if (!reply.isOk()) return;
    mThirdPartyId = reply.dataObject().asText();
    dispatchEvent(rt::Event(FacebookEvents::THIRD_PARTY_ID_READY));
}

} // namespace game
