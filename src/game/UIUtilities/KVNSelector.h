#pragma once

#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/KVNContextMenu.h"

#include <vector>

namespace rt {
class TextField;
}

namespace game {

// A drop-down choice of texts: the button "selectorBtn" shows the chosen one and opens the menu
// "selectorContainer" with its buttons "option0", "option1" and so on. Each has a text "value".
class KVNSelector {
public:
    static constexpr const char* OPTION_NAME = "option";

    explicit KVNSelector(const std::shared_ptr<rt::MovieClip>& selector, const std::string& defaultValue = "");

    std::string value() const;
    void selectValue(const std::string& value); // nothing for a value that no option has
    void deactivate();                          // for good

private:
    struct Option {
        std::unique_ptr<KVNButton> button;
        std::shared_ptr<rt::TextField> value;
    };
    std::unique_ptr<KVNButton> mSelectorButton;
    std::shared_ptr<rt::TextField> mValue;
    std::vector<Option> mOptions;
    std::unique_ptr<KVNContextMenu> mContextMenu;
};

} // namespace game
