#include "game/Controllers/Scripts/Commands/InterfaceCommands.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/Controllers/Scripts/ScriptsUtils.h"
#include "game/Renderer/HardwareRoomDisplay.h"

#include <stdexcept>
#include <utility>

namespace game::scripts {
namespace {

constexpr const char* ARROW = "arrow";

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

// From above, or from the right where the screen ends above the thing.
void pointAt(rt::DisplayObjectContainer& clip)
{
    const auto arrow = Symbols::getSymbol("GuideArrowSymbol");
    arrow->find<rt::MovieClip>("innerArrow")->gotoAndStop(GuideArrowsController::TUTORIAL_ARROW_TYPE);
    arrow->name = ARROW;
    arrow->mouseEnabled = false; // the tap is for what it points at
    const rt::Rect target = shownBounds(clip, clip);
    const double height = arrow->height();
    if (clip.localToGlobal({0, target.y - height}).y >= 0) {
        arrow->setPosition(target.x + target.width / 2, target.y); // its tip
    } else {
        arrow->setRotation(90);
        arrow->setPosition(target.right(), target.y + height / 2);
    }
    clip.addChild(arrow);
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
        AppKernel::guideArrows()->addArrowToBaseObject(target->roomObject->id(),
                                                       GuideArrowsController::TUTORIAL_ARROW_TYPE, true);
    else
        pointAt(*target->mc);
    target->mc->interactable = true;
    complete();
}

void PlaceArrowObjectCommand::terminate()
{
    for (const UniversalCommandObject& target : std::exchange(mAffectedObjects, {})) {
        if (target.roomObject)
            AppKernel::guideArrows()->removeArrow(target.roomObject->id());
        else if (const auto arrow = target.mc->getChildByName(ARROW))
            arrow->removeFromParent();
        target.mc->interactable = false;
        HardwareRoomDisplay::instance()->setClickEnabled(false);
    }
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
