#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/LootTables/Data/LootTableData.h"

#include <map>

namespace game {

// The loot tables of the content, by id.
class LootTablesManager : public BaseManager {
public:
    const LootTableData* getLootTable(const std::string& id) const; // null when there is none

protected:
    void onInitManager() override;

private:
    std::map<std::string, LootTableData> mTables;
};

} // namespace game
