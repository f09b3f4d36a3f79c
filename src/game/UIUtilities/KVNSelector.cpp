/*
 * Wires a button, its menu and the option buttons into a choice whose state is simply the text
 * shown in mValue. The constructor collects the options first and then applies the default; a
 * click on an option goes through selectValue and closes the menu.
 */
#include "game/UIUtilities/KVNSelector.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {

KVNSelector::KVNSelector(const std::shared_ptr<rt::MovieClip>& selector, const std::string& defaultValue)
{
    const auto target = selector->find<rt::MovieClip>("selectorBtn");
    const auto menu = selector->find<rt::MovieClip>("selectorContainer");
    // Its clicks go on to the menu.
    mSelectorButton = std::make_unique<KVNButton>(target, ButtonOptions{.stopPropagation = false});
    mValue = target->find<rt::TextField>("value");
    mContextMenu = std::make_unique<KVNContextMenu>(target, menu, selector);

    // The first missing number ends the search: with option0, option1 and option3, two options are
    // found.
    while (const auto clip = menu->find<rt::MovieClip>(OPTION_NAME + std::to_string(mOptions.size()))) {
        Option option{std::make_unique<KVNButton>(clip), clip->find<rt::TextField>("value")};
        Utilities::setDefaultTextFieldStyle(option.value.get());
        // Captures the text field rather than its text, so a label changed later is the one that
        // gets chosen.
        option.button->setClickHandler([this, text = option.value](rt::MouseEvent&) {
            selectValue(text->text());
            mContextMenu->deactivate();
        });
        mOptions.push_back(std::move(option));
    }
    selectValue(defaultValue);
}

std::string KVNSelector::value() const { return mValue ? mValue->text() : ""; }

void KVNSelector::selectValue(const std::string& value)
{
    const bool offered =
        std::ranges::any_of(mOptions, [&](const Option& option) { return option.value->text() == value; });
    // After deactivate there are no options, so the test stops before it touches the null mValue.
    if (offered && value != mValue->text()) mValue->setText(value);
}

void KVNSelector::deactivate()
{
    mContextMenu.reset();
    mOptions.clear();
    mValue.reset();
    mSelectorButton.reset();
}

} // namespace game
