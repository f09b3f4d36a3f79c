/*
 * Fetches an object's art in steps, each started by the answer to the one before. loadAsset() asks
 * for the clip; metadataLoaded() then goes straight to the picture for a sheet, or through
 * loadBitmapAsset() and the collision picture for a single texture. loadPicture() skips the
 * download when another object already shares the picture, and completeLoading() ends the chain by
 * taking the geometry and firing the callback. The shadow loads beside this chain and nothing
 * waits for it. The address members tell which answers are still wanted.
 */
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Renderer/ATFData.h"
#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"
#include "game/Renderer/TileBasedRoomDisplay/RenderData.h"
#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimation.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/URLTranslator.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"
#include "runtime/loop/Log.h"

#include <stdexcept>

namespace game {
namespace {

// Art of these names has ways of its own.
constexpr const char* STILL_TREE = "cinderwing_tree"; // has an animation that isn't to be played
constexpr const char* FOX = "sleeping_fox";           // wakes up for a moment now and then

std::shared_ptr<rt::MovieClip> rectangle(int width, int height)
{
    auto clip = std::make_shared<rt::MovieClip>();
    const auto shape = std::make_shared<rt::Shape>();
    shape->drawRect({0, 0, double(width), double(height)}, 0);
    clip->addChild(shape);
    return clip;
}

} // namespace

void DynamicPlacementObject::load(Url url, Loaded loaded)
{
    // The address is copied and the member compared with it when the answer comes. If the state
    // changes from A to B while A is on its way, mAssetURL holds B and the answer for A is
    // dropped. A missing description means that the object was terminated.
    const std::string asked = this->*url;
    DownloadManager::instance()->loadFile(asked, this, [this, url, asked, loaded](const Content& content) {
        if (mDescription && this->*url == asked) (this->*loaded)(content);
    });
}

void DynamicPlacementObject::loadAsset(LoadComplete onLoadComplete)
{
    // Leaves before the new callback is stored, so for such a visual type nothing changes and
    // nothing is called.
    if (!mDescription || visualType().find(InteractiveObjectDesc::NPC_MARK) != std::string::npos) return;
    if (onLoadComplete) mLoadCompleteCallback = std::move(onLoadComplete);
    mLoadCompleteCallbackFired = false;
    mIsLoaded = false;
    mImage.reset();
    mVisibleMC.reset();
    // Empty addresses make load() drop the answers of the previous round, and keep
    // loadBitmapAsset() from taking the new picture for one already in use.
    mAssetURL.clear();
    mCollisionUrl.clear();
    mShadowUrl.clear();
    mSWFUrl = getMetadataInSwfURL();
    load(&DynamicPlacementObject::mSWFUrl, &DynamicPlacementObject::metadataLoaded);
}

void DynamicPlacementObject::metadataLoaded(const Content& content)
{
    mVisibleMC = content.clip();
    const auto main = mainSymbol();
    if (!main) {
        // A clip that arrives without the symbol is an error in the art and throws; a failed
        // download is reported and still completes the load.
        if (content) throw std::runtime_error("it has no \"mainSymbol\"");
        // Nothing to show; but the room mustn't wait for it for ever.
        Core::error()->reportError(ErrorManager::SEVERITY_ERROR, "error loading : " + mSWFUrl);
        return completeLoading();
    }
    mVisibleMC->setVisible(false);
    mMainSymbolPlace = {main->x(), main->y()};
    if (const auto image = main->find<rt::MovieClip>("image")) {
        mNumOfLabels = static_cast<int>(image->currentLabels().size());
        // The labels are still needed for the count of states, but the picture itself comes from a
        // texture.
        image->removeChildren();
    }
    mIsSpriteSheet = checkIsAnimation(mVisibleMC.get()) && mSWFUrl.find(STILL_TREE) == std::string::npos;
    if (!mIsSpriteSheet) return loadBitmapAsset();
    // A collision picture left from earlier art would win over the sheet's size in drawnSize().
    mLoadedCollision.reset();
    UnloadShadow();
    mAssetURL = getAnimationAssetURL();
    loadPicture();
}

void DynamicPlacementObject::loadBitmapAsset()
{
    if (!mainSymbol() || mIsSpriteSheet) return; // nothing to show, or its one bundle shows every state
    const std::string url = getBitmapAssetURL(*mVisibleMC);
    // The same address means that the picture is in use or on its way, so repeated calls start no
    // second load.
    if (url.empty() || url == mAssetURL) return;
    // Lets completeLoading() run again for the new state. The callback's flag isn't cleared, so a
    // change of state alone doesn't call the owner a second time.
    mIsLoaded = false;
    mAssetURL = url;
    mCollisionUrl = getBitmapCollisionURL(*mVisibleMC);
    load(&DynamicPlacementObject::mCollisionUrl, &DynamicPlacementObject::collisionLoaded);
    const auto shadow = mainSymbol()->find("shadow");
    if (!shadow) return UnloadShadow();
    const double scale = ConfigurationManager::deviceScaleFactor();
    // The clip is in authoring units: a shadow at x 12 is drawn 24 pixels to the right at scale 2.
    mShadowOffset = {shadow->x() * scale, shadow->y() * scale};
    mShadowUrl = getBitmapShadowURL();
    load(&DynamicPlacementObject::mShadowUrl, &DynamicPlacementObject::shadowLoaded);
}

// Comes before the texture, whose size on screen it tells.
void DynamicPlacementObject::collisionLoaded(const Content& content)
{
    const auto image = content.image();
    mLoadedCollision = image ? std::make_shared<const rt::BitmapData>(image) : nullptr;
    loadPicture();
}

void DynamicPlacementObject::loadPicture()
{
    // Nothing has to be fetched for a shared picture, and showPicture() can do without bytes then.
    if (!RenderObjectsRefCounter::hasObject(mAssetURL))
        return load(&DynamicPlacementObject::mAssetURL, &DynamicPlacementObject::pictureLoaded);
    showPicture(nullptr);
    completeLoading();
}

void DynamicPlacementObject::pictureLoaded(const Content& content)
{
    // Without bytes the load still completes, so that whoever waits for the object is told.
    if (const auto bytes = content.bytes()) showPicture(bytes);
    completeLoading();
}

// `bytes` are needed only when nobody else shows the same picture yet.
void DynamicPlacementObject::showPicture(const rt::SharedBytes& bytes)
{
    const std::string url = mAssetURL;
    std::shared_ptr<SharedRenderData> data;
    // Asked again here, because another object may have registered the same picture while this
    // one's download was on its way.
    if (RenderObjectsRefCounter::hasObject(url)) {
        data = RenderObjectsRefCounter::useObject(url);
    } else {
        if (mIsSpriteSheet)
            data = std::make_shared<SpriteSheetAnimationData>(bytes, url);
        else
            data = makeTexture(bytes, mLoadedCollision.get());
        RenderObjectsRefCounter::newObject(url, data);
    }
    releaseAsset(); // after taking the new one, which may be the same
    mSourceURL = url;
    if (mIsSpriteSheet) {
        const auto sheet = std::static_pointer_cast<SpriteSheetAnimationData>(data);
        mSpriteSheetAnimation = std::make_unique<SpriteSheetAnimation>(sheet);
        mSpriteSheetAnimation->setAnimation("idle");
        if (url.find(FOX) != std::string::npos) {
            // The counts are of draws of the last frame, not of rounds: "idle" gives way once its
            // last frame was drawn, "sleeping" after ten such draws, and then "idle" follows
            // again.
            mSpriteSheetAnimation->addAutoCyclingEntry("idle", 1);
            mSpriteSheetAnimation->addAutoCyclingEntry("sleeping", 10);
        }
        mSpriteSheetSize = sheet->realSize();
        // Stays empty, since a sheet's size comes from mSpriteSheetSize; it serves only to show or
        // hide the object.
        mImage = std::make_shared<rt::MovieClip>();
    } else {
        rt::log((bytes ? "first time texture " : "reuse texture ") + url);
        mObjRenderData = std::static_pointer_cast<RenderData>(data);
        mImage = rectangle(mObjRenderData->texture.originalWidth, mObjRenderData->texture.originalHeight);
    }
}

void DynamicPlacementObject::releaseAsset()
{
    mObjRenderData.reset();
    mSpriteSheetAnimation.reset();
    if (const std::string url = std::exchange(mSourceURL, ""); !url.empty())
        RenderObjectsRefCounter::releaseObject(url);
}

std::shared_ptr<RenderData> DynamicPlacementObject::makeTexture(const rt::SharedBytes& bytes,
                                                                const rt::BitmapData* collision)
{
    const ATFData container(bytes);
    const double scaleUp = ConfigurationManager::scaleUpRoomItems();
    const double scale = ConfigurationManager::deviceScaleFactor();
    // A collision picture 50 wide at scale 2 gives a quad of 100 pixels, whatever the texture's
    // size. Without one, a texture 128 wide at scaleUp 1.5 gives 192.
    return collision ? std::make_shared<RenderData>(container, collision->width() * scale, collision->height() * scale,
                                                    scaleUp)
                     : std::make_shared<RenderData>(container, container.width() * scaleUp,
                                                    container.height() * scaleUp, scaleUp);
}

std::string DynamicPlacementObject::getBitmapShadowURL() const
{
    return DownloadManager::instance()->getCDNUrl(URLTranslator::getObjectBitmapAssetURL(
        mDescription->roomName, mDescription->visualType, mDescription->dir, -1, URLTranslator::ObjectBitmap::shadow));
}

void DynamicPlacementObject::shadowLoaded(const Content& content)
{
    if (const auto bytes = content.bytes())
        mShadowRenderData = makeTexture(bytes, nullptr);
    else
        rt::log("error loading shadow:" + mShadowUrl);
}

void DynamicPlacementObject::UnloadShadow()
{
    // Clearing the address also makes load() drop a shadow that is still on its way.
    mShadowUrl.clear();
    mShadowRenderData.reset();
}

void DynamicPlacementObject::completeLoading()
{
    // Only the first call after mIsLoaded was cleared does the work.
    if (std::exchange(mIsLoaded, true)) return;
    removeChildren();
    if (const auto main = mainSymbol()) {
        mFootprint = main->find<rt::Sprite>("footprint");
        if (mFootprint) mFootprint->setVisible(false);
        addChild(mVisibleMC);
    }
    sorted = false;
    // Needs the footprint found above, and comes before the callback so that the owner sees the
    // final tiles and offset.
    internalyHandleAssetLoaded();
    fireLoadComplete();
}

} // namespace game
