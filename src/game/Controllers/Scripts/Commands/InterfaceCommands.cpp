#include "game/Controllers/Scripts/Commands/InterfaceCommands.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/Controllers/Scripts/ScriptsUtils.h"
#include "game/Renderer/HardwareRoomDisplay.h"

#include <stdexcept>
#include <utility>

namespace game::scripts {
namespace {

constexpr double BUBBLE = 85; // over a building with something to fetch, in units of the drawing

// Of what can be seen of it, in the coordinates of `space`.
rt::Rect shownBounds(const rt::DisplayObject& node, const rt::DisplayObject& space)
{
    const auto* container = dynamic_cast<const rt::DisplayObjectContainer*>(&node);
    if (!container) return node.getBounds(&space);
    rt::Rect bounds;
    for (const auto& child : container->children())
        if (child->visible()) bounds = bounds.united(shownBounds(*child, space));
    return bounds;
}

// Entries of a list are hidden: the player sees what the GPU draws in their place. Arrows stand beside them.
rt::DisplayObjectContainer& placeOfArrow(rt::DisplayObjectContainer& clip)
{
    for (auto* node = &clip; node->parent(); node = node->parent())
        if (node->name == "scrollItemInventory") return *node->parent();
    return clip;
}

// From above, or from the side where the screen ends above the thing or others are there: entries of a menu,
// or the balances in the left corner.
std::shared_ptr<rt::DisplayObject> pointAt(rt::DisplayObjectContainer& clip)
{
    const auto arrow = Symbols::getSymbol("GuideArrowSymbol");
    arrow->find<rt::MovieClip>("innerArrow")->gotoAndStop(GuideArrowsController::TUTORIAL_ARROW_TYPE);
    arrow->mouseEnabled = false; // the tap is for what it points at
    rt::DisplayObjectContainer& place = placeOfArrow(clip);
    const rt::Rect target = shownBounds(clip, place);
    const double length = arrow->height();
    const bool fitsRight = place.localToGlobal({target.right() + length, 0}).x <= ConfigurationManager::screenWidth();
    const bool isInMenu = &place != &clip && !fitsRight;
    const double middle = target.x + target.width / 2;
    const rt::Point above = place.localToGlobal({middle - length, target.y - length});
    if (!isInMenu && above.x >= 0 && above.y >= 0) {
        arrow->setPosition(middle, target.y); // its tip
    } else {
        arrow->setRotation(fitsRight ? 90 : -90);
        arrow->setPosition(fitsRight ? target.right() : target.x, target.y + target.height / 2);
    }
    place.addChild(arrow);
    return arrow;
}

void pointAt(const DynamicPlacementObject& object)
{
    const bool isBuilding = dynamic_cast<const PrivateRoomObject*>(&object) != nullptr;
    AppKernel::guideArrows()->addArrowToBaseObject(object.id(), GuideArrowsController::TUTORIAL_ARROW_TYPE,
                                                   isBuilding ? ConfigurationManager::getValueForDevice(BUBBLE) : 0,
                                                   true);
}

} // namespace

void MouseCommand::execute()
{
    mAffectedObjects.clear();
    for (const pugi::xml_node child : mDataObject.children()) {
        const auto target = ScriptsUtils::getCommandObject(child.attribute("type").value());
        if (!target || !target->mc) continue;
        target->mc->interactable = true;
        mAffectedObjects.push_back(*target);
    }
    complete();
}

void MouseCommand::terminate()
{
    if (text("clearable") == "false") return;
    for (const UniversalCommandObject& target : mAffectedObjects) target.mc->interactable = false;
    mAffectedObjects.clear();
}

void PlaceArrowObjectCommand::execute()
{
    HardwareRoomDisplay::instance()->setClickEnabled(true);
    const auto target = ScriptsUtils::getCommandObject(text("target"));
    if (!target || !target->mc) throw std::runtime_error("PlaceArrowObjectCommand: Can not find object");
    mAffectedObjects.push_back(*target);
    if (target->roomObject)
        pointAt(*target->roomObject);
    else if (target->mc->stage()) // an entry of a closed menu isn't there
        mArrows.push_back(pointAt(*target->mc));
    target->mc->interactable = true;
    complete();
}

void PlaceArrowObjectCommand::terminate()
{
    for (const UniversalCommandObject& target : std::exchange(mAffectedObjects, {})) {
        if (target.roomObject) AppKernel::guideArrows()->removeArrow(target.roomObject->id());
        target.mc->interactable = false;
        HardwareRoomDisplay::instance()->setClickEnabled(false);
    }
    for (const auto& arrow : std::exchange(mArrows, {})) arrow->removeFromParent();
}

void SetHUDElementStateCommand::execute()
{
    for (const pugi::xml_node child : mDataObject.children()) {
        const auto target = ScriptsUtils::getCommandObject(child.attribute("type").value());
        if (target && target->mc) target->mc->setVisible(text("visible") != "false");
    }
    complete();
}

void SetHudButtonStateCommand::execute()
{
    const auto clip = AppKernel::hud()->mc()->find(text("name"));
    if (!clip) throw std::runtime_error("SetHudButtonStateCommand: the HUD has no " + text("name"));
    clip->interactable = text("value") == "unlock";
    complete();
}

} // namespace game::scripts
