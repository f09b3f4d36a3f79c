/*
 * Drives the clip of the popup: title, numbered slots, and the show and hide animations. activate
 * makes the clip visible and listens for the two events that end the animations, each passed on to
 * the handler its owner has set; deactivate hides the clip and takes the listeners off again.
 */
#include "game/Components/CollectionComp/CollectionPopupUI.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* SHOWN = "ShowAnimationDone";
constexpr const char* HIDDEN = "HideAnimationDone";

std::shared_ptr<rt::TextField> title(const rt::MovieClip& clip)
{
    return clip.find<rt::TextField>("popup.title.titleTF");
}

} // namespace

CollectionPopupUI::CollectionPopupUI(std::shared_ptr<rt::MovieClip> clip) : mClip(std::move(clip))
{
    Utilities::setDefaultTextFieldStyle(title(*mClip).get());
    mClip->setVisible(false);
}

void CollectionPopupUI::activate(const std::string& collectionName)
{
    mClip->setVisible(true);
    title(*mClip)->setText(collectionName);
    // Both handlers must be set by the time these events arrive, since calling an empty
    // std::function throws.
    mClip->addEventListener(SHOWN, this, &CollectionPopupUI::onShown);
    mClip->addEventListener(HIDDEN, this, &CollectionPopupUI::onHidden);
}

void CollectionPopupUI::deactivate()
{
    mClip->setVisible(false);
    mClip->removeEventListener(SHOWN, this, &CollectionPopupUI::onShown);
    mClip->removeEventListener(HIDDEN, this, &CollectionPopupUI::onHidden);
}

void CollectionPopupUI::setItemCount(int index, unsigned count)
{
    const auto item = getItemMC(index);
    // At zero the count text is left as it was; the "empty" frame stands for it.
    item->gotoAndStop(count == 0 ? "empty" : "full");
    if (count == 0) return;
    Utilities::showText(*item, "countContainer.itemCount", std::to_string(count));
}

void CollectionPopupUI::showAnimation() { mClip->gotoAndPlay("show"); }
void CollectionPopupUI::hideAnimation() { mClip->gotoAndPlay("hide"); }

std::shared_ptr<rt::MovieClip> CollectionPopupUI::getItemMC(int index) const
{
    // Slots count from 0, so the first is "popup.setItem0".
    return mClip->find<rt::MovieClip>("popup.setItem" + std::to_string(index));
}

std::shared_ptr<rt::DisplayObject> CollectionPopupUI::getItemLocatorMC(int index) const
{
    return mClip->find("itemLocator" + std::to_string(index));
}

} // namespace game
