/*
 * Builds and opens a dialog at construction; its one button hands the address stored as "AppPage"
 * to the runtime.
 */
#include "game/Components/MustUpdateComp/MustUpdateWindow.h"

#include "game/utils/URLTranslator.h"
#include "runtime/Runtime.h"

namespace game {

MustUpdateWindow::MustUpdateWindow()
{
    mWindow.create("mustUpdateSymbol");
    mWindow.addButton("updateBtn", [] { rt::runtime().openUrl(URLTranslator::getExteralUrsl("AppPage")); });
    mWindow.open({.closesOnTapOut = false});
}

} // namespace game
