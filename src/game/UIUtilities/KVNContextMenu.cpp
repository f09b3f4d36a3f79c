/*
 * Opens a single menu clip at the pointer inside a container and takes it out again; a click on
 * the target leads to open() until terminate() removes that listener.
 */
#include "game/UIUtilities/KVNContextMenu.h"

#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

KVNContextMenu::KVNContextMenu(Container target, std::shared_ptr<rt::MovieClip> menu, Container container,
                               bool registerOnMouseClick)
    : mTarget(std::move(target)), mMenu(std::move(menu)), mMcContainer(std::move(container))
{
    mMenu->setVisible(false);
    if (registerOnMouseClick) mTarget->addEventListener(rt::MouseEvent::CLICK, this, &KVNContextMenu::open);
}

void KVNContextMenu::open()
{
    // Both coordinates are in the container's own space, the one in which its child is placed.
    mMenu->setPosition(mMcContainer->mouseX(), mMcContainer->mouseY());
    mMenu->gotoAndPlay(1);
    mMcContainer->addChild(mMenu);
    mMenu->setVisible(true);
}

void KVNContextMenu::deactivate()
{
    mMcContainer->removeChild(mMenu);
    mMenu->setVisible(false);
}

void KVNContextMenu::terminate()
{
    mTarget->removeEventListener(rt::MouseEvent::CLICK, this, &KVNContextMenu::open);
    deactivate();
}

} // namespace game
