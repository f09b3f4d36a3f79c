/*
 * Changes what the player can tap or see in the interface. The steps find their clips by the names
 * in the XML when they run, change them and complete at once. Only MouseCommand remembers what it
 * touched, so that its terminate() can lock it again.
 */
#include "game/Controllers/Scripts/Commands/InterfaceCommands.h"

#include "game/Application/AppKernel.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Controllers/Scripts/ScriptsUtils.h"

#include <stdexcept>

namespace game::scripts {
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
    // With clearable "false" the clips stay tappable after a clear.
    if (text("clearable") == "false") return;
    for (const UniversalCommandObject& target : mAffectedObjects) target.mc->interactable = false;
    mAffectedObjects.clear();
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
    // Any value but "unlock" locks the button, a missing one too.
    clip->interactable = text("value") == "unlock";
    complete();
}

} // namespace game::scripts
