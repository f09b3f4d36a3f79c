/*
 * Wraps one ModalDialog whose clip is made in the constructor and dropped on closing, so an object
 * serves for one opening.
 */
#include "game/UIUtilities/ModalDialogs/CantBuyExpansionModal.h"

#include "runtime/display/MovieClip.h"

namespace game {

CantBuyExpansionModal::CantBuyExpansionModal() { mDialog.create("CantExploreSymbol"); }

void CantBuyExpansionModal::activate()
{
    mDialog.addCloseButton("okButton");
    mDialog.addCloseButton();
    mDialog.open();
}

std::shared_ptr<rt::Sprite> CantBuyExpansionModal::mc() const { return mDialog.mc(); }

} // namespace game
