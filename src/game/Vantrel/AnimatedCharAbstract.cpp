/*
 * Dresses a character, picks its animation and moves it on frame by frame. Clothes go from a
 * description to an awaited mesh list to the worn one, and an animation from mNextAnimationFile to
 * mAnimationFile; update takes these steps as soon as their data is there and only then lets time
 * pass. All characters share one queue, which decides whose idle animation may run.
 */
#include "game/Vantrel/AnimatedCharAbstract.h"

#include "game/Vantrel/AnimationCompleteEvent.h"
#include "game/Vantrel/AnimationStore.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/Vantrel/Data/NameUtils.h"
#include "game/Vantrel/ResourceManager.h"
#include "runtime/Runtime.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {
namespace {

constexpr double TIME_ON_FRAME = 1.0 / 30;
constexpr std::size_t FRAMES_WHILE_EMPTY = 10000;

// Idle characters fidget now and then, never all at once.
constexpr double SHORTEST_REST_MS = 1200, LONGEST_REST_MS = 8200;
constexpr double CHANCE_TO_QUEUE = 0.1; // in each tick
constexpr int PLACES_IN_QUEUE = 2;      // for one character

bool isIdle(const std::string& animation) { return animation.find("IDLE") != std::string::npos; }

// The atlases that a mesh needs.
template <class F>
void forEachAtlas(const std::vector<MeshEntry>& meshes, F&& call)
{
    for (const MeshEntry& mesh : meshes) {
        if (!mesh.meshName.empty()) call(mesh.meshName);
        if (!mesh.compositeItem.empty()) call(mesh.compositeItem);
    }
}

} // namespace

// Holds bare pointers, so a character has to be taken out before it dies; one left at the front
// would also block all others.
std::deque<const AnimatedCharAbstract*> AnimatedCharAbstract::mPlayingIdleQueue;

AnimatedCharAbstract::AnimatedCharAbstract(std::string charType)
    : mCharType(std::move(charType)), mAnimationStore(std::make_shared<AnimationStore>())
{
}

AnimatedCharAbstract::~AnimatedCharAbstract() { leaveIdleQueue(); }

void AnimatedCharAbstract::leaveIdleQueue() { std::erase(mPlayingIdleQueue, this); }

// --- clothes

void AnimatedCharAbstract::setTargetItemList(std::vector<ItemEntry> items, bool addDefaultItems)
{
    // Only kept here: update turns it into meshes once the configuration is ready, and a second
    // call before that replaces the first.
    mTargetCharDesc = {std::move(items), addDefaultItems};
    renewAnimationStore();
}

void AnimatedCharAbstract::setSkinTone(std::optional<SkinToneParams> tone)
{
    mSkinTone = tone;
    ++mLookVersion;
}

void AnimatedCharAbstract::renewAnimationStore()
{
    mAnimationStore->releaseAllAnimations();
    mAnimationStore = std::make_shared<AnimationStore>();
    mCurrentFrame = 1;
}

void AnimatedCharAbstract::buildTargetMeshes()
{
    const Configuration& configuration = Configuration::getInstance();
    if (mTargetCharDesc->addDefaultItems) configuration.addDefaultItemsIfMissing(mTargetCharDesc->items, mCharType);
    std::vector<MeshEntry> meshes = configuration.itemListToMeshList(mTargetCharDesc->items, mCharType);
    mTargetCharDesc.reset();
    // The new atlases are requested before those of an unworn target are given back, so one that
    // both need has no gap without a request.
    forEachAtlas(meshes, [this](const std::string& name) { mResourceReqs.requestResource(name); });
    if (mMeshListTarget) release(*mMeshListTarget);
    mMeshListTarget = std::move(meshes);
}

void AnimatedCharAbstract::release(const std::vector<MeshEntry>& meshes)
{
    forEachAtlas(meshes, [this](const std::string& name) { mResourceReqs.releaseResource(name); });
}

bool AnimatedCharAbstract::isComplete(const std::vector<MeshEntry>& meshes) const
{
    bool complete = Configuration::getInstance().isReady();
    forEachAtlas(meshes, [&](const std::string& name) {
        complete = complete && ResourceManager::getManager()->isResourceAvailable(name);
    });
    return complete;
}

