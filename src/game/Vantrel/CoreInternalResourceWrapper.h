#pragma once

#include "game/Vantrel/ResourceEntry.h"
#include "runtime/data/Bytes.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

namespace rt {
struct Image;
}

namespace game {

class ATFData;
class Stage3DResrouce;

// A mesh's atlas: where its pictures lie, and the one texture that holds them all. One made of
// nothing stands for an atlas that couldn't be had: it counts as there and shows nothing.
class CoreInternalResourceWrapper : public rt::Owner {
public:
    CoreInternalResourceWrapper();
    // Throws std::runtime_error for bytes that are no atlas. `onDamaged` is called later when there is
    // no picture in them.
    CoreInternalResourceWrapper(const rt::SharedBytes& bytes, const std::string& name, std::function<void()> onDamaged);
    ~CoreInternalResourceWrapper() override;

    bool isFailed() const { return mState == State::failed; }
    bool isEmptyAsset() const { return mState == State::empty; }
    bool complete() const { return mState != State::decoding; } // nothing is on its way any more

    // Null when there is none.
    const ResourceEntry* getResourceEntry(ResourceEntry::Type type, TileIndex tile) const;

    // The texture, made at the first call; null when there is nothing to make it of.
    const Stage3DResrouce* getStage3DResrouce();

private:
    enum class State { failed, empty, decoding, ready };

    void readTable(const rt::Bytes& bytes, const std::string& name, std::size_t& end);
    void fail();
    static int keyOf(int type, int x, int y) { return type * 65536 + x * 256 + y; }

    State mState = State::failed;
    std::function<void()> mOnDamaged;
    std::unordered_map<int, ResourceEntry> mEntries;
    std::shared_ptr<const rt::Image> mImage; // one of these two, until it is a texture
    std::unique_ptr<ATFData> mATFData;
    std::unique_ptr<Stage3DResrouce> mStage3DResrouce;
};

} // namespace game
