#include "game/Vantrel/AnimationStore.h"

#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Embed/AnimationLoader.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/data/Amf3.h"
#include "runtime/loop/Log.h"

#include <stdexcept>
#include <utility>

namespace game {
namespace {

// Each layer of the file is a value that holds the next one's bytes.
rt::AmfValue unwrap(const rt::AmfValue& value, const std::string& name)
{
    const rt::SharedBytes bytes = value.bytes();
    if (!bytes) throw std::runtime_error(name + " is no animation");
    return rt::Amf3Reader(*bytes, name).read();
}

std::shared_ptr<const MeshFrames> readFrames(const rt::AmfValue& list)
{
    auto frames = std::make_shared<MeshFrames>();
    for (const rt::AmfValue& frame : list.list()) frames->push_back(BaseMeshFrameData::create(frame));
    return frames;
}

} // namespace

ParsedAnimation AnimationStore::parse(const rt::Bytes& file, const std::string& name)
{
    const rt::AmfValue joints = unwrap(rt::Amf3Reader(file, name).read(), name);
    const auto* members = std::get_if<std::shared_ptr<rt::AmfObject>>(&joints.value);
    if (!members) throw std::runtime_error(name + " has no joints");
    ParsedAnimation animation;
    for (const auto& [joint, frames] : **members) animation[joint] = readFrames(unwrap(frames, name));
    return animation;
}

AnimationStore::AnimationStore()
{
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &AnimationStore::onRoomLoaded);
}

void AnimationStore::onRoomLoaded()
{
    for (const auto& [animation, callback] : std::exchange(mMissing, {})) fetch(animation, 2, callback);
}

void AnimationStore::getAnimationData_Parsed(const std::string& animation, const rt::Owner* owner, Callback callback)
{
    fetch(animation, 2, [life = owner->life(), callback = std::move(callback)](const ParsedAnimation& parsed) {
        if (!life.expired()) callback(parsed);
    });
}

void AnimationStore::fetch(const std::string& animation, int attempts, Callback callback)
{
    if (const auto known = mParsed.find(animation); known != mParsed.end()) {
        const Parsed parsed = known->second; // the callback may release it
        return callback(*parsed);
    }
    AnimationLoader::get(animation, this,
                         [this, animation, attempts, callback = std::move(callback)](const rt::SharedBytes& file) {
                             const Parsed parsed = file ? read(animation, *file) : nullptr;
                             if (parsed)
                                 callback(*parsed);
                             else if (file && attempts > 1)
                                 fetch(animation, attempts - 1, callback);
                             else
                                 mMissing.emplace_back(animation, callback);
                         });
}

AnimationStore::Parsed AnimationStore::read(const std::string& animation, const rt::Bytes& file)
{
    Parsed& parsed = mParsed[animation];
    if (!parsed) try {
            parsed = std::make_shared<const ParsedAnimation>(parse(file, animation));
        } catch (const std::exception& error) {
            rt::log(error.what());
            mParsed.erase(animation);
            AnimationLoader::forget(animation, file);
            return nullptr;
        }
    return parsed;
}

} // namespace game
