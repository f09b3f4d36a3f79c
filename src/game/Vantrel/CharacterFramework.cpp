/*
 * Sets up the services that characters share and takes them down at the end of a session. init
 * registers reset itself, so nobody has to pair the two calls. The URL manager must be in place
 * before the configuration is given its path.
 */
#include "game/Vantrel/CharacterFramework.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Vantrel/AnimatedCharShadow.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/Vantrel/ResourceManager.h"
#include "game/Vantrel/Stage3DBuffersAllocator.h"
#include "game/Vantrel/VantrelPreloadManager.h"
#include "game/Vantrel/VantrelURLManager.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/SessionEnd.h"

namespace game {

void CharacterFramework::init()
{
    auto resources = std::make_unique<CoreResourceManager>(EnableFeatures::NPCQuality);
    resources->setPlatform(ConfigurationManager::platform());
    ResourceManager::setResourceManager(std::move(resources));
    Stage3DBuffersAllocator::init();
    vantrel::URLManager::setInstance(std::make_unique<VantrelURLManager>());
    Configuration::getInstance().init(vantrel::URLManager::getInstance().getResourcePath("config", "js"));
    AnimatedCharShadow::init();
    atSessionEnd(&CharacterFramework::reset);
}

void CharacterFramework::reset()
{
    // Roughly init backwards: the URL and resource managers become null last, once the other parts
    // have been reset.
    VantrelPreloadManager::reset();
    AnimatedCharShadow::reset();
    Stage3DBuffersAllocator::reset();
    vantrel::URLManager::setInstance(nullptr);
    ResourceManager::setResourceManager(nullptr);
}

} // namespace game
