#include "game/Components/CloseConfirmComp/CloseConfirmWindowUI.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Components/CloseConfirmComp/ICloseConfirmWindow.h"
#include "game/UIUtilities/KVNButton.h"
#include "runtime/display/MovieClip.h"

namespace game {

CloseConfirmWindowUI::CloseConfirmWindowUI(ICloseConfirmWindow& logic) : mLogic(logic) {}
CloseConfirmWindowUI::~CloseConfirmWindowUI() = default;

void CloseConfirmWindowUI::activate()
{
    mClip = Symbols::getSymbol("CloseConfirmSymbol");
    mLeaveButton = std::make_unique<KVNButton>(mClip->find<rt::MovieClip>("leaveBtn"));
    mLeaveButton->setClickHandler([this](rt::MouseEvent&) { mLogic.quit(); });
    mCancelButton = std::make_unique<KVNButton>(mClip->find<rt::MovieClip>("cancelBtn"));
    mCancelButton->setClickHandler([this](rt::MouseEvent&) { mLogic.cancel(); });
}

void CloseConfirmWindowUI::deactivate()
{
    mLeaveButton.reset();
    mCancelButton.reset();
    mClip.reset();
}

} // namespace game
