/*
 * Puts an item's icon into a container through the icon loader, and takes it out again so that the
 * container can be reused.
 */
#include "game/Components/AvatarCustomizationComp/ItemView.h"

#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <utility>

namespace game {

ItemView::ItemView(std::shared_ptr<rt::DisplayObjectContainer> container) : mContainer(std::move(container))
{
    if (const auto size = mContainer->getChildByName("imageSize")) size->setVisible(false);
    removeImage();
}

void ItemView::activate(const ClothingItemData& item, std::function<void()> onPresent)
{
    // Sets the flag and tests its old value in one step. A repeated call drops its onPresent, and
    // only deactivate allows another load.
    if (std::exchange(mIsActive, true)) return;
    IconLoader(mContainer, IconData(&item), this, std::move(onPresent));
}

void ItemView::deactivate()
{
    removeImage();
    mIsActive = false;
}

void ItemView::removeImage()
{
    if (const auto image = mContainer->getChildByName("image")) mContainer->removeChild(image);
}

} // namespace game
