#include "game/Components/ErrorComp/ErrorWindowUI.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

ErrorWindowUI::ErrorWindowUI(const std::string& symbol) : mClip(Symbols::getSymbol(symbol)) {}
ErrorWindowUI::~ErrorWindowUI() = default;

void ErrorWindowUI::setTexts(const std::string& title, const std::string& message)
{
    for (const auto& [name, text] : {std::pair("titleMessage", title), std::pair("textMessage", message)}) {
        const auto field = mClip->find<rt::TextField>(name);
        field->setText(text);
        Utilities::setHTMLTextStyle(*field);
    }
}

void ErrorWindowUI::setButton(const std::string& name, std::function<void()> action)
{
    const auto button = mClip->find<rt::MovieClip>(name);
    if (!button) return;
    button->setVisible(action != nullptr);
    if (!action) return;
    mButton = std::make_unique<KVNButton>(button);
    mButton->setClickHandler([action = std::move(action)](rt::MouseEvent&) { action(); });
}

} // namespace game
