#include "Pupil.h"

#include "RoomEyes.h"

#include "game/Application/AppKernel.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "runtime/loop/Log.h"

namespace journey {

bool Pupil::act()
{
    if (tap("CloseConfirmSymbol.cancelBtn") || tap("TutorialPages.okButton")) return true;
    if (game::AppKernel::room() && game::AppKernel::room()->isDraggingObject()) {
        constexpr std::size_t CHECK = 2;
        const auto buttons = buttonsOfPanels();
        if (buttons.size() <= CHECK) return false;
        rt::log("pupil sets it down");
        mHands.tap(buttons[CHECK]);
        return true;
    }
    if (tapBelowArrow()) return true;
    if (!game::ModalDialogsManager::isModalActive()) return tapThingWithArrow();
    // Some window that he didn't mean.
    return tap("closeBtn") || tap("closeButton") || tap("cancelBtn") || tap("acceptButton");
}

bool Pupil::tap(const std::string& target)
{
    const rt::DisplayObject* clip = mHands.find(target);
    if (!clip || !Hands::isVisible(*clip)) return false;
    rt::log("pupil taps " + target);
    mHands.tap(mHands.place(target));
    return true;
}

bool Pupil::tapBelowArrow()
{
    const rt::DisplayObject* arrow = mHands.find("GuideArrowSymbol");
    if (!arrow || !Hands::isVisible(*arrow)) return false;
    constexpr double BELOW_TIP = 24;
    const rt::Point point = arrow->localToGlobal({0, BELOW_TIP});
    rt::log("pupil taps below the arrow in " + arrow->parent()->name);
    mHands.tap(point);
    return true;
}

bool Pupil::tapThingWithArrow()
{
    const auto* room = game::AppKernel::room();
    if (!room || !room->roomLoaded()) return false;
    for (const auto& [id, object] : room->getCurrentRoomObjects()) {
        if (!game::AppKernel::guideArrows()->pointsAt(id)) continue;
        rt::log("pupil taps " + id);
        mHands.tap(placeInRoom(mHands, id));
        return true;
    }
    return false;
}

} // namespace journey
