/*
 * Adds a second text, the description, under the title of a generic tooltip, and registers such a
 * tooltip for a clip as long as its holder lives. The title has to be set first: setting it hides
 * the description, and its height decides where the description starts.
 */
#include "game/Components/Tooltips/ItemDescriptionToolTip.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {

ItemDescriptionToolTip::ItemDescriptionToolTip()
    : GenericTooltip("EquipmentTooltipSymbol"), mDescription(mClip->find<rt::TextField>("descriptionTF"))
{
    Utilities::setDefaultTextFieldStyle(mDescription.get());
    mDescription->setVisible(false);
}

void ItemDescriptionToolTip::setText(const std::string& title)
{
    mDescription->setVisible(false);
    GenericTooltip::setText(title);
}

void ItemDescriptionToolTip::setDescriptionText(const std::string& text)
{
    write(*mDescription, text);
    mDescription->setVisible(true);
    // Measured from the title as it is now: a title at y 5 with text 20 high puts the description
    // at y 25. A later change of title needs the description set again.
    mDescription->setY(mToolTip->y() + mToolTip->textHeight());
    fitBackground(*mDescription, std::max(mToolTip->width(), mDescription->width()));
}

ItemTooltip::ItemTooltip(std::shared_ptr<rt::DisplayObject> target, const ItemData& item,
                         const std::string& description)
    : mTarget(std::move(target))
{
    mTooltip.setText(item.displayName());
    if (!description.empty()) mTooltip.setDescriptionText(description);
    AppKernel::tooltipsManager()->addTooltip(mTarget, mTooltip.mc());
}

ItemTooltip::~ItemTooltip() { AppKernel::tooltipsManager()->removeTooltip(mTarget); }

} // namespace game
