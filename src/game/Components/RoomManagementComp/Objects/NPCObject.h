#pragma once

#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"

namespace game {

class CharacterView;

// A character that stands in a room and can be talked to, step by step like any other object.
// Its look comes from the content.
class NPCObject : public InteractiveObject {
public:
    explicit NPCObject(std::string id);

    void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback) override;
    void terminate() override;
    void render() override;
    bool isLoaded() const override { return mIsCharReady; }

    // What the walker moves.
    const std::shared_ptr<PlayerDisplayData>& playerDisplay() const { return mPlayerDisplayData; }
    CharacterView& charView() const;

    double width() const override;
    double height() const override;
    bool canBeHit() const override { return visible() && alpha() != 0; }
    bool hitTestFast(double touchX, double touchY) const override;
    bool hitTestPixelPerfect(double touchX, double touchY) const override { return hitTestFast(touchX, touchY); }
    rt::Point getWalkToPosition() const override;

protected:
    void playInteractionAnimation() override;
    void DoEndInteraction() override;
    void cancelInteraction() override;
    void refreshContextualState(bool showChanges, const ContextualState* given = nullptr) override;

private:
    void dress();
    void rest();

    std::shared_ptr<PlayerDisplayData> mPlayerDisplayData;
    bool mIsCharReady = false;
};

} // namespace game
