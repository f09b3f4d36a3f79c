/*
 * Turns animation files into frames by joint and keeps the results by animation name. A request is
 * answered from that map if possible; otherwise the loader fetches the file, it is parsed, and the
 * request goes round again to find its result. Requests that fail wait in a list until the next
 * room is loaded. One whose owner is gone by then is dropped without a callback.
 */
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
    // Each joint's frames are wrapped once more, so they need an unwrap of their own.
    for (const auto& [joint, frames] : **members) animation[joint] = readFrames(unwrap(frames, name));
    return animation;
}

AnimationStore::AnimationStore()
{
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &AnimationStore::onRoomLoaded);
}

void AnimationStore::onRoomLoaded()
{
    // The list is taken out first, because a fetch that fails at once appends to mMissing during
    // the loop.
    for (const Request& request : std::exchange(mMissing, {})) fetch(request, 2);
}

void AnimationStore::getAnimationData_Parsed(const std::string& animation, const rt::Owner* owner, Callback callback)
{
    fetch({animation, owner->life(), std::move(callback)}, 2);
}

void AnimationStore::fetch(const Request& request, int attempts)
{
    if (request.life.expired()) return;
    if (const auto known = mParsed.find(request.animation); known != mParsed.end()) {
        const Parsed parsed = known->second; // the callback may release it
        return request.callback(*parsed);
    }
    AnimationLoader::get(request.animation, this, [this, request, attempts](const rt::SharedBytes& file) {
        const bool isRead = file && read(request.animation, *file);
        // After a good read this finds the animation in mParsed. A damaged file takes the attempts
        // from 2 to 1; if the next one is damaged too, or no file comes, the request is put aside.
        if (isRead || (file && attempts > 1))
            fetch(request, attempts - 1);
        else
            mMissing.push_back(request);
    });
}

AnimationStore::Parsed AnimationStore::read(const std::string& animation, const rt::Bytes& file)
{
    Parsed& parsed = mParsed[animation];
    if (!parsed) try {
            parsed = std::make_shared<const ParsedAnimation>(parse(file, animation));
        } catch (const std::exception& error) {
            rt::log(error.what());
            // fetch takes any entry in mParsed as ready and would follow the null pointer left
            // here.
            mParsed.erase(animation);
            AnimationLoader::forget(animation, file);
            return nullptr;
        }
    return parsed;
}

} // namespace game
