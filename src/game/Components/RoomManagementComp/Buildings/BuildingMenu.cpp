/*
 * Puts the menu's clip over the room at a given place and ties its three buttons to the actions it
 * was built with.
 */
#include "game/Components/RoomManagementComp/Buildings/BuildingMenu.h"

#include "game/Application/Symbols/Symbols.h"
#include "runtime/display/MovieClip.h"

namespace game {

BuildingMenu::BuildingMenu(Actions actions)
    : mActions(std::move(actions)), mClip(Symbols::getSymbol("BuildingMenuSymbol", true))
{
}

void BuildingMenu::show(rt::Point place)
{
    // Kept for setOkButtonEnabled, which shows the panel again at the same place.
    mPlace = place;
    mOverlay.showPanel(*mClip, place);
    const auto button = [this](const char* name, const std::function<void()>& action) {
        mOverlay.onClick(*mClip->find("buttonsContainer." + std::string(name)), action);
    };
    button("cancelBtn", mActions.onCancelClicked);
    button("rotateBtn", mActions.onRotateClicked);
    button("okBtn", mActions.onOkClicked);
}

void BuildingMenu::setOkButtonEnabled(bool enabled)
{
    mClip->find<rt::MovieClip>("buttonsContainer.okBtn")->gotoAndStop(enabled ? "mouseOut" : "disabled");
    // A menu hidden during a drag stays hidden; just the button's frame changes.
    if (mOverlay.isShown()) show(mPlace);
}

} // namespace game
