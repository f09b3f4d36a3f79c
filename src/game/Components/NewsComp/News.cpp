/*
 * Picks a web page from the settings in news.json, shows it in a window and turns some of its
 * links into game actions. showNews() decides on a settings key, chooseAddress() makes a full
 * address of it, and leaveFor() is asked about links while the page is up. mAsksForRating and
 * mHost are set before the page starts to load, because leaveFor() judges links by them.
 */
#include "game/Components/NewsComp/News.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/MapHelper.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/web/WebPage.h"

#include <cmath>
#include <ranges>

namespace game {
namespace {

constexpr int SESSIONS_TO_PROMOTION = 3;

int sessionCount() { return static_cast<int>(QWBackend::userStorage()->userData()["sessionCount"].asNumber()); }

// "name:value" and "name:value:more".
std::string valueOf(const std::string& request)
{
    // "room:12:x" gives "12"; text without a colon gives an empty string.
    const auto parts = rt::split(request, ":");
    return parts.size() > 1 ? parts[1] : "";
}

} // namespace

// mRating keeps a reference to mSettings, so mSettings has to stay declared before it in the
// class: it is then built first and destroyed last.
News::News() : mSettings(Core::contentLoader()->getJsonFileContent("news.json")), mRating(mSettings)
{
    GlobalEvents::listen(WindowOpenEvent::ON_NEWS_WINDOW_OPEN, this, [this](rt::Event&) { showNews(true); });
    if (TutorialHelper::isTutorialComplete()) showNews();
}

void News::showNews(bool showCVN)
{
    if (!mSettings["showNewsScreen"].asBool()) return;
    if (ConfigurationManager::isIPodTouch4() && !mSettings["showNewsScreenOnIpod4"].asBool(true)) return;
    // Sessions 3, 6 and 9 get the promotion, 4 and 5 the default page. A count of 0 also leads to
    // the promotion.
    std::string key = showCVN                                       ? "cvnURL"
                      : sessionCount() % SESSIONS_TO_PROMOTION == 0 ? "promoNewsURL"
                                                                    : "defaultNewsURL";
    mAsksForRating = mRating.isDue(sessionCount());
    // A rating that is due displaces whichever page was chosen, even the one the player asked for.
    if (mAsksForRating) key = "rateboxUrl";
    const std::string address = chooseAddress(key);
    // The event can bring us here during the tutorial, so it is checked again. Returning before
    // the answer is stored means that a page never shown doesn't postpone the rating.
    if (address.empty() || !TutorialHelper::isTutorialComplete()) return;
    if (mAsksForRating) mRating.answer("later"); // until he gives another, also by leaving
    mHost = rt::hostOf(address);
    mView.activate(address, [this](const std::string& page, const std::string& next) { return leaveFor(page, next); });
}

std::string News::chooseAddress(const std::string& key) const
{
    std::vector<std::string> suffixes{ConfigurationManager::device(), ConfigurationManager::platformStoreType()};
    if (ConfigurationManager::isHD()) suffixes.emplace_back("Retina");
    std::string chosen = key;
    // Going backwards lets the earlier suffixes overwrite the later ones: the device wins over the
    // store type, and that over "Retina". Suffixes aren't combined, and the bare key remains if
    // none is found.
    for (const std::string& suffix : suffixes | std::views::reverse)
        if (mSettings.has(key + suffix)) chosen = key + suffix;
    const std::string& page = mSettings[chosen].asText();
    if (page.empty()) return "";
    const ConfigurationManager& configuration = *QWBackend::configuration();
    // The setting has to come without a query of its own, since one is started here.
    return (mSettings["urlIsRelativeToCDNLocation"].asBool() ? configuration.assetsLocation() : "") + page +
           "?UID=" + rt::percentEncode(QWBackend::authentication()->getUsername()) +
           "&level=" + std::to_string(QWBackend::userLevel()->userLevel()) +
           "&d=" + rt::numberToText(std::floor(rt::runtime().clock->utc()));
}

// False when the link was for the game.
bool News::leaveFor(const std::string& page, const std::string& address)
{
    const std::string request = rt::queryValue(address, "internalRedir");
    // A link without "internalRedir" is an ordinary one. So is any link on a page of another host,
    // whatever it carries.
    if (request.empty() || rt::hostOf(page) != mHost) return true;
    const auto asksFor = [&](const char* what) { return request.find(what) != std::string::npos; };
    // This request leaves the window open, unlike those below.
    if (asksFor("newhttp")) {
        rt::runtime().openUrl(address);
        return false;
    }
    // "rateBox:" counts only on a page opened for a rating. Elsewhere it makes an ordinary link,
    // unless a room or window is asked for too.
    const bool isAnswer = mAsksForRating && asksFor("rateBox:");
    if (!isAnswer && !asksFor("room:") && !asksFor("window:")) return true;
    mView.deactivate();
    if (asksFor("room:"))
        MapHelper::travelTo(valueOf(request));
    else if (asksFor("window:"))
        openWindow(valueOf(request));
    // "rateBox:later" passes on "later".
    if (isAnswer) mRating.answer(valueOf(request));
    return false;
}

// "type,argument", or one of two names.
void News::openWindow(const std::string& request)
{
    // "A,b" dispatches an event of type "A" with the argument "b". A single word other than the
    // two names does nothing.
    const auto parts = rt::split(request, ",");
    if (parts.size() > 1)
        GlobalEvents::dispatchEvent(WindowOpenEvent(parts[0], true, parts[1]));
    else if (request == "ON_OFFERWALL_OPEN")
        GlobalEvents::dispatch(AdsController::DISPLAY_OFFER_WALL);
    else if (request == "ON_HARD_CURRENCY_STORE_OPEN")
        GlobalEvents::dispatchEvent(HardCurrencyStoreEvent("hardCurrency"));
}

} // namespace game
