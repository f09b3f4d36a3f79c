#pragma once

#include "game/Components/HUDComp/IHUDPublic.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class HUD : public rt::Owner, public IHUDPublic {
public:
    void init() {}
    void start() override {}
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }
    std::shared_ptr<rt::DisplayObject> questsBar() const override { return mQuestsBar; }
    void show() override {}
    void hide() override {}
    bool isMouseOnTheHUD() const override { return false; }
    std::shared_ptr<rt::DisplayObject> getItemSymbol(const std::string& type) const override { return nullptr; }
    std::shared_ptr<rt::DisplayObject> inventoryButton() const override { return nullptr; }
    std::shared_ptr<rt::DisplayObject> menuButton() const override { return nullptr; }
    void playSkillPointsEffect() override {}
    void showCancelBuyButton(bool show) override {}

private:
    std::shared_ptr<rt::Sprite> mClip = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mQuestsBar = std::make_shared<rt::Sprite>();
};

} // namespace game
