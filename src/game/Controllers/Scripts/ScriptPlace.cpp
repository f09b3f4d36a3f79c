/*
 * Works out the point in the world that a step names; a path in "where" takes precedence over tile
 * numbers, and one that leads nowhere gives none and doesn't fall back to the tile.
 */
#include "game/Controllers/Scripts/ScriptPlace.h"

#include "game/Controllers/Scripts/ScriptsUtils.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/XmlValues.h"

namespace game::scripts {

std::optional<rt::Point> placeOf(pugi::xml_node step)
{
    if (const auto where = step.attribute("where"); xml::hasText(where)) {
        const auto target = ScriptsUtils::getCommandObject(where.value());
        return target ? target->walkToPosition : std::nullopt;
    }
    const TileMap* map = TileMap::getInstance();
    if (!map) return {};
    return map->tileToWorldPoint(xml::toInt(step.attribute("worldXPos")), xml::toInt(step.attribute("worldYPos")));
}

} // namespace game::scripts
