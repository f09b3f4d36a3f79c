/*
 * Lets the player choose what is made: the tooltip's craft button opens the crafting window, and
 * the chosen id comes back through a callback that starts production. The product and the picture
 * are derived from the running option and from the labels of the art.
 */
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomCrafting.h"

#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/LootTables/LootTablesManager.h"
#include "game/Components/MiningWindowComp/CraftingWindowOpenEvent.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObjectTooltip.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {

std::optional<ItemCount> PrivateRoomCrafting::product() const
{
    // Without a running option, a loot table or an entry in it there is no product. Otherwise the
    // table's first item stands for it, with a count of 1.
    const MiningOption* option = mProduction->option();
    const auto* table = option ? QWBackend::lootTables()->getLootTable(option->lootTable()) : nullptr;
    if (!table || table->lootItems().empty()) return {};
    return ItemCount::createItemCount(table->lootItems().front().itemId(), 1);
}

void PrivateRoomCrafting::initTooltip()
{
    PrivateRoomObject::initTooltip();
    mTooltip->onCraftClicked = [this] {
        cleanUpOverlayDisplay();
        GlobalEvents::dispatchEvent(
            CraftingWindowOpenEvent(&itemData(), std::static_pointer_cast<PrivateRoomObject>(shared_from_this()),
                                    [this, life = life()](const std::string& miningId) {
                                        // The window can outlast the building, so the callback
                                        // checks its life before touching it.
                                        if (!life.expired()) onRequestStartCrafting(miningId);
                                    }));
    };
}

const char* PrivateRoomCrafting::idleMode() const { return PrivateRoomObjectTooltip::CRAFTING_MODE; }

int PrivateRoomCrafting::pictureOf(const std::vector<std::string>& labels, bool isWorking)
{
    const char* wanted = isWorking ? "working" : "idle";
    const auto found =
        std::ranges::find_if(labels, [wanted](const std::string& label) { return label.starts_with(wanted); });
    // With the labels "idle", "working1" and "working2", a working building gets 1, the first
    // match; -1 means that no label fits.
    return found == labels.end() ? -1 : static_cast<int>(found - labels.begin());
}

} // namespace game
