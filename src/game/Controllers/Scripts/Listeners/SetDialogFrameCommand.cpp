/*
 * Sends a dialogue clip to a labelled frame, fits its parts to the device's screen, and completes
 * when two frame events in a row find the clip on the same frame. execute finds the clip, starts
 * the frame listener and calls layOut, whose helpers depend on their order because later ones read
 * positions set by earlier ones. Layers are looked up by name, and those a page lacks are skipped.
 * The clip is held in mDialog until onFrame sees it stand still or terminate is called from
 * outside.
 */
#include "game/Controllers/Scripts/Listeners/SetDialogFrameCommand.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/TutorialComp/Tutorial.h"
#include "game/Controllers/Scripts/Commands/DialogCommands.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/ModalDialogs/SimpleDialogsManager.h"
#include "runtime/Runtime.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"

#include <algorithm>

namespace game::scripts {
namespace {

constexpr const char* OUTER_RIM = "outerRim";
constexpr const char* STORE_PAGE = "arrow_trap"; // points at something in a window

bool isPhone() { return ConfigurationManager::isIPhone() || ConfigurationManager::isIPodTouch4(); }

rt::Point screenSize()
{
    return {static_cast<double>(ConfigurationManager::screenWidth()),
            static_cast<double>(ConfigurationManager::screenHeight())};
}

// What a page is drawn for.
rt::Point designSize()
{
    // On a phone the page counts as drawn for the whole screen, so the margins worked out from
    // this size are zero.
    if (isPhone()) return screenSize();
    return ConfigurationManager::isHD() ? rt::Point{1920, 1080} : rt::Point{640, 480};
}

// Stretches the layer's "scalable" child over the screen. The layer must have been positioned
// before, since globalToLocal measures the screen's corner from where the layer is now.
void coverScreen(const rt::DisplayObjectContainer& layer)
{
    const auto scalable = layer.getChildByName("scalable");
    if (!scalable) return;
    scalable->setWidth(screenSize().x);
    scalable->setHeight(screenSize().y);
    const rt::Point origin = layer.globalToLocal({0, 0});
    scalable->setPosition(origin.x, origin.y);
}

} // namespace

void SetDialogFrameCommand::execute()
{
    mLastFrame = -1;
    mDialog = std::dynamic_pointer_cast<rt::MovieClip>(SimpleDialogsManager::findWindowByName(text("name")));
    // No such window, or one that isn't a MovieClip: the step ends at once so that the script
    // isn't held up.
    if (!mDialog) return complete();
    mDialog->addEventListener(rt::DisplayObject::ENTER_FRAME, this, &SetDialogFrameCommand::onFrame);
    mDialog->gotoAndPlay(text("frameLabel"));
    const auto& stops = mDialog->definition().stopFrames; // they count also for a clip that is there already
    // A clip stopped here still completes the step, because onFrame looks for an unchanged frame
    // and not for the end of an animation.
    if (text("autoPlay") == "false" || std::ranges::count(stops, mDialog->currentFrame()) > 0) mDialog->stop();
    layOut();
}

void SetDialogFrameCommand::layOut()
{
    mDialog->setY(0); // an arrow may have moved it
    if (!isPhone()) centerOnScreen();
    // The rim of the page before has to go, or drawRim would lay a second one over it and dim
    // twice.
    if (const auto rim = tutorialMC()->getChildByName(OUTER_RIM)) rim->removeFromParent();
    // Taken before center, which can move the dialogue to the origin: the corner is relative to
    // where the dialogue stands now. drawRim comes after center because it measures the margins
    // from the dialogue's position.
    const rt::Point corner = pinCorners();
    center();
    drawRim();
    pinSides();
    placeClickBlocker(corner);
}

void SetDialogFrameCommand::centerOnScreen()
{
    const rt::Point screen = screenSize(), design = designSize();
    // A 640 by 480 page on a 1024 by 768 screen goes to (192, 144), which leaves equal margins on
    // opposite sides.
    mDialog->setPosition(screen.x / 2 - design.x / 2, screen.y / 2 - design.y / 2);
    const auto window = ModalDialogsManager::activeModal();
    if (ConfigurationManager::isAndroidDevice() && ConfigurationManager::device() == "googleHD" &&
        text("frameLabel") == STORE_PAGE && ModalDialogsManager::currentWindowScaling() != 1 && window &&
        window->scaleX() != 1)
        mDialog->setX(mDialog->x() + ModalDialogsManager::activeWindowOffset().x / 2);
}

rt::Point SetDialogFrameCommand::pinCorners()
{
    rt::Point corner;
    // The room left over beside the page. With a 1024 by 768 screen, a 640 by 480 page and the
    // dialogue at (192, 144), free is (384, 288): topLeftLayer goes to (-192, -144) and
    // bottomRightLayer to (192, 144). When both exist, the latter is returned.
    const rt::Point free{screenSize().x - designSize().x, screenSize().y - designSize().y};
    for (const auto& [name, place] : {std::pair{"topLeftLayer", rt::Point{}}, std::pair{"bottomRightLayer", free}}) {
        const auto layer = tutorialMC()->find<rt::DisplayObjectContainer>(name);
        if (!layer) continue;
        corner = {place.x - mDialog->x(), place.y - mDialog->y()};
        layer->setPosition(corner.x, corner.y);
        coverScreen(*layer);
    }
    return corner;
}

void SetDialogFrameCommand::center()
{
    if (!tutorialMC()->getChildByName("alignCenter")) return;
    // With the dialogue at the origin, half the screen's size can serve as the part's own
    // position. The part then takes over the scale of the open window, if there is one.
    mDialog->setPosition(0, 0);
    const auto part = mDialog->getChildByName("alignCenter");
    if (!part) return;
    part->setPosition(screenSize().x / 2, screenSize().y / 2);
    if (const auto window = ModalDialogsManager::activeModal()) {
        part->setScaleX(window->scaleX());
        part->setScaleY(window->scaleY());
    }
}

// Dims what lies around the page.
void SetDialogFrameCommand::drawRim()
{
    const auto dialog = tutorialMC();
    const auto scalable = dialog->getChildByName("scalable");
    if (!scalable) {
        if (ConfigurationManager::isIPhone()) dialog->setX(screenSize().x / 2);
        return;
    }
    const rt::Point screen = screenSize(), design = designSize();
    // The four strips assume a centred page, as the right one reuses the left margin and the side
    // heights subtract the top margin twice. For a 640 by 480 page at (192, 144) on 1024 by 768,
    // the upper and lower strips are 144 high, the lower starting at 624; the side strips are 192
    // wide and 480 high, the right starting at 832.
    const double left = dialog->x(), top = dialog->y();
    const auto rim = std::make_shared<rt::Shape>();
    rim->name = OUTER_RIM;
    rim->setAlpha(scalable->alpha());
    rim->drawRect({0, 0, screen.x, top}, 0);
    rim->drawRect({0, top + design.y, screen.x, screen.y - top - design.y}, 0);
    rim->drawRect({0, top, left, screen.y - 2 * top}, 0);
    rim->drawRect({left + design.x, top, left, screen.y - 2 * top}, 0);
    dialog->addChildAt(rim, 0);
    // The strips are drawn in screen coordinates, so the rim is shifted to where the screen's
    // corner lies inside the dialogue.
    const rt::Point origin = dialog->globalToLocal({0, 0});
    rim->setPosition(origin.x, origin.y);
}

void SetDialogFrameCommand::pinSides()
{
    if (!ConfigurationManager::isIPhone()) return;
    // Half the page's width in the dialogue's own units: 960 wide at scale 2 gives 240, which
    // covers 480 on the screen.
    const double edge = designSize().x / tutorialMC()->scaleX() / 2;
    if (const auto left = tutorialMC()->getChildByName("leftLayer")) left->setX(-edge);
    if (const auto right = tutorialMC()->getChildByName("rightLayer")) right->setX(edge);
}

// On top of everything, all but invisible: what lies beneath takes no taps.
void SetDialogFrameCommand::placeClickBlocker(rt::Point corner)
{
    removeClickBlocker();
    const auto dialog = tutorialMC();
    std::shared_ptr<rt::DisplayObject> blocker;
    for (const char* layer : {"leftLayer.", "rightLayer.", ""}) {
        blocker = dialog->find(std::string(layer) + Tutorial::UNCLICKABLE_AREA);
        if (!blocker) continue;
        // Read while the blocker still hangs in the dialogue. On the stage it no longer inherits
        // the dialogue's position and scale, so both are carried over by hand.
        rt::Point place = blocker->localToGlobal({0, 0});
        if (!*layer) place = {place.x + corner.x, place.y + corner.y};
        rt::runtime().stage->addChild(blocker);
        blocker->setPosition(place.x, place.y);
        blocker->setScaleX(dialog->scaleX());
        blocker->setScaleY(dialog->scaleY());
        blocker->setAlpha(Tutorial::UNCLICKABLE_AREA_ALPHA);
        return;
    }
}

void SetDialogFrameCommand::onFrame()
{
    // A clip stopped on frame 12 is compared with -1 at the first event and with 12 at the second,
    // which ends the wait.
    const bool stands = mDialog->currentFrame() == mLastFrame;
    mLastFrame = mDialog->currentFrame();
    if (!stands) return;
    // The listener and mDialog are released first, since complete() can start a following step on
    // the same clip.
    terminate();
    complete();
}

void SetDialogFrameCommand::terminate()
{
    // ScriptsController also terminates steps that finished long ago, and for those there is
    // nothing left to release.
    if (!mDialog) return;
    mDialog->removeEventListener(rt::DisplayObject::ENTER_FRAME, this, &SetDialogFrameCommand::onFrame);
    mDialog.reset();
}

} // namespace game::scripts
