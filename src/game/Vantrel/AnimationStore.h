#pragma once

#include "game/Vantrel/MeshFrameData.h"
#include "runtime/data/Bytes.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

// An animation: the frames of each joint.
using ParsedAnimation = std::map<std::string, std::shared_ptr<const MeshFrames>>;

// The animations of one character with one set of clothes. Frames that were drawn once keep
// what was made for the GPU, so an animation that comes again costs nothing.
class AnimationStore : public rt::Owner {
public:
    using Callback = std::function<void(const ParsedAnimation&)>;
    AnimationStore();

    // By its full name. Calls back at once when the file is in memory. A damaged file is fetched once
    // more at once; what can't be had is tried again in every new room.
    void getAnimationData_Parsed(const std::string& animation, const rt::Owner* owner, Callback callback);
    void releaseAllAnimations() { mParsed.clear(); }

    // Throws std::runtime_error for bytes that are no animation.
    static ParsedAnimation parse(const rt::Bytes& file, const std::string& name);

private:
    using Parsed = std::shared_ptr<const ParsedAnimation>;
    Parsed read(const std::string& animation, const rt::Bytes& file); // null for a damaged one
    struct Request {
        std::string animation;
        std::weak_ptr<const void> life; // of whoever waits for it
        Callback callback;
    };
    void fetch(const Request& request, int attempts);
    void onRoomLoaded();

    std::map<std::string, std::shared_ptr<const ParsedAnimation>> mParsed;
    std::vector<Request> mMissing;
};

} // namespace game
