#include "game/Vantrel/AnimationStore.h"

#include "game/Embed/AnimationLoader.h"
#include "runtime/data/Amf3.h"

#include <stdexcept>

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

void AnimationStore::getAnimationData_Parsed(const std::string& animation, const rt::Owner* owner, Callback callback)
{
    if (const auto known = mParsed.find(animation); known != mParsed.end()) {
        const auto parsed = known->second; // the callback may release it
        return callback(*parsed);
    }
    AnimationLoader::get(
        animation, this,
        [this, animation, life = owner->life(), callback = std::move(callback)](const rt::SharedBytes& file) {
            if (!file || life.expired()) return;
            auto& parsed = mParsed[animation];
            if (!parsed) try {
                    parsed = std::make_shared<const ParsedAnimation>(parse(*file, animation));
                } catch (...) {
                    mParsed.erase(animation);
                    AnimationLoader::forget(animation);
                    throw;
                }
            const auto kept = parsed;
            callback(*kept);
        });
}

} // namespace game
