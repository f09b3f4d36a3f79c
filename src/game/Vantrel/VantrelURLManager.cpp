/*
 * Builds the address of a framework file, giving an override from the configuration precedence
 * over the content network's folder, which is looked up once at construction.
 */
#include "game/Vantrel/VantrelURLManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"

namespace game {

VantrelURLManager::VantrelURLManager() : mBasePath(DownloadManager::instance()->getCDNUrl("Vantrel/")) {}

std::string VantrelURLManager::getResourcePath(const std::string& path, const std::string& extension) const
{
    const std::string file = path + "." + extension;
    const ConfigurationManager* configuration = QWBackend::configuration(); // tools have none
    const std::string replacement = configuration ? configuration->getOverrideURL(file) : "";
    // An empty override counts as none, so the base path is used.
    return replacement.empty() ? mBasePath + file : replacement;
}

} // namespace game
