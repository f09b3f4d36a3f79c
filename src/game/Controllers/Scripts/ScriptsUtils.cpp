/*
 * Turns the dotted path of a tutorial script into the thing it names, or into nothing when that
 * isn't there. getCommandObject answers for the interface as a whole, the inventory and dialogs
 * itself; other paths go through follow, which starts at a controller and descends through
 * containers. What has been found goes to describe, which fills the result by the object's dynamic
 * type. A result with empty fields still means "it exists", so callers must tell it from nullopt.
 */
#include "game/Controllers/Scripts/ScriptsUtils.h"

#include "game/Application/AppKernel.h"
#include "game/Application/IObjectsContainer.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Controllers/InventoryController.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

template <class T>
std::shared_ptr<T> shared(T& node)
{
    // The node must already be held by a shared_ptr, or shared_from_this throws std::bad_weak_ptr.
    return std::static_pointer_cast<T>(node.shared_from_this());
}

std::optional<UniversalCommandObject> onlyThere(bool exists)
{
    if (!exists) return {};
    return UniversalCommandObject();
}

// Each part of the path is a name in the thing that the part before it has named.
rt::Owner* follow(const std::vector<std::string>& path)
{
    rt::Owner* object = AppKernel::getController(path.front());
    for (std::size_t i = 1; i < path.size() && object; ++i) {
        auto* container = dynamic_cast<IObjectsContainer*>(object);
        // A path may go on below something that holds no objects: the walk then ends with the last
        // thing found. A name that a container doesn't know gives null instead.
        if (!container) break;
        object = container->getObject(path[i]);
    }
    return object;
}

UniversalCommandObject describe(rt::Owner& found)
{
    UniversalCommandObject result;
    // The order matters: a placed object is a display container too, so the general case must come
    // last, or roomObject and walkToPosition would stay empty.
    if (const auto* button = dynamic_cast<KVNButton*>(&found)) {
        result.mc = button->mc();
    } else if (auto* object = dynamic_cast<DynamicPlacementObject*>(&found)) {
        result.mc = result.roomObject = shared(*object);
        const auto* roomObject = dynamic_cast<BaseRoomObject*>(object);
        result.walkToPosition = roomObject ? roomObject->getWalkToPosition() : rt::Point{object->x(), object->y()};
    } else if (auto* clip = dynamic_cast<rt::DisplayObjectContainer*>(&found)) {
        result.mc = shared(*clip);
    }
    return result;
}

} // namespace

std::optional<UniversalCommandObject> ScriptsUtils::getCommandObject(const std::string& path)
{
    const std::vector<std::string> parts = rt::split(path, ".");
    const std::string first = parts.front(), second = parts.size() > 1 ? parts[1] : "";
    if (first == "*") return onlyThere(AppKernel::hud() && AppKernel::hud()->mc());
    if (first == AppKernel::INVENTORY_CONTROLLER) return onlyThere(AppKernel::inventory()->hasItem(second));
    if (first == AppKernel::MODAL_CONTROLLER) {
        const auto window = ModalDialogsManager::findWindowByName(second);
        return window ? std::optional(describe(*window)) : std::nullopt;
    }
    rt::Owner* found = follow(parts);
    return found ? std::optional(describe(*found)) : std::nullopt;
}

} // namespace game
