#pragma once

#include "game/Components/MiningWindowComp/CraftingWindowOpenEvent.h"
#include "game/UIUtilities/KVNItemsContainer.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class ItemData;
class MiningOption;

// The recipes of a workshop: the player buys what is missing, and has one made.
class CraftingWindow : public rt::Owner {
public:
    CraftingWindow();

private:
    void onWindowOpen(CraftingWindowOpenEvent& event);
    void showList(const KVNItemsContainer::Items& recipes, const std::optional<ItemObject>& first);
    KVNItemsContainer::ItemClass recipeCell();
    void buyItem(const ItemData& item, int missing);
    void addCurrency();
    void startMining(const MiningOption& recipe);

    CraftingWindowOpenEvent::StartCrafting mRequestStartCrafting;
    ModalDialog mWindow;
    KVNItemsContainer* mList = nullptr; // while the window is open
};

} // namespace game
