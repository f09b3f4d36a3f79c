#pragma once

#include <memory>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

class IItemBalance;
class KVNButton;

// The number and the buy button, if there is one, of a currency's balance.
class ItemBalanceUI {
public:
    ItemBalanceUI(IItemBalance& logic, std::shared_ptr<rt::MovieClip> symbol, unsigned value);
    ~ItemBalanceUI();

    unsigned value() const { return mCurrentValue; }
    void setValue(unsigned value);
    bool visible() const;
    void setVisible(bool value);

private:
    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::TextField> mValueText;
    std::unique_ptr<KVNButton> mBuyButton;
    unsigned mCurrentValue = 0;
};

} // namespace game
