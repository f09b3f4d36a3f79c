#include "game/Components/MustUpdateComp/MustUpdateWindow.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/URLTranslator.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

namespace game {

MustUpdateWindow::MustUpdateWindow()
{
    const auto clip = Symbols::getSymbol("mustUpdateSymbol");
    mUpdateButton = std::make_unique<KVNButton>(clip->find<rt::MovieClip>("updateBtn"));
    mUpdateButton->setClickHandler(
        [](rt::MouseEvent&) { rt::runtime().openUrl(URLTranslator::getExteralUrsl("AppPage")); });
    ModalDialogsManager::addModalWindow(clip);
}

MustUpdateWindow::~MustUpdateWindow() = default;

} // namespace game
