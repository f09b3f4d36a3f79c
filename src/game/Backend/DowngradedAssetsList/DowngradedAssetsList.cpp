/*
 * Decides whether a character in a room is shown as a still picture, using a JSON list taken from
 * the content loader at initialization.
 */
#include "game/Backend/DowngradedAssetsList/DowngradedAssetsList.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"

namespace game {

void DowngradedAssetsList::onInitManager()
{
    mDowngradedAssets = Core::contentLoader()->getJsonFileContent("npcStaticList.json");
}

bool DowngradedAssetsList::isNPCDowngraded(const std::string& roomName, const std::string& npcName) const
{
    const std::string& mode = mDowngradedAssets["mode"].asText();
    // Either mode answers for every room, so the room's own ids matter only for other values.
    if (mode == "all" || mode == "none") return mode == "all";
    const rt::Json& names = mDowngradedAssets[roomName];
    for (std::size_t i = 0; i < names.size(); ++i)
        if (names.at(i).asText() == npcName) return true;
    return false;
}

} // namespace game
