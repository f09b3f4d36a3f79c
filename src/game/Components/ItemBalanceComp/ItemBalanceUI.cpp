/*
 * Writes a balance's number into an existing clip and passes taps on its buy button to the logic
 * that owns the balance.
 */
#include "game/Components/ItemBalanceComp/ItemBalanceUI.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/ItemBalanceComp/IItemBalance.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

ItemBalanceUI::ItemBalanceUI(IItemBalance& logic, std::shared_ptr<rt::MovieClip> symbol, unsigned value)
    : mClip(std::move(symbol)), mValueText(mClip->find<rt::TextField>("valueText"))
{
    setValue(value);
    // A clip without this button is fine: mBuyButton then stays null and only the number is shown.
    if (const auto button = mClip->find<rt::MovieClip>("buyButton")) {
        mBuyButton = std::make_unique<KVNButton>(button);
        // Holds the logic by reference, so the logic must outlive this button. The call comes only
        // with a tap, when the logic is fully built.
        mBuyButton->setClickHandler([&logic](rt::MouseEvent&) { logic.buyRequest(); });
        mBuyButton->setVisible(QWBackend::configuration()->appParams().platform() != "BlackBerry");
    }
}

// Stands here because KVNButton is only declared in the header.
ItemBalanceUI::~ItemBalanceUI() = default;

void ItemBalanceUI::setValue(unsigned value)
{
    mCurrentValue = value;
    Utilities::showWhole(*mValueText, std::to_string(value));
}

bool ItemBalanceUI::visible() const { return mClip->visible(); }
void ItemBalanceUI::setVisible(bool value) { mClip->setVisible(value); }

} // namespace game
