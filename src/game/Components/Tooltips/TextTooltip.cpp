/*
 * Translates a text and registers its tooltip for the target; the destructor takes it out again,
 * so the tooltips manager must still exist by then.
 */
#include "game/Components/Tooltips/TextTooltip.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringsTranslator.h"
#include "game/Components/Tooltips/TooltipsManager.h"

namespace game {

TextTooltip::TextTooltip(std::shared_ptr<rt::DisplayObject> target, const std::string& text)
    : mTarget(std::move(target))
{
    mTooltip.setText(StringsTranslator::getString(text));
    AppKernel::tooltipsManager()->addTooltip(mTarget, mTooltip.mc());
}

TextTooltip::~TextTooltip() { AppKernel::tooltipsManager()->removeTooltip(mTarget); }

} // namespace game
