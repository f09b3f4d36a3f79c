#pragma once

#include "game/Components/RoomManagementComp/Camera/RoomOverlay.h"
#include "runtime/events/Owner.h"
#include "runtime/loop/Loop.h"

#include <string>

namespace rt {
class MovieClip;
}

namespace game {

class PrivateRoomObject;
class Rewards;

// The panel of a building: what it is, what it makes, and what the player can do with it.
class PrivateRoomObjectTooltip : public rt::Owner {
public:
    static constexpr const char* MINING_MODE = "progress";
    static constexpr const char* DECORATION_MODE = "decoration";
    static constexpr const char* FINISH_MODE = "finish";
    static constexpr const char* CRAFTING_MODE = "crafting";
    static constexpr const char* START_MUSIC_MODE = "noPlayState";
    static constexpr const char* STOP_MUSIC_MODE = "playState";

    explicit PrivateRoomObjectTooltip(const PrivateRoomObject& building); // lives as long
    ~PrivateRoomObjectTooltip() override;

    void setMode(const std::string& mode);
    const std::string& mode() const { return mMode; }

    using Action = std::function<void()>;
    Action onMoveClicked, onSellClicked, onFinishClicked, onCraftClicked, onPlayClicked, onStopClicked, onBuyOniTunes;

    // On the layer of tooltips while the panel is shown; itself unseen.
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

private:
    void onAddedToStage();
    void onRemovedFromStage();
    void redraw();
    void showOperation();
    void showReward();
    void showStore() const; // that sells the song
    void addButton(const char* name, const Action& action);

    const PrivateRoomObject& mBuilding;
    std::shared_ptr<rt::MovieClip> mClip;
    std::string mMode = DECORATION_MODE;
    std::unique_ptr<Rewards> mReward; // of the work under way
    std::string mRewardId;
    RoomOverlay mOverlay;
    rt::Timer mRedrawTimer;
};

} // namespace game
