#pragma once

#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// A network for tests: two squares, one to watch and one not to. It never offers anything by itself.
class MockPromotion : public AdPromotionBase {
public:
    using AdPromotionBase::AdPromotionBase;
    double availiblePromotions() const override { return mAvailable; }
    void open(const rt::Json& extraParams) override;

protected:
    void close(int amount = 0) override;

private:
    void addSquare(rt::Sprite& window, const char* text, double x, std::uint32_t color, std::function<void()> onClick);
    void watch();

    ModalDialog mWindow;
    int mAvailable = 0;
};

} // namespace game
