#pragma once

#include "game/Backend/Inventory/OwnedItemsManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"

#include <set>

namespace game {

class loadInventoryMessage;
class updateItemCountMessage;

// How many of each item the player owns, currencies, energy and experience among them. The
// game changes its counts at once with each action; the server has the last word.
class InventoryManager : public OwnedItemsManager, public IInventoryManager {
public:
    InventoryManager();

    unsigned canTake(const std::string& itemId) const override;
    void updateItemCountRequest(const std::string& itemId) override;
    void processVideoViewRewardWithSignature(const std::string& itemId, const std::string& signature,
                                             int amount = 1) override;

    void handle_loadInventory(const loadInventoryMessage& reply);
    void handle_updateItemCount(const updateItemCountMessage& reply);

protected:
    // The skill of the same name limits energy and stamina.
    unsigned highestCount(const std::string& itemId) const override;
    void countWasSet(const std::string& itemId, unsigned count) override;

private:
    void askForOutdated();

    std::set<std::string> mOutdated; // counts that were told while further commands waited
};

} // namespace game
