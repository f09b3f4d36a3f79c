/*
 * Lays out the options window once and wires it up each time it opens. The constructor takes the
 * clip and leaves out rows that don't apply; activate() then creates the dialog around that same
 * clip, adds the buttons and opens it. A click goes through addButton() to an operation of
 * IOptions. With Google Play, a sign-in listener and a timer that stops at closing keep the
 * sign-in buttons up to date.
 */
#include "game/Components/OptionsComp/OptionsUI.h"

#include "game/AneWrapper/GooglePlayController.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/OptionsComp/IOptions.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr double REFRESH_MS = 1000;
constexpr double LONG_PRESS_MS = 4;

bool hasGooglePlay() { return ConfigurationManager::platformStoreType() == "google"; }

} // namespace

OptionsUI::OptionsUI(IOptions& logic)
    : mLogic(logic),
      mClip(Symbols::getSymbol("optionsWindowSymbol", true)),
      mRefreshTimer(*rt::runtime().loop, REFRESH_MS)
{
    // Runs once per clip: a second call would move rows and cut the height again.
    leaveOutRows();
    mRefreshTimer.onTick(this, [this] { refreshGameServices(); });
}

OptionsUI::~OptionsUI() = default;

// What isn't for this platform or build goes, and the window closes up.
void OptionsUI::leaveOutRows()
{
    double shrink = 0;
    const auto gameServices = mClip->find("androidBtns"), bottomRow = mClip->find("bottomBtns");
    if (!hasGooglePlay() && !ConfigurationManager::isIPhone() && !ConfigurationManager::isIPodTouch4()) {
        gameServices->setVisible(false);
        // The distance is taken before the lower row moves up, or it would come out as 0. With the
        // rows at 200 and 260, the lower one goes to 200 and shrink is 60.
        shrink = bottomRow->y() - gameServices->y();
        bottomRow->setY(gameServices->y());
    }
    if (!QWBackend::configuration()->isQA()) {
        const auto support = mClip->find("bottomBtns.supportBtn"), clearCache = mClip->find("bottomBtns.clearCacheBtn");
        clearCache->setVisible(false);
        // Adds the distance between the lower edges of the two buttons: edges at 80 and 40 add 40,
        // which makes 100 with the 60 from above.
        shrink += clearCache->y() + clearCache->height() - support->y() - support->height();
    }
    // Both parts lose the same height, so they stay in step: with a shrink of 100, a part 600 high
    // becomes 500.
    for (const char* name : {"woodBg", "windowSizeRef"}) {
        const auto part = mClip->find(name);
        part->setHeight(part->height() - shrink);
    }
}

void OptionsUI::activate()
{
    // A second request while the window is open changes nothing; otherwise the dialog would be
    // created again under the player.
    if (mWindow.isOpen()) return;
    mWindow.create(mClip);
    mWindow.onClosed([this] { mRefreshTimer.stop(); });
    addButton("closeButton", &IOptions::closeOptionsWindow);
    addButton("bottomBtns.supportBtn", &IOptions::openSupport);
    addButton("bottomBtns.newsBtn", &IOptions::openNewsWindow);
    addButton("bottomBtns.clearCacheBtn", &IOptions::clearCache);
    addButton("downloadMovieBtn", &IOptions::downLoadMovie);
    mClip->find<rt::MovieClip>("downloadMovieBtn.btnTxt")
        ->gotoAndStop(rt::lowerCase(ConfigurationManager::platformStoreType()));
    if (hasGooglePlay()) showGameServices();
    // The clip may lack this button, so it is looked up before a handler is added.
    if (mClip->find("gameCenterBtn")) addButton("gameCenterBtn", &IOptions::openGameCenter);
    mClip->addEventListener(rt::MouseEvent::MOUSE_DOWN, this, &OptionsUI::onMouseDown);
    mClip->addEventListener(rt::MouseEvent::MOUSE_UP, this, &OptionsUI::onMouseUp);
    mWindow.open();
}

void OptionsUI::addButton(const char* path, Operation operation)
{
    // The operation is a pointer to a virtual member, so the call reaches the override in the
    // object behind mLogic.
    mWindow.addButton(path, [this, operation] { (mLogic.*operation)(); });
}

void OptionsUI::showGameServices()
{
    // Nothing here takes this callback back when the window closes. A late call does no harm to
    // the buttons' state, as refreshGameServices() touches only mClip, which outlasts each
    // opening.
    mLogic.setGooglePlayListener([this] { refreshGameServices(); });
    addButton("androidBtns.signInGoogleBtn", &IOptions::signInGooglePlay);
    addButton("androidBtns.signOutGoolgeBtn", &IOptions::signOutGooglePlay);
    addButton("androidBtns.showAchivmentsGoogleBtn", &IOptions::openGoogleAchievementWindow);
    refreshGameServices();
    mRefreshTimer.start();
}

void OptionsUI::refreshGameServices()
{
    const GooglePlayController* games = GooglePlayController::instance();
    // A missing controller counts as signed out: the sign-in button shows, and the other two are
    // hidden.
    const bool isSignedIn = games && games->isPlayerSignedIn();
    mClip->find("androidBtns.signInGoogleBtn")->setVisible(!isSignedIn);
    mClip->find("androidBtns.signOutGoolgeBtn")->setVisible(isSignedIn);
    mClip->find("androidBtns.showAchivmentsGoogleBtn")->setVisible(isSignedIn);
}

// Where the server allows it, a press beside the buttons shows or hides the frame rate.
void OptionsUI::onMouseDown()
{
    // The first press counts until the release, so another press in between doesn't restart the
    // time. Where the server doesn't allow it, mPressedAt stays empty and onMouseUp() sends
    // nothing.
    if (QWBackend::configuration()->allowFramerateHack() && !mPressedAt) mPressedAt = rt::runtime().clock->now();
}

void OptionsUI::onMouseUp()
{
    if (mPressedAt && rt::runtime().clock->now() - *mPressedAt > LONG_PRESS_MS)
        GlobalEvents::dispatch("BackdoorFramerateHack");
    mPressedAt.reset();
}

OptionsUI::Clip OptionsUI::soundOnButton() const { return mClip->find<rt::MovieClip>("soundOnButton"); }
OptionsUI::Clip OptionsUI::soundOffButton() const { return mClip->find<rt::MovieClip>("soundOffButton"); }
OptionsUI::Clip OptionsUI::musicOnButton() const { return mClip->find<rt::MovieClip>("musicOnBtn"); }
OptionsUI::Clip OptionsUI::musicOffButton() const { return mClip->find<rt::MovieClip>("musicOffBtn"); }

} // namespace game
