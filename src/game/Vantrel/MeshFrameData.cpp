/*
 * Reads one animation frame of a mesh from its AMF object and picks the kind of frame by what the
 * object holds. create fills the fields that both kinds share, read fills and checks the skinned
 * ones, and numbers brings the file's lists to one element type. A skinned frame whose arrays
 * disagree throws, so no triangle goes on with a vertex that doesn't exist.
 */
#include "game/Vantrel/MeshFrameData.h"

#include "runtime/data/Amf3.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace game {
namespace {

// Files may have plain lists or typed ones.
template <class T>
std::vector<T> numbers(const rt::AmfValue& value)
{
    std::vector<T> result;
    const auto copy = [&](const auto& list) {
        result.reserve(list.size());
        for (const auto& number : list) result.push_back(static_cast<T>(number));
    };
    if (const auto* list = std::get_if<std::shared_ptr<std::vector<double>>>(&value.value)) {
        copy(**list);
    } else if (const auto* list = std::get_if<std::shared_ptr<std::vector<std::int32_t>>>(&value.value)) {
        copy(**list);
    } else if (const auto* list = std::get_if<std::shared_ptr<std::vector<std::uint32_t>>>(&value.value)) {
        copy(**list);
    } else {
        // An untyped list holds a full AMF value per element, so each one is converted on its own.
        for (const rt::AmfValue& number : value.list()) result.push_back(static_cast<T>(number.number()));
    }
    return result;
}

void read(SkinnedMeshFrameData& frame, const rt::AmfValue& object)
{
    frame.source = {numbers<float>(object["v"]), numbers<float>(object["uv"]), numbers<std::uint16_t>(object["i"])};
    // Positions are x, y pairs: 8 numbers make 4 vertices, so 8 texture coordinates are needed and
    // an index of 4 already throws.
    const std::size_t vertices = frame.source.vertices.size() / 2;
    if (frame.source.uv.size() != frame.source.vertices.size() ||
        std::ranges::any_of(frame.source.indices, [&](std::uint16_t index) { return index >= vertices; }))
        throw std::runtime_error("a skinned mesh's frame doesn't fit together");
}

} // namespace

std::unique_ptr<BaseMeshFrameData> BaseMeshFrameData::create(const rt::AmfValue& object)
{
    std::unique_ptr<BaseMeshFrameData> result;
    if (!object["uv"].isNull()) {
        auto frame = std::make_unique<SkinnedMeshFrameData>();
        read(*frame, object);
        result = std::move(frame);
    } else {
        auto frame = std::make_unique<BitmapMeshFrameData>();
        frame->position = {object["px"].number(), object["py"].number()};
        frame->rotation = object["r"].number();
        result = std::move(frame);
    }
    result->zOrder = static_cast<unsigned>(object["z"].number());
    result->tileIndecies = {static_cast<int>(object["tx"].number()), static_cast<int>(object["ty"].number())};
    return result;
}

} // namespace game
