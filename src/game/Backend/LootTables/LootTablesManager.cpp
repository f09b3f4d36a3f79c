/*
 * Reads the loot tables from a content file when the manager is initialised and then answers
 * lookups with pointers into its own map.
 */
#include "game/Backend/LootTables/LootTablesManager.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "runtime/data/Xml.h"

#include <pugixml.hpp>

#include <string_view>

namespace game {

void LootTablesManager::onInitManager()
{
    constexpr const char* FILE = "io_loots.xml";
    const std::string* text = Core::contentLoader()->getFileContent(FILE);
    // Without the file the map stays empty, and getLootTable() gives null for any id.
    if (!text) return;
    const auto document = rt::parseXml(*text, FILE);
    for (const pugi::xml_node table : document->document_element().children("LootTable")) {
        std::vector<LootTableItemData> items;
        // A missing or unreadable chance becomes 0. onlyOnLast is true for exactly "1", so "true"
        // counts as false.
        for (const pugi::xml_node loot : table.children("loot"))
            items.emplace_back(loot.attribute("items").value(), loot.attribute("itemChance").as_uint(),
                               loot.attribute("lootChance").as_uint(),
                               loot.attribute("onlyOnLast").value() == std::string_view("1"));
        const std::string id = table.attribute("id").value();
        // Of several tables with the same id the last one in the file stays.
        mTables.insert_or_assign(id, LootTableData(id, std::move(items)));
    }
}

const LootTableData* LootTablesManager::getLootTable(const std::string& id) const
{
    const auto found = mTables.find(id);
    return found == mTables.end() ? nullptr : &found->second;
}

} // namespace game
