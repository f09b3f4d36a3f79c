/*
 * Picks one tap per call of act(), from the most pressing request to the vaguest. The helpers
 * return false when they find nothing to tap, which hands the turn to the next one. They all tap
 * through does(), which also logs the deed and remembers it for the report of a standstill. What
 * to look for comes from the guide's page, his arrows and the attributes of the script's current
 * step.
 */
#include "Pupil.h"

#include "Lists.h"
#include "RoomEyes.h"

#include "game/Application/AppKernel.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"
#include "game/Controllers/Scripts/ScriptsController.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "runtime/display/InputEvents.h"
#include "runtime/loop/Log.h"

namespace journey {
namespace {

constexpr const char* GO_THERE = "GoThereButtonClickedForTheFirstTime";

// What the script's step names; empty when it doesn't.
std::string awaits(const char* attribute)
{
    const auto* scripts = game::AppKernel::scriptsController();
    const auto* step = scripts ? scripts->currentStep() : nullptr;
    return step ? step->text(attribute) : "";
}

// Of a page of the guide; only what waits for taps.
const rt::DisplayObject* findButton(const rt::DisplayObject& page)
{
    // Depth first, and the first match wins. A child with a fitting name but no listener is
    // searched like the others, as the real button may lie inside it.
    for (const auto& child : page.children()) {
        const bool isButton = child->name.find("Button") != std::string::npos;
        if (isButton && child->hasEventListener(rt::MouseEvent::CLICK)) return child.get();
        if (const rt::DisplayObject* inner = findButton(*child)) return inner;
    }
    return nullptr;
}

} // namespace

bool Pupil::act()
{
    if (tap("CloseConfirmSymbol.cancelBtn") || tapPageButton()) return true;
    // An object in hand blocks all that follows: until its panel offers the third button, act()
    // returns false instead of trying arrows or windows.
    if (game::AppKernel::room() && game::AppKernel::room()->isDraggingObject()) return setDown();
    if (tapBelowArrow() || (awaits("eventName") == GO_THERE && (tap("beginChapterButton") || tap("goThereButton"))))
        return true;
    // While a window is open the room isn't tried, even if the window has no button that
    // closeWindow() knows.
    return game::ModalDialogsManager::isModalActive() ? closeWindow() : tapThingWithArrow() || tapWhatIsMeant();
}

bool Pupil::does(const std::string& deed, rt::Point place)
{
    rt::log("pupil " + deed);
    // Joined before mLastDeed is overwritten, so it holds the last two: after deeds a, b and c it
    // reads "b, c". Both are set before the tap, so a tap that throws is on record too.
    mLastDeeds = mLastDeed.empty() ? deed : mLastDeed + ", " + deed;
    mLastDeed = deed;
    mHands.tap(place);
    return true;
}

bool Pupil::tap(const std::string& target)
{
    const rt::DisplayObject* clip = mHands.find(target);
    return clip && Hands::isVisible(*clip) && does("taps " + target, mHands.place(target));
}

bool Pupil::tapPageButton()
{
    const auto page = game::BaseScriptCommand::tutorialMC();
    const rt::DisplayObject* button = page && page->stage() ? findButton(*page) : nullptr;
    return button && Hands::isVisible(*button) && does("taps " + button->name, mHands.placeOf(*button));
}

bool Pupil::setDown()
{
    // An index, so at least three buttons have to be there; with two, nothing is tapped.
    constexpr std::size_t CHECK = 2;
    const auto buttons = buttonsOfPanels();
    return buttons.size() > CHECK && does("sets it down", buttons[CHECK]);
}

bool Pupil::tapBelowArrow()
{
    const rt::DisplayObject* arrow = mHands.find("GuideArrowSymbol");
    if (!arrow || !Hands::isVisible(*arrow)) return false;
    constexpr double BELOW_TIP = 24;
    // The distance is in the arrow's own coordinates, so the place turns and scales with the
    // arrow.
    return does("taps below the arrow in " + arrow->parent()->name, arrow->localToGlobal({0, BELOW_TIP}));
}

bool Pupil::tapThingWithArrow()
{
    const auto* room = game::AppKernel::room();
    if (!room || !room->roomLoaded()) return false;
    // The first object in the room's order wins when arrows point at several.
    for (const auto& [id, object] : room->getCurrentRoomObjects())
        if (game::AppKernel::guideArrows()->pointsAt(id)) return does("taps " + id, placeInRoom(mHands, id));
    return false;
}

// The page says in words what the script waits for.
bool Pupil::tapWhatIsMeant()
{
    const std::string target = awaits("target");
    // "Room.axe" means the object "axe"; a target without that prefix is ignored in favour of the
    // step's itemType.
    const std::string thing = target.starts_with("Room.") ? target.substr(target.find('.') + 1) : awaits("itemType");
    if (thing.empty() || !game::AppKernel::room()->getRoomObject(thing)) return tap("bow:1:false"); // loot on the floor
    return does("taps " + thing, placeInRoom(mHands, thing));
}

// One that he didn't mean; or he is content with how he looks.
bool Pupil::closeWindow()
{
    std::string texts;
    // The window's marks go into the deed, so that a report tells which window was closed.
    for (const std::string& text : marksOf(*game::ModalDialogsManager::activeModal())) texts += " \"" + text + "\"";
    // In order of preference: a window is accepted or played on just when no visible button closes
    // or cancels it.
    for (const char* button : {"closeBtn", "closeButton", "cancelBtn", "acceptButton", "playBtn"})
        if (const auto* clip = mHands.find(button); clip && Hands::isVisible(*clip))
            return does("closes the window" + texts, mHands.placeOf(*clip));
    return false;
}

} // namespace journey
