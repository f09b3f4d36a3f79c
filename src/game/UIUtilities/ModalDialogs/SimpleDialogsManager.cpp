/*
 * Keeps dialogs on one layer, with a list of their names beside it that tells which are open.
 * init() must supply the layer before a dialog is added; adding hides or keeps the previous one,
 * and removing brings the one that is then last in the list back into view.
 */
#include "game/UIUtilities/ModalDialogs/SimpleDialogsManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/utils/SessionEnd.h"

#include <algorithm>
#include <vector>

namespace game {
namespace {

using Dialog = SimpleDialogsManager::Dialog;

std::shared_ptr<rt::Sprite> layer;
rt::Point screen;
// A child of the layer counts as open only while its name is here.
std::vector<std::string> names; // bottom first

Dialog find(const std::string& name) { return std::dynamic_pointer_cast<rt::Sprite>(layer->getChildByName(name)); }

void centre(rt::Sprite& dialog)
{
    if (ConfigurationManager::isIPhone() || ConfigurationManager::isIPodTouch4()) {
        dialog.setX(screen.x / 2); // drawn around its horizontal centre
    } else if (const auto reference = dialog.getChildByName("windowSizeRef")) {
        const rt::Rect part = reference->getBounds(&dialog);
        // Puts the middle of the reference part at the middle of the screen. With a screen 800
        // wide and a part at x -50, 200 wide, the dialog goes to 400 + 50 - 100 = 350, and the
        // part spans 300 to 500.
        dialog.setPosition(screen.x / 2 - part.x - part.width / 2, screen.y / 2 - part.y - part.height / 2);
    }
}

} // namespace

void SimpleDialogsManager::init(std::shared_ptr<rt::Sprite> canvas, double width, double height)
{
    layer = std::move(canvas);
    screen = {width, height};
    names.clear();
    // reset() comes through here with a null layer and must not register itself again.
    if (layer) atSessionEnd(&SimpleDialogsManager::reset);
}

void SimpleDialogsManager::reset() { init(nullptr, 0, 0); }

void SimpleDialogsManager::addModalWindow(const Dialog& dialog, bool hidePrevious)
{
    const Dialog top = activeModal();
    if (!dialog || dialog == top) return;
    const bool isOpen = std::ranges::find(names, dialog->name) != names.end();
    // A dialog that is already open hides the top one even when hidePrevious is false.
    if (top && (isOpen || hidePrevious)) top->setVisible(false);
    if (isOpen) {
        if (const Dialog open = find(dialog->name)) {
            open->setVisible(true);
            layer->addChild(open);
        }
        return;
    }
    names.push_back(dialog->name);
    centre(*dialog);
    layer->addChild(dialog);
}

void SimpleDialogsManager::removeModalWindow(const Dialog& dialog)
{
    if (!dialog || !layer->contains(dialog.get())) return;
    dialog->removeFromParent();
    if (const auto name = std::ranges::find(names, dialog->name); name != names.end()) names.erase(name);
    dialog->setVisible(true); // it may be shown again
    if (const Dialog top = activeModal()) top->setVisible(true);
}

Dialog SimpleDialogsManager::findWindowByName(const std::string& name)
{
    // The list is searched first: it is empty after reset(), so the null layer is not touched.
    return std::ranges::find(names, name) != names.end() ? find(name) : nullptr;
}

Dialog SimpleDialogsManager::activeModal() { return names.empty() ? nullptr : find(names.back()); }

} // namespace game
