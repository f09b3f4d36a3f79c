/*
 * Stands in for an ad network with a window of two clickable squares. Both choices end by closing
 * the window, and the window's own closing handler reports to the campaign. Watching first tells
 * the backend and reports the reward, so that the closing is then reported as rewarded.
 */
#include "game/Controllers/AdsController/Promotions/MockPromotion.h"

#include "game/BackendInterfaces/IPromotionManager.h"
#include "game/QWBackend.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double SIDE = 300;

} // namespace

void MockPromotion::open(const rt::Json& extraParams)
{
    AdPromotionBase::open(extraParams);
    rt::MovieClip& window = mWindow.create(std::make_shared<rt::MovieClip>());
    window.name = "MockPromotion";
    addSquare(window, "Don't Watch", 0, 0xff0000, [this] { close(); });
    addSquare(window, "Watch", SIDE, 0x00ff00, [this] { watch(); });
    // The base's close is named here on purpose. The override only closes the window, so calling
    // it would never send the report.
    mWindow.onClosed([this] { AdPromotionBase::close(); });
    mWindow.open();
}

void MockPromotion::addSquare(rt::Sprite& window, const char* text, double x, std::uint32_t color,
                              std::function<void()> onClick)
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
    // Without this the text would take clicks meant for the square under it.
    label->mouseEnabled = false;
    square->addChild(label);
    square->listen(rt::MouseEvent::CLICK, this, [onClick = std::move(onClick)](rt::Event&) { onClick(); });
    window.addChild(square);
}

void MockPromotion::watch()
{
    --mAvailable;
    QWBackend::promotion()->rewardDemoUser(mCampaignName);
    // Must come before close, since the closing report reads the flag that this sets.
    rewards();
    close();
}

void MockPromotion::close(int) { mWindow.close(); }

} // namespace game
