#include "game/Controllers/AdsController/Promotions/MockPromotion.h"

#include "game/BackendInterfaces/IPromotionManager.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double SIDE = 300;

} // namespace

MockPromotion::~MockPromotion() = default;

void MockPromotion::open(const rt::Json& extraParams)
{
    AdPromotionBase::open(extraParams);
    mWindow = std::make_shared<rt::Sprite>();
    mWindow->name = "MockPromotion";
    addSquare("Don't Watch", 0, 0xff0000, [this] { close(); });
    addSquare("Watch", SIDE, 0x00ff00, [this] { watch(); });
    ModalDialogsManager::addModalWindow(mWindow, true, [this] { close(); });
}

void MockPromotion::addSquare(const char* text, double x, std::uint32_t color, std::function<void()> onClick)
{
    const auto square = std::make_shared<rt::Sprite>();
    square->name = text;
    square->setX(x);
    const auto ground = std::make_shared<rt::Shape>();
    ground->drawRect({0, 0, SIDE, SIDE}, color);
    square->addChild(ground);
    const auto label = std::make_shared<rt::TextField>();
    label->setAutoSize("left");
    label->setText(text);
    label->mouseEnabled = false;
    square->addChild(label);
    square->listen(rt::MouseEvent::CLICK, this, [onClick = std::move(onClick)](rt::Event&) { onClick(); });
    mWindow->addChild(square);
}

void MockPromotion::watch()
{
    --mAvailable;
    QWBackend::promotion()->rewardDemoUser(mCampaignName);
    rewards();
    close();
}

void MockPromotion::close(int amount)
{
    AdPromotionBase::close(amount);
    if (const auto window = std::exchange(mWindow, nullptr)) ModalDialogsManager::removeModalWindow(window);
}

} // namespace game
