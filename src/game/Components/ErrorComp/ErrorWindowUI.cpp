/*
 * Fills the texts and the button of a failure window, looking the parts up by name in the symbol
 * its constructor has created.
 */
#include "game/Components/ErrorComp/ErrorWindowUI.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

void ErrorWindowUI::setTexts(const std::string& title, const std::string& message)
{
    for (const auto& [name, text] : {std::pair("titleMessage", title), std::pair("textMessage", message)}) {
        const auto field = mWindow.mc()->find<rt::TextField>(name);
        field->setText(text);
        Utilities::setHTMLTextStyle(*field);
    }
}

void ErrorWindowUI::setButton(const std::string& name, ModalDialog::Action action)
{
    const auto button = mWindow.mc()->find<rt::MovieClip>(name);
    // A symbol may lack the button, and the action is then dropped.
    if (!button) return;
    button->setVisible(action != nullptr);
    if (action) mWindow.addButton(name, std::move(action));
}

} // namespace game
