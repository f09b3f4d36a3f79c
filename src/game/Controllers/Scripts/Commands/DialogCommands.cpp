/*
 * Puts the tutorial's dialogue in front and takes it away again. All steps work on the one clip in
 * the slot of tutorialMC(): the adding step fills the slot only when it is empty, and whichever
 * step removes the window takes the click blocker off the stage as well.
 */
#include "game/Controllers/Scripts/Commands/DialogCommands.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Components/TutorialComp/Tutorial.h"
#include "game/UIUtilities/ModalDialogs/SimpleDialogsManager.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"
#include "runtime/loop/Log.h"

namespace game::scripts {

void AddDialogCommand::execute()
{
    auto& dialog = tutorialMC();
    if (!dialog) {
        dialog = Symbols::getSymbol(text("type"));
        if (!dialog) {
            // An unknown symbol doesn't stop the script. The slot stays null, so a later step of
            // this kind tries with its own type.
            rt::log("script: there is no symbol " + text("type"));
            return complete();
        }
        dialog->setVisible(false);
        dialog->name = text("name");
    }
    SimpleDialogsManager::addModalWindow(dialog);
    if (text("autoPlay") == "false") dialog->gotoAndStop(1);
    complete();
}

void AddDialogCommand::terminate()
{
    removeClickBlocker();
    SimpleDialogsManager::removeModalWindow(tutorialMC());
}

void RemoveDialogCommand::execute()
{
    removeClickBlocker();
    SimpleDialogsManager::removeModalWindow(tutorialMC());
    complete();
}

void removeClickBlocker()
{
    if (const auto blocker = rt::runtime().stage->getChildByName(Tutorial::UNCLICKABLE_AREA))
        blocker->removeFromParent();
}

} // namespace game::scripts
