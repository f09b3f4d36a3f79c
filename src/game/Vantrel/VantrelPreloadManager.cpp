/*
 * Polls the configuration on a timer until it is ready, then requests the mesh of each item that
 * an animation puts into a character's hand. init builds the single instance and thereby starts
 * the polling; reset destroys it, after which init may be called again.
 */
#include "game/Vantrel/VantrelPreloadManager.h"

#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Enums/CharacterItemTypes.h"
#include "game/Vantrel/Data/Configuration.h"
#include "runtime/Runtime.h"

#include <stdexcept>

namespace game {
namespace {
constexpr double POLL_MS = 100;
}

std::unique_ptr<VantrelPreloadManager> VantrelPreloadManager::mInstance;

void VantrelPreloadManager::init()
{
    if (mInstance) throw std::logic_error("Init already called once");
    mInstance.reset(new VantrelPreloadManager);
}

void VantrelPreloadManager::reset() { mInstance.reset(); }

VantrelPreloadManager::VantrelPreloadManager() : mTimer(*rt::runtime().loop, POLL_MS)
{
    mTimer.onTick(this, [this] {
        if (!Configuration::getInstance().isReady()) return;
        // Stopped before the requests go out, or each later tick would ask for the same meshes
        // again.
        mTimer.stop();
        requestHands();
    });
    mTimer.start();
}

void VantrelPreloadManager::requestHands()
{
    for (const auto& [charType, hands] : CharacterAnimationsTypes::HANDS_PER_ANIMATION()) {
        std::vector<ItemEntry> items;
        for (const auto& [action, hand] : hands) items.push_back({hand, CharacterItemTypes::HAND});
        for (const MeshEntry& mesh : Configuration::getInstance().itemListToMeshList(items, charType))
            mResourceRequester.requestResource(mesh.meshName);
    }
}

} // namespace game
