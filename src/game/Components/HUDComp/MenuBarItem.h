#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"

#include <string>

namespace game {

// What an entry of the HUD's menu stands for. The button is there for good; hidden, it leaves the menu.
struct MenuEntry {
    std::string id;
    std::shared_ptr<KVNButton> button;

    const std::string& itemId() const { return id; }
};

// An entry of the HUD's menu on phones, while that is open.
class MenuBarItem : public IItemsContainerItem {
public:
    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override {}

    std::shared_ptr<rt::MovieClip> mc() const override;
    const ItemObject& itemData() const override { return mItem; }
    const Buttons& buttons() const override { return mButtons; }

private:
    ItemObject mItem{std::string()};
    Buttons mButtons;
};

} // namespace game
