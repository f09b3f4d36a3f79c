#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/EventDispatcher.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace game {

struct PlayerDisplayData;

// Walks characters over the room's floor, by the shortest way and in straight lines where
// nothing stands between. Raises a ReachedTargetEvent at the end of every walk, also of one
// that there was no way for; that may be before gotoTarget returns.
class AvatarMovementManager : public rt::EventDispatcher {
public:
    AvatarMovementManager();

    // To the character's `target`. A walk under way goes on until the new way is known.
    void gotoTarget(const std::shared_ptr<PlayerDisplayData>& player);
    void clearAll(); // everyone stops where they stand
    void terminate();

    // Called with the character's id when there is no way.
    void setOnPathNotFoundCB(std::function<void(const std::string&)> callback)
    {
        mOnPathNotFoundCB = std::move(callback);
    }

    // The nearest tile around this one that can be walked on; itself when there is none.
    static rt::Point findClosestStartPoint(rt::Point start);
    // The ending of the walk animation towards this direction.
    static const char* headingSuffix(rt::Point direction);

private:
    using Player = std::shared_ptr<PlayerDisplayData>;

    void onEnterFrame();
    void step(PlayerDisplayData& player) const;
    void reachTarget(const Player& player);

    std::map<std::string, Player> mMovingCharacters; // by id
    std::function<void(const std::string&)> mOnPathNotFoundCB;
};

} // namespace game
