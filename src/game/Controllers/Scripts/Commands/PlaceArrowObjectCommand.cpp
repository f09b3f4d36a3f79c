/*
 * Points an arrow at the thing a script names and keeps that thing tappable until terminate().
 * execute() marks the target, and from then on follow() looks it up anew on each frame: a clip
 * that was made again is marked in place of the old one, and one that is gone is unmarked. Objects
 * in the room get their arrow from GuideArrowsController. Clips of the interface get mArrow, on
 * themselves or on what has to be tapped first to reach them. The dialogue is moved aside when it
 * covers the target.
 */
#include "game/Controllers/Scripts/Commands/PlaceArrowObjectCommand.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/Controllers/Scripts/Commands/DialogCommands.h"
#include "game/Controllers/Scripts/ScriptsUtils.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/KVNUtils.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/Stage.h"

#include <stdexcept>
#include <utility>

namespace game::scripts {
namespace {

using Clip = std::shared_ptr<rt::DisplayObjectContainer>;

constexpr double BUBBLE = 85; // over a building with something to fetch, in units of the drawing

// A hidden node stops the climb below the stage. For a node that isn't on the stage, stage() is
// null, which the top of its tree never equals.
bool isShown(const rt::DisplayObject& node)
{
    const rt::DisplayObject* at = &node;
    while (at->parent() && at->visible()) at = at->parent();
    return at == node.stage();
}

// Entries of a list are hidden: the player sees what the GPU draws in their place. Arrows stand beside them.
Clip placeOfArrow(const Clip& clip)
{
    for (rt::DisplayObjectContainer* node = clip.get(); node->parent(); node = node->parent())
        if (node->name == "scrollItemInventory")
            return std::static_pointer_cast<rt::DisplayObjectContainer>(node->parent()->shared_from_this());
    return clip;
}

// Not behind a window, nor while a building waits to be set down.
bool canBeTapped(const rt::DisplayObject& clip)
{
    if (!isShown(clip) || AppKernel::room()->isDraggingObject()) return false;
    const auto window = ModalDialogsManager::activeModal();
    // When a modal state is active but there is no window to ask, nothing counts as tappable.
    return !ModalDialogsManager::isModalActive() || (window && window->contains(&clip));
}

// What has to be tapped to get at the clip: on phones, buttons and quests are entries of lists that are opened
// first. Null when there is no way.
Clip wayTo(const Clip& clip)
{
    // The place of the arrow is tested, not the clip: an entry of a list is hidden itself and
    // would fail.
    if (canBeTapped(*placeOfArrow(clip))) {
        const auto quests = clip->find<rt::DisplayObjectContainer>("guidedQuests.itemContainer.scrollItemInventory");
        const bool isOpen = quests && !quests->children().empty();
        return isOpen ? std::static_pointer_cast<rt::DisplayObjectContainer>(quests->children().front()) : clip;
    }
    // The clip can't be tapped now, so the menu button is the way, provided that it can be tapped
    // itself.
    const auto menu = ScriptsUtils::getCommandObject("HUD.menuButton");
    return menu && menu->mc && canBeTapped(*menu->mc) ? menu->mc : nullptr;
}

// From above, or from the side where the screen ends above the thing or others are there: entries of a menu,
// or the balances in the left corner.
void placeArrow(rt::DisplayObject& arrow, const Clip& clip)
{
    const Clip place = placeOfArrow(clip);
    const rt::Rect target = KVNUtils::shownBounds(*clip, *place, &arrow);
    // The arrow may still be turned from the last frame, and its length is read from the height,
    // which needs it upright.
    arrow.setRotation(0);
    const double length = arrow.height();
    const bool fitsRight = place->localToGlobal({target.right() + length, 0}).x <= ConfigurationManager::screenWidth();
    const bool isInMenu = place != clip && !fitsRight;
    const double middle = target.x + target.width / 2;
    // On an unscaled place, a target at x 10, y 30, 40 wide and 20 high with an arrow of length 50
    // gives middle 30 and above (-20, -20). That is off the screen, so the arrow goes to the right
    // side, at (50, 40).
    const rt::Point above = place->localToGlobal({middle - length, target.y - length});
    if (!isInMenu && above.x >= 0 && above.y >= 0) {
        arrow.setPosition(middle, target.y); // its tip
    } else {
        arrow.setRotation(fitsRight ? 90 : -90);
        arrow.setPosition(fitsRight ? target.right() : target.x, target.y + target.height / 2);
    }
}

// With the arrow over it.
rt::Rect boundsOnStage(const DynamicPlacementObject& object)
{
    const double scale = HardwareRoomDisplay::instance()->worldScale,
                 arrow = ConfigurationManager::getValueForDevice(BUBBLE) * 2;
    const double width = object.width() * scale, height = object.height() * scale + arrow;
    const rt::Point foot = object.localToGlobal({});
    // The foot is the middle of the lower edge: with the foot at (300, 400), a width of 100 and a
    // height of 80, arrow included, the box starts at (250, 320).
    return {foot.x - width / 2, foot.y - height, width, height};
}

// The guide's box doesn't cover what he points at: it moves up, or aside.
void keepDialogClearOf(const rt::Rect& target)
{
    const auto dialog = BaseScriptCommand::tutorialMC();
    if (!dialog || !dialog->stage()) return;
    rt::Rect box;
    for (const auto& child : dialog->children())
        if (child->visible() && child->name.ends_with("Layer"))
            box = box.united(KVNUtils::shownBounds(*child, *dialog->stage()));
    if (!box.intersects(target)) return;
    const double width = ConfigurationManager::screenWidth();
    // Up is tried first, then right, then left; when each would leave the screen, the dialogue
    // stays. A box from y 200 to 350 over a target at y 300 moves by -50, and then ends where the
    // target begins.
    const rt::Point ways[] = {{0, target.y - box.bottom()}, {target.right() - box.x, 0}, {target.x - box.right(), 0}};
    for (const rt::Point way : ways)
        if (box.y + way.y >= 0 && box.x + way.x >= 0 && box.right() + way.x <= width)
            return dialog->setPosition(dialog->x() + way.x, dialog->y() + way.y);
}

void pointAt(const DynamicPlacementObject& object)
{
    const bool isBuilding = dynamic_cast<const PrivateRoomObject*>(&object) != nullptr;
    AppKernel::guideArrows()->addArrowToBaseObject(object.id(), GuideArrowsController::TUTORIAL_ARROW_TYPE,
                                                   isBuilding ? ConfigurationManager::getValueForDevice(BUBBLE) : 0,
                                                   true);
}

} // namespace

void PlaceArrowObjectCommand::execute()
{
    HardwareRoomDisplay::instance()->setClickEnabled(true);
    const auto target = ScriptsUtils::getCommandObject(text("target"));
    // A target that is missing at the start is an error. Later, follow() only unmarks it and waits
    // for it to come back.
    if (!target || !target->mc) throw std::runtime_error("PlaceArrowObjectCommand: Can not find object");
    mark(*target);
    GlobalEvents::addEventListener("enterFrame", this, &PlaceArrowObjectCommand::follow);
    complete();
}

void PlaceArrowObjectCommand::follow()
{
    const auto target = ScriptsUtils::getCommandObject(text("target"));
    if (!target || !target->mc) return unmark();
    // EventListenerCommand can switch the room's clicks off when a wait ends, so they are switched
    // on again here, except under a modal window.
    if (!ModalDialogsManager::isModalActive()) HardwareRoomDisplay::instance()->setClickEnabled(true);
    mark(*target);
}

void PlaceArrowObjectCommand::mark(const UniversalCommandObject& target)
{
    const bool isNew = !mTarget || mTarget->mc != target.mc;
    // Must come before mTarget is overwritten: unmark() needs the old target to remove its arrow
    // and lock it.
    if (isNew) unmark();
    mTarget = target;
    target.mc->interactable = true;
    // The way to a clip changes as windows and lists open, so it is sought on each frame. An
    // object in the room gets a new arrow only when it has none.
    if (!target.roomObject)
        pointAt(wayTo(target.mc));
    else if (isNew || !AppKernel::guideArrows()->pointsAt(target.roomObject->id()))
        scripts::pointAt(*target.roomObject);
    // mPointedAt was chosen by wayTo() in this same call, which gives only clips on the stage, so
    // stage() isn't null below.
    if (target.roomObject)
        keepDialogClearOf(boundsOnStage(*target.roomObject));
    else if (mPointedAt)
        keepDialogClearOf(KVNUtils::shownBounds(*mPointedAt, *mPointedAt->stage(), mArrow.mc().get())
                              .united(mArrow.mc()->getBounds(mPointedAt->stage())));
}

void PlaceArrowObjectCommand::pointAt(const Clip& clip)
{
    if (clip != mPointedAt) {
        if (mPointedAt) mArrow.terminate();
        mPointedAt = clip;
        if (!clip) return;
        const auto arrow = Symbols::getSymbol("GuideArrowSymbol");
        arrow->find<rt::MovieClip>("innerArrow")->gotoAndStop(GuideArrowsController::TUTORIAL_ARROW_TYPE);
        const double size = arrow->scaleX();
        mArrow.init(arrow, placeOfArrow(clip));
        // An arrow of scale 0.8 under parents that scale by 2 in all gets 0.4, and so is still
        // seen at 0.8.
        arrow->setScale(size / KVNUtils::findTotalScale(arrow->parent()).x); // the same on everything
        mArrow.setClickHandler([this](rt::MouseEvent& event) {               // a tap on it is one on what it points at
            rt::MouseEvent tap(rt::MouseEvent::CLICK, {event.stageX, event.stageY}, false);
            // The copy keeps the clip alive if a listener causes mPointedAt to be reset during the
            // dispatch.
            Clip(mPointedAt)->dispatchEvent(tap);
        });
    }
    if (clip) placeArrow(*mArrow.mc(), clip);
}

void PlaceArrowObjectCommand::unmark()
{
    pointAt(nullptr);
    // Emptied at once, so that a further call, as follow() makes on each frame without a target,
    // finds nothing to undo.
    const auto target = std::exchange(mTarget, std::nullopt);
    if (!target) return;
    if (target->roomObject) AppKernel::guideArrows()->removeArrow(target->roomObject->id());
    target->mc->interactable = false;
}

void PlaceArrowObjectCommand::terminate()
{
    // Otherwise the next frame would mark the target again.
    GlobalEvents::removeEventListener("enterFrame", this, &PlaceArrowObjectCommand::follow);
    unmark();
    HardwareRoomDisplay::instance()->setClickEnabled(false);
}

} // namespace game::scripts
