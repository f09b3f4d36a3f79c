/*
 * Creates GPU objects through the renderer's context and records each under its address with its
 * size, kind, hint and room. Creation adds the size to the renderer's statistics, and dispose
 * takes the same number off before it frees the object. The records share ownership, so an object
 * stays alive until it is disposed here, even if its user drops the pointer. The summary is
 * counted afresh from the live records.
 */
#include "game/Renderer/Stage3DAllocator.h"

#include "game/Renderer/HardwareRoomDisplay.h"

#include <cstdint>
#include <map>
#include <stdexcept>
#include <unordered_map>

namespace game {
namespace {

struct AllocationInfo {
    std::shared_ptr<const void> object; // so that no other object gets its address
    int type;                           // as HWStatistics counts
    std::int64_t sizeInBytes;
    std::string hint;
    // For whoever looks for a leak.
    unsigned allocationIndex;
    std::string room;
};

struct Summary {
    int objects = 0;
    std::int64_t bytes = 0;
};

struct Records {
    std::unordered_map<const void*, AllocationInfo> live;
    std::map<std::string, Summary> byHint; // hints stay, for comparison
    std::string currentRoom;
    unsigned nextIndex = 0;
};

Records& records()
{
    static auto* all = new Records; // outlives everyone who disposes at the end
    return *all;
}

rt::Context3D& context()
{
    const HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance();
    // Checked on each creation, so GPU data can't be asked for before the renderer has taken a
    // context.
    if (!renderer || !renderer->context3D()) throw std::logic_error("GPU data is made before there is a context");
    return *renderer->context3D();
}

// Enters a new object in the books and hands it back, so that the create functions can return it
// directly.
template <class T>
std::shared_ptr<T> record(std::shared_ptr<T> object, int type, std::int64_t bytes, const std::string& hint)
{
    Records& all = records();
    all.live.emplace(object.get(), AllocationInfo{object, type, bytes, hint, all.nextIndex++, all.currentRoom});
    // Adds the hint if it is new, so that the summary lists it even after its last object has
    // gone.
    all.byHint.try_emplace(hint);
    HardwareRoomDisplay::stats.add(bytes, type);
    return object;
}

// Throws before anything is changed if the address isn't on record, which is also how a second
// dispose shows itself.
template <class T>
void disposeRecorded(const std::shared_ptr<T>& object)
{
    const auto found = records().live.find(object.get());
    if (found == records().live.end())
        throw std::logic_error("double buffer dispose or disposing non allocated (from this class) buffer");
    // Done before the erase, which makes the found record invalid.
    HardwareRoomDisplay::stats.add(-found->second.sizeInBytes, found->second.type);
    const std::shared_ptr<T> kept = object; // the caller's may be the record's own
    records().live.erase(found);
    kept->dispose();
}

} // namespace

std::shared_ptr<rt::VertexBuffer> Stage3DAllocator::createVertexBuffer(int numVertices, int data32PerVertex,
                                                                       const std::string& hint)
{
    if (numVertices == 0) return nullptr;
    // Each value takes 4 bytes: 4 corners of 3 floats count as 48.
    return record(context().createVertexBuffer(numVertices, data32PerVertex), HWStatistics::TYPE_VB,
                  std::int64_t{4} * numVertices * data32PerVertex, hint);
}

std::shared_ptr<rt::IndexBuffer> Stage3DAllocator::createIndexBuffer(int numIndices, const std::string& hint)
{
    if (numIndices == 0) return nullptr;
    return record(context().createIndexBuffer(numIndices), HWStatistics::TYPE_IB, std::int64_t{4} * numIndices, hint);
}

std::shared_ptr<rt::Texture> Stage3DAllocator::createTexture(int width, int height, rt::TextureFormat format,
                                                             bool optimizedForRenderToTexture, const std::string& hint)
{
    // Counted as 4 bytes a pixel for the top level, whatever the format: 128 by 64 makes 32768.
    return record(context().createTexture(width, height, format, optimizedForRenderToTexture), HWStatistics::TYPE_TEX,
                  std::int64_t{4} * width * height, hint);
}

void Stage3DAllocator::dispose(const std::shared_ptr<rt::VertexBuffer>& buffer) { disposeRecorded(buffer); }
void Stage3DAllocator::dispose(const std::shared_ptr<rt::IndexBuffer>& buffer) { disposeRecorded(buffer); }
void Stage3DAllocator::dispose(const std::shared_ptr<rt::Texture>& texture) { disposeRecorded(texture); }

const std::string& Stage3DAllocator::currentRoom() { return records().currentRoom; }
void Stage3DAllocator::setCurrentRoom(const std::string& room) { records().currentRoom = room; }

std::string Stage3DAllocator::summaryString()
{
    auto& byHint = records().byHint;
    // Sets the counts to zero but keeps the hints, so one without live objects still gets its
    // line. Without this, a second call would add to the first one's numbers.
    for (auto& [hint, summary] : byHint) summary = {};
    for (const auto& [object, info] : records().live) {
        Summary& summary = byHint[info.hint];
        ++summary.objects;
        summary.bytes += info.sizeInBytes;
    }
    std::string text;
    for (const auto& [hint, summary] : byHint)
        text +=
            hint + " : " + std::to_string(summary.objects) + " - " + HWStatistics::megabytes(summary.bytes, 2) + "\n";
    return text;
}

} // namespace game
