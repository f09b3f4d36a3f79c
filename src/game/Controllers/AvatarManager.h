#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/EventDispatcher.h"

#include <map>
#include <memory>
#include <string>

namespace game {

class AvatarMovementManager;
class BackgroundClickEvent;
class CharacterSoundEvent;
class CharacterView;
class ReachedTargetEvent;
class TileMap;
struct PlayerDisplayData;

// The player's own character in the room: walks where the player taps, stands at the entrance of
// every new room, and follows its look. Raises a ReachedTargetEvent at the end of each walk,
// perhaps before walkToTarget returns.
class AvatarManager : public rt::EventDispatcher {
public:
    AvatarManager();
    ~AvatarManager() override;
    void init(); // after the room view's

    // For the view of every new local player.
    void initLocalPlayer(const std::shared_ptr<CharacterView>& localPlayer);
    const std::shared_ptr<PlayerDisplayData>& localPlayer() const { return mLocalPlayer; } // null before the first room

    void walkToTarget(rt::Point target); // a point of the room's world
    void stepAside();                    // off the tiles of what was just put down
    void playAnimation(const std::string& animation, int repeat = -1);

    // Plays another effect for a kind of sound; "NONE": silence.
    void overrideSound(const std::string& soundTypeName, const std::string& sfxName);
    void clearSoundOverride() { mSoundOverrideTable.clear(); }

private:
    void onReachTarget(ReachedTargetEvent& event);
    void onRoomBackgroundLoaded();
    void onBackgroundClick(BackgroundClickEvent& event);
    void onLookChange();
    void onCharCreated();
    void onSound(CharacterSoundEvent& event);
    void standOn(const TileMap& tiles, rt::Point tile);

    std::shared_ptr<PlayerDisplayData> mLocalPlayer;
    std::unique_ptr<AvatarMovementManager> mAvatarMovementManager;
    std::map<std::string, std::string> mSoundOverrideTable;
};

} // namespace game
