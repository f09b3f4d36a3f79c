#pragma once

#include "game/Renderer/HWColorEffects.h"
#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObjectBase.h"
#include "runtime/data/Bytes.h"

#include <functional>
#include <memory>

namespace rt {
class BitmapData;
class MovieClip;
struct Matrix4;
} // namespace rt

namespace game {

class Content;
class DynamicPlacementObjectDesc;
class RenderData;
class SpriteSheetAnimation;

// An object of a room that fetches its art by its description and draws it. The art's clip
// tells places, tiles and frame labels and is never seen; the pictures are textures, shared by
// all objects that show them. Subclasses say where the art is.
class DynamicPlacementObject : public DynamicPlacementObjectBase {
public:
    using LoadComplete = std::function<void(DynamicPlacementObject&)>;

    explicit DynamicPlacementObject(std::string id);
    ~DynamicPlacementObject() override;

    // Whether the art is a sheet of moving pictures.
    static bool checkIsAnimation(const rt::MovieClip* clip);

    // Starts loading, unless the object is hidden and nobody waits for it.
    virtual void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback);
    void terminate() override;

    // Loads everything anew. The callback, or the last one given, is called once more: at the
    // end, also when there is no art to be had.
    void loadAsset(LoadComplete onLoadComplete = nullptr);
    // Loads the pictures of another visual state.
    void loadBitmapAsset();
    bool isLoaded() const override { return mIsLoaded; }

    // --- placement by the player
    virtual void setPlacementEnabled(bool enabled);
    virtual void objectPlaced() { mCurrentObjectEffect = BaseColorTransform; }
    bool placementEnabled() const { return mPlacementEnabled; }

    void render() override;

    virtual void onMouse(const std::string& type) {}
    virtual bool hasTooltipsMouseCollision(rt::Point point) const { return false; }

    const DynamicPlacementObjectDesc* description() const { return mDescription.get(); }
    std::string visualType() const; // empty without a description
    const std::string& SWFUrl() const { return mSWFUrl; }
    // Which pixels can be hit (white: none), in authoring units; null when unknown.
    const rt::BitmapData* collision() const { return mLoadedCollision.get(); }
    std::shared_ptr<rt::MovieClip> mainSymbol() const;
    const std::shared_ptr<rt::Sprite>& footprint() const { return mFootprint; }
    // Stands for the picture: as large, and hiding it hides the object. Null without a picture.
    const std::shared_ptr<rt::MovieClip>& image() const { return mImage; }
    bool imageFlipped() const;
    double WorldPosX() const { return x() + mHWTranslate.x; }
    double WorldPosY() const { return y() + mHWTranslate.y; }
    double drawnY() const { return WorldPosY() - mAdditionalYOffset; } // some things hang on walls
    rt::Rect drawnArea() const;                                        // in the tile map's world
    bool IsSpriteSheetAnimation() const { return mSpriteSheetAnimation != nullptr; }
    int VisualScaleX() const { return mVisualScaleX; }
    double width() const override { return drawnSize().x; }
    double height() const override { return drawnSize().y; }
    virtual bool objectUnderGloom() const = 0;

protected:
    // Full addresses. Empty: no picture in this state.
    virtual std::string getMetadataInSwfURL() const = 0;
    virtual std::string getBitmapAssetURL(const rt::MovieClip& clip) const = 0;
    virtual std::string getBitmapCollisionURL(const rt::MovieClip& clip) const = 0;
    virtual std::string getAnimationAssetURL() const = 0;
    virtual std::string getBitmapShadowURL() const;

    // The art is in: takes the tiles covered and the drawing offset from it.
    virtual void internalyHandleAssetLoaded();
    virtual void CreateCustomCollsion() {} // once the drawing offset is known
    virtual void fireLoadComplete();

    const std::shared_ptr<rt::MovieClip>& visibleMC() const { return mVisibleMC; }
    SpriteSheetAnimation* spriteSheetAnimation() { return mSpriteSheetAnimation.get(); }

    std::shared_ptr<DynamicPlacementObjectDesc> mDescription; // null once terminated
    std::shared_ptr<const rt::BitmapData> mLoadedCollision;
    double mAdditionalYOffset = 0; // how far the drawing is raised
    int mVisualScaleX = 1;         // -1: drawn mirrored
    int mNumOfLabels = 0;          // visual states of the art
    bool mIsInQueue = false;       // of the player's interactions
    bool mIsUnderGloom = false;
    bool mIsHighlighted = false;

private:
    enum ObjectEffect { BaseColorTransform, GreenColorTransform, RedColorTransform };

    // --- loading, in this order: clip; then the sheet, or the collision picture and the texture
    using Url = std::string DynamicPlacementObject::*;
    using Loaded = void (DynamicPlacementObject::*)(const Content&);
    // Drops the answer when the address asked for is no longer wanted.
    void load(Url url, Loaded loaded);
    void metadataLoaded(const Content& content);
    void collisionLoaded(const Content& content);
    void loadPicture();
    void pictureLoaded(const Content& content);
    void showPicture(const rt::SharedBytes& bytes);
    static std::shared_ptr<RenderData> makeTexture(const rt::SharedBytes& bytes, const rt::BitmapData* collision);
    void releaseAsset();
    void shadowLoaded(const Content& content);
    void UnloadShadow();
    void completeLoading();

    rt::Point drawnSize() const;
    const HWColorEffects::Color& colorEffect() const;

    std::string mSWFUrl;
    std::string mAssetURL; // of the picture in use or on its way
    std::string mCollisionUrl;
    std::string mShadowUrl;
    LoadComplete mLoadCompleteCallback;
    bool mLoadCompleteCallbackFired = false;
    bool mIsLoaded = false;

    std::shared_ptr<rt::MovieClip> mVisibleMC;
    rt::Point mMainSymbolPlace; // as drawn, before the drawing offset
    std::shared_ptr<rt::Sprite> mFootprint;
    std::shared_ptr<rt::MovieClip> mImage;
    rt::Point mSpriteSheetSize;
    bool mIsSpriteSheet = false;

    std::string mSourceURL; // under which the texture or sheet is shared; empty: none
    std::shared_ptr<RenderData> mObjRenderData;
    std::unique_ptr<SpriteSheetAnimation> mSpriteSheetAnimation;
    std::shared_ptr<RenderData> mShadowRenderData; // its own
    rt::Point mShadowOffset;
    rt::Point mHWTranslate; // from the object's place to its picture

    bool mPlacementEnabled = false;
    ObjectEffect mCurrentObjectEffect = BaseColorTransform;
};

} // namespace game