void AnimatedCharAbstract::adoptTargetMeshes()
{
    if (mMeshList) release(*mMeshList);
    // The exchange empties the target; a plain move would leave the optional engaged, and update
    // would adopt it again.
    mMeshList = std::exchange(mMeshListTarget, std::nullopt);
    renewAnimationStore();
    startAnimation();
    dispatchEvent(rt::Event(EVENT_FINISH_DOWNLOADING));
}

// --- animations

bool AnimatedCharAbstract::setActiveAnimation(const std::string& animation, bool forceReload)
{
    leaveFirstPlace();
    if (animation != mRequest.name) resolve(animation);
    // Read before the flag below changes, because what is still on show keeps its direction while
    // the new frames are awaited.
    const bool shownMirrored = isMirrored();
    if (mRequest.isMirrored != std::exchange(mMirrorAnimation, mRequest.isMirrored)) ++mLookVersion;
    const std::string& fullName = mRequest.fullName;
    // Two directions can share one source: then only the mirror flag has changed, and the
    // animation goes on from its present frame.
    if (fullName == mActiveAnimation && !forceReload) return true;
    if (!mMeshList) {
        mActiveAnimation = fullName;
        return true;
    }
    if (!isComplete(*mMeshList)) return false;
    mActiveAnimation = fullName;
    mShownMirrored = shownMirrored;
    startAnimation();
    if (isIdle(fullName)) mMirrorAnimation = rt::runtime().randomNumber() > 0.5;
    return true;
}

void AnimatedCharAbstract::resolve(const std::string& animation)
{
    const Configuration& configuration = Configuration::getInstance();
    mRequest.source = configuration.getMirrorAnimationSource(animation);
    mRequest.fullName = NameUtils::generateAnimationName(mCharType, mRequest.source);
    mRequest.isMirrored = configuration.isMirrorAnimation(animation);
    mRequest.name = configuration.isReady() ? animation : ""; // else it may still turn out to be a mirrored one
}

// Needs a worn mesh list. The new file is filled beside the shown one, which stays until
// showNextAnimation finds that no frames are awaited.
void AnimatedCharAbstract::startAnimation()
{
    mNextAnimationFile = std::make_shared<AnimationFile>(mActiveAnimation, mAnimationStore);
    for (const MeshEntry& mesh : *mMeshList)
        if (!mNextAnimationFile->getMeshByName(mesh.meshName) &&
            ResourceManager::getManager()->getResource(mesh.meshName))
            mNextAnimationFile->addMesh(mesh);
    mNextAnimationFile->runRulesEngine();
    showNextAnimation();
}

void AnimatedCharAbstract::showNextAnimation()
{
    if (!mNextAnimationFile || mNextAnimationFile->isWaiting()) return;
    mAnimationFile = std::exchange(mNextAnimationFile, nullptr);
    mCurrentFrame = 1;
    mNextFrameCounter = 0;
    ++mLookVersion;
    if (!isIdle(mActiveAnimation)) return;
    // Between 1200 and 8200 ms; a random number of 0.5 gives 1200 + 0.5 * 7000 = 4700.
    const double rest = SHORTEST_REST_MS + rt::runtime().randomNumber() * (LONGEST_REST_MS - SHORTEST_REST_MS);
    mIdleHackUpdate = rt::runtime().clock->now() + rest;
}

// --- time

void AnimatedCharAbstract::update(double seconds)
{
    if (mTargetCharDesc) {
        if (!Configuration::getInstance().isReady()) return;
        buildTargetMeshes();
    }
    if (mMeshListTarget && isComplete(*mMeshListTarget)) adoptTargetMeshes();
    showNextAnimation();
    // The turn is asked for last, since asking may put the character in the queue; a call without
    // time must not do that.
    if (mAnimationFile && seconds > 0 && !mustWaitItsTurn()) advance(seconds);
}

bool AnimatedCharAbstract::mustWaitItsTurn()
{
    const bool isLargePreview = scaleX > 1;
    // On frame 1 no turn is needed, so an idle animation moves off it and then waits on the frame
    // it has reached.
    if (isLargePreview || !isIdle(mActiveAnimation) || mCurrentFrame == 1) return false;
    if (std::ranges::count(mPlayingIdleQueue, this) < PLACES_IN_QUEUE && rt::runtime().randomNumber() < CHANCE_TO_QUEUE)
        mPlayingIdleQueue.push_back(this);
    return mPlayingIdleQueue.empty() || mPlayingIdleQueue.front() != this ||
           rt::runtime().clock->now() < mIdleHackUpdate;
}

