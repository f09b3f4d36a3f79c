#pragma once

#include "game/Backend/Rooms/Data/JoinRoomRequest.h"
#include "game/Components/RoomManagementComp/Entering/RoomArt.h"
#include "runtime/loop/Loop.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace game {

class RoomData;
class RoomScene;

// The player's way into one room: fetches its art, builds it and watches over what must be there
// before the player may act. Another entry takes its place; whatever is still on its way to this
// one is dropped with it.
class RoomEntry : public rt::Owner {
public:
    struct Handlers {
        std::function<void(std::unique_ptr<RoomScene>)> onBuilt;
        std::function<void(const std::string& problem)> onFailed; // in place of onBuilt
    };
    RoomEntry(JoinRoomRequest request, RoomData& room, Handlers handlers);
    ~RoomEntry() override;

    const JoinRoomRequest& request() const { return mRequest; }
    RoomData& room() const { return mRoom; }
    bool isBuilt() const { return mIsBuilt; }

    // Looks until all of these are there, but not for ever: `onLoaded` gets what is still missing.
    // Only the first call counts; false for the others.
    using IsLoaded = std::function<bool(const std::string& id)>;
    using Loaded = std::function<void(const std::vector<std::string>& missing)>;
    bool await(std::vector<std::string> ids, IsLoaded isLoaded, Loaded onLoaded);

private:
    void build();
    void check();

    const JoinRoomRequest mRequest;
    RoomData& mRoom;
    const Handlers mHandlers;
    bool mIsBuilt = false;

    std::vector<std::string> mAwaited;
    IsLoaded mIsLoaded;
    Loaded mOnLoaded;
    rt::Timer mCheck;
    int mChecks = 0;
    RoomArt mArt;
};

} // namespace game
