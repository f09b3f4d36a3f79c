#include "game/UIUtilities/ModalDialogs/CantBuyExpansionModal.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/UIUtilities/KVNButton.h"
#include "runtime/display/MovieClip.h"

namespace game {

CantBuyExpansionModal::CantBuyExpansionModal() : mClip(Symbols::getSymbol("CantExploreSymbol")) {}
CantBuyExpansionModal::~CantBuyExpansionModal() = default;

void CantBuyExpansionModal::activate()
{
    mOkButton = makeButton("okButton");
    mCloseButton = makeButton("closeButton");
}

void CantBuyExpansionModal::deactivate()
{
    mOkButton.reset();
    mCloseButton.reset();
}

std::unique_ptr<KVNButton> CantBuyExpansionModal::makeButton(const char* name)
{
    auto button = std::make_unique<KVNButton>(mClip->find<rt::MovieClip>(name));
    button->setClickHandler([this](rt::MouseEvent&) {
        if (const auto close = mOnClose) close(); // may end this window
    });
    return button;
}

} // namespace game