// Gives up one turn only; a second place further back stays, unlike in leaveIdleQueue.
void AnimatedCharAbstract::leaveFirstPlace()
{
    if (!mPlayingIdleQueue.empty() && mPlayingIdleQueue.front() == this) mPlayingIdleQueue.pop_front();
}

std::size_t AnimatedCharAbstract::loadedFrames() const
{
    // The shortest mesh decides: with 12 and 9 frames the result is 9, so every mesh has the frame
    // that is asked for.
    std::size_t frames = FRAMES_WHILE_EMPTY;
    for (std::size_t i = 0; mAnimationFile && i < mAnimationFile->totalMeshes(); ++i)
        frames = std::min(frames, mAnimationFile->getMesh(i).totalFrames());
    return frames;
}

// Frame 0 is the pose that an animation is entered from; it is never shown while playing.
void AnimatedCharAbstract::advance(double seconds)
{
    mNextFrameCounter += seconds;
    if (mNextFrameCounter <= TIME_ON_FRAME) return;
    // 0.12 seconds are 3.6 frames: the counter moves by 3 and 0.02 seconds stay for the next tick.
    // Rounding could make the rest slightly negative, hence the max.
    const double frames = std::floor(mNextFrameCounter / TIME_ON_FRAME);
    mNextFrameCounter = std::max(0.0, mNextFrameCounter - frames * TIME_ON_FRAME);
    mCurrentFrame += static_cast<std::size_t>(frames);

    // A listener may dress the character or give it another animation.
    while (mCurrentFrame >= loadedFrames()) {
        // Held so that the file outlives a listener that replaces it, and can still be compared
        // below.
        const std::shared_ptr<const AnimationFile> played = mAnimationFile;
        AnimationCompleteEvent event(ANIMATION_COMPLETE_EVENT, played->getAnimationName());
        if (!mNextAnimationFile) dispatchEvent(event); // nobody asks for the former one any more
        if (played != mAnimationFile) return;
        const std::size_t last = std::max<std::size_t>(loadedFrames(), 1) - 1;
        leaveFirstPlace();
        // With one frame or none, last is 0 and subtracting it would never end the loop.
        if (last == 0 || event.shouldSetLastFrameAsActive()) {
            mCurrentFrame = last;
            return;
        }
        // Of 10 frames the last is 9, so frame 10 becomes 1 and skips 0; 23 goes to 14 and then,
        // in a second round, to 5. A listener may have set the frame back to 1 by changing the
        // clothes, and 1 - 9 would wrap.
        if (mCurrentFrame > last) mCurrentFrame -= last;
    }
}

// --- drawing

void AnimatedCharAbstract::render(double x, double y)
{
    mHWPosition = {x, y};
    drawMeshes();
}

void AnimatedCharAbstract::renderWithColorEffect(double x, double y, const HWColorEffects::Color& effect)
{
    mColorEffect = effect;
    render(x, y);
}

std::string_view AnimatedCharAbstract::shownAnimation() const
{
    return mAnimationFile ? std::string_view(mAnimationFile->getAnimationName()) : "";
}

std::size_t AnimatedCharAbstract::currentFrame() const
{
    return std::min(mCurrentFrame, std::max<std::size_t>(loadedFrames(), 1) - 1);
}

void AnimatedCharAbstract::drawMeshes()
{
    showNextAnimation(); // also for those who stand still
    if (!mAnimationFile || loadedFrames() == 0) return;
    const std::size_t frame = currentFrame();
    // Has to come before the loop, since sorting changes which mesh an index means; meshes drawn
    // later lie over earlier ones.
    mAnimationFile->sortVectorByZ(frame);
    for (std::size_t i = 0; i < mAnimationFile->totalMeshes(); ++i) {
        const MeshData& mesh = mAnimationFile->getMesh(i);
        BaseMeshFrameData& data = mesh.getFrame(frame);
        if (auto* bitmap = dynamic_cast<BitmapMeshFrameData*>(&data); bitmap && mesh.type() == MeshType::bitmapMesh)
            drawBitmapMesh(mesh, *bitmap);
        else if (auto* skinned = dynamic_cast<SkinnedMeshFrameData*>(&data);
                 skinned && mesh.type() == MeshType::skinnedMesh)
            drawSkinnedMesh(mesh, *skinned);
    }
}

} // namespace game
