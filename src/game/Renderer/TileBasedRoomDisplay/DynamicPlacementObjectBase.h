#pragma once

#include "game/Renderer/IHWRenderable.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <optional>
#include <string>

namespace game {

// Anything that stands on a room's tiles and is drawn by the renderer. As a display node it
// carries the object's place, visibility and the clips that hang on it.
class DynamicPlacementObjectBase : public rt::Sprite, public IHWRenderable {
public:
    // The room's depth order holds. Cleared whenever objects come, go or finish loading.
    static inline bool sorted = false;

    explicit DynamicPlacementObjectBase(std::string id) : mUniqueObjectId(std::move(id)) {}

    const std::string& id() const { return mUniqueObjectId; }
    void replaceId(std::string newId) { mUniqueObjectId = std::move(newId); }

    virtual bool collidable() const { return true; } // blocks the tiles that it covers
    virtual bool isLoaded() const { return true; }
    bool isCharacter() const { return mIsCharacter; }
    // Not only something that a character stands for, but the character's own view.
    virtual bool isCharacterView() const { return false; }

    // The tile of its origin; none once terminated.
    const std::optional<rt::Point>& tilePoint() const { return mTilePoint; }
    void setTilePoint(rt::Point tile) { mTilePoint = tile; }
    int numWidthTiles() const { return mWidthTiles; }
    int numLengthTiles() const { return mLengthTiles; }
    void setTileDimentions(int width, int length)
    {
        mWidthTiles = width;
        mLengthTiles = length;
    }
    double tileLevel() const { return mTileLevel; } // height above the floor, in half tiles

    // The end of the object: the depth order and the room forget it.
    virtual void terminate();
    void dispose() override { terminate(); }

protected:
    bool mIsCharacter = false;
    double mTileLevel = 0;

private:
    std::string mUniqueObjectId;
    std::optional<rt::Point> mTilePoint = rt::Point{};
    int mWidthTiles = 0, mLengthTiles = 0;
};

} // namespace game
