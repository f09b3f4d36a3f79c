#pragma once

#include "game/Backend/Rooms/Data/DynamicPlacementObjectDesc.h"
#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"
#include "game/utils/URLTranslator.h"

namespace game {

// An object whose art lies where its description says: by room, visual type and facing.
class DescribedObject : public DynamicPlacementObject {
public:
    using DynamicPlacementObject::DynamicPlacementObject;

protected:
    virtual std::string artFolder() const { return mDescription->roomName; }
    virtual std::string artFacing() const { return mDescription->dir; }
    // Which of the art's labelled pictures shows the object as it is now; -1: it has but one.
    virtual int visualStateIndex(const std::vector<std::string>& labels) const = 0;

    std::string getMetadataInSwfURL() const override;
    std::string getAnimationAssetURL() const override;
    std::string getBitmapAssetURL(const rt::MovieClip& clip) const override;
    std::string getBitmapCollisionURL(const rt::MovieClip& clip) const override;
    std::string getBitmapShadowURL() const override;

private:
    std::string bitmapURL(const rt::MovieClip& clip, URLTranslator::ObjectBitmap kind) const;
};

} // namespace game
