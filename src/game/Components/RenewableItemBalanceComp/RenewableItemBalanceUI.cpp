/*
 * Draws an energy bar within a symbol: the progress bar with its number, the buy button and, where
 * the symbol has a place for it, the respawn time. The button starts hidden and passes clicks to
 * the logic, which is held by reference and must outlive it. Values, time and button state then
 * arrive through separate calls.
 */
#include "game/Components/RenewableItemBalanceComp/RenewableItemBalanceUI.h"

#include "game/Application/StringsTranslator.h"
#include "game/Components/RenewableItemBalanceComp/IRenewableItemBalance.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

RenewableItemBalanceUI::RenewableItemBalanceUI(IRenewableItemBalance& logic,
                                               const std::shared_ptr<rt::MovieClip>& symbol, unsigned value)
    : mProgressBar(symbol->find<rt::MovieClip>("progressSymbol"), symbol->find<rt::TextField>("valueText"),
                   ProgressBar::CURRENT_VALUE_FORMAT),
      mBuyButton(std::make_unique<KVNButton>(symbol->find<rt::MovieClip>("buyButton"),
                                             ButtonOptions{.stopPropagation = false})), // the bar's hint comes up too
      mRespawnSymbol(symbol->find<rt::MovieClip>("respawnSymbol"))
{
    // A symbol without this part leaves both pointers null, and the setters below test for that.
    if (mRespawnSymbol) {
        mRespawnTime = mRespawnSymbol->find<rt::TextField>("respawnTimeText");
        Utilities::setDefaultTextFieldStyle(mRespawnTime.get());
        mRespawnSymbol->setVisible(false);
    }
    Utilities::showText(*symbol, "valueText", std::to_string(value));
    mBuyButton->setVisible(false);
    mBuyButton->setClickHandler([&logic](rt::MouseEvent&) { logic.buyRequest(); });
    mProgressBar.activate();
}

// Defined here, where KVNButton is complete: the header merely declares it, and unique_ptr needs
// the full type to delete it.
RenewableItemBalanceUI::~RenewableItemBalanceUI() = default;

void RenewableItemBalanceUI::setBuyButtonState(bool visible) { mBuyButton->setVisible(visible); }

void RenewableItemBalanceUI::setValues(unsigned current, unsigned total)
{
    // At 5 of 5 the time hides; at 4 of 5 it shows.
    if (mRespawnSymbol) mRespawnSymbol->setVisible(current != total);
    mProgressBar.setValues(current, total);
}

void RenewableItemBalanceUI::setTimeLeftForRenewal(unsigned seconds)
{
    if (!mRespawnTime) return;
    const std::string time = Utilities::convertSecondsToMinutesDisplay(static_cast<int>(seconds));
    mRespawnTime->setText(StringsTranslator::getString("NEXT_RENEWABLE_ITEM_IN_TXT", {{"TIME", time}}));
}

} // namespace game
