#pragma once

#include "game/Renderer/HWColorEffects.h"
#include "game/Vantrel/AnimationFile.h"
#include "game/Vantrel/Data/ItemEntry.h"
#include "game/Vantrel/ResourceRequester.h"
#include "runtime/events/EventDispatcher.h"

#include <deque>
#include <optional>

namespace game {

class AnimationStore;

// A figure that is put together from what it wears, and moves. It shows its former clothes until
// all of the new ones are there, and plays its former animation until the next one's frames
// have come. Animations are named without the character type, with their
// direction: "WALK_LEFT". Subclasses draw the meshes.
class AnimatedCharAbstract : public rt::EventDispatcher {
public:
    static constexpr const char* EVENT_FINISH_DOWNLOADING = "EVENT_FINISH_DOWNLOADING"; // new clothes are on
    static constexpr const char* ANIMATION_COMPLETE_EVENT = "ANIMATION_COMPLETE_EVENT"; // AnimationCompleteEvent
    static constexpr const char* EVENT_SOUND = "EVENT_SOUND";                           // SoundEvent

    // `charType`: "M" or "F".
    explicit AnimatedCharAbstract(std::string charType);
    ~AnimatedCharAbstract() override;

    // Characters that stand around move one at a time. Forgets whose turn it is.
    static void enterNewRoom() { mPlayingIdleQueue.clear(); }
    // One that can't move for now lets the others go first.
    void leaveIdleQueue();

    const std::string& getCharType() const { return mCharType; }
    void setTargetItemList(std::vector<ItemEntry> items, bool addDefaultItems = true);
    void setSkinTone(std::optional<SkinToneParams> tone);

    // False when the character has no clothes for the animation yet: then the old one goes on.
    // One that is playing already starts anew only when forced to.
    bool setActiveAnimation(const std::string& animation, bool forceReload = false);
    const std::string& activeAnimation() const { return mRequest.source; }

    void update(double seconds); // without time only clothes and frames that have come are taken up
    // Draws the character with its middle above this point of the world.
    void render(double x, double y);
    void renderWithColorEffect(double x, double y, const HWColorEffects::Color& effect);

    double scaleX = 1, scaleY = 1;

protected:
    virtual void drawBitmapMesh(const MeshData& mesh, BitmapMeshFrameData& frame) = 0;
    virtual void drawSkinnedMesh(const MeshData& mesh, SkinnedMeshFrameData& frame) = 0;
    virtual void drawMeshes();

    std::size_t currentFrame() const; // one that all meshes have
    // Its full name; empty while nothing can be seen.
    std::string_view shownAnimation() const;
    bool isMirrored() const { return mNextAnimationFile ? mShownMirrored : mMirrorAnimation; }
    const std::optional<SkinToneParams>& skinTone() const { return mSkinTone; }
    const std::optional<HWColorEffects::Color>& colorEffect() const { return mColorEffect; }
    rt::Point position() const { return mHWPosition; }
    // Grows whenever the character may look different in the same frame.
    int lookVersion() const { return mLookVersion; }

private:
    struct CharDescription {
        std::vector<ItemEntry> items;
        bool addDefaultItems;
    };

    void renewAnimationStore();
    void buildTargetMeshes();
    bool isComplete(const std::vector<MeshEntry>& meshes) const; // all atlases are there
    void adoptTargetMeshes();
    void startAnimation();
    void showNextAnimation();
    void release(const std::vector<MeshEntry>& meshes);
    std::size_t loadedFrames() const;
    bool mustWaitItsTurn();
    void leaveFirstPlace();
    void advance(double seconds);

    static std::deque<const AnimatedCharAbstract*> mPlayingIdleQueue;

    const std::string mCharType;
    std::shared_ptr<AnimationStore> mAnimationStore;
    ResourceRequester mResourceReqs;

    std::optional<CharDescription> mTargetCharDesc;        // until the configuration is there
    std::optional<std::vector<MeshEntry>> mMeshListTarget; // awaited
    std::optional<std::vector<MeshEntry>> mMeshList;       // worn; none: a silhouette
    std::optional<SkinToneParams> mSkinTone;

    // Walkers ask for their animation in every frame.
    struct Request {
        std::string name;     // as it was asked for
        std::string source;   // of a mirrored one, or itself
        std::string fullName; // of the source
        bool isMirrored = false;
    } mRequest;
    void resolve(const std::string& animation);
    std::string mActiveAnimation; // the full name
    bool mMirrorAnimation = false;
    std::shared_ptr<AnimationFile> mAnimationFile;     // shown
    std::shared_ptr<AnimationFile> mNextAnimationFile; // while its frames are on their way
    bool mShownMirrored = false;                       // what is shown meanwhile
    std::size_t mCurrentFrame = 1;
    double mNextFrameCounter = 0; // seconds gathered towards the next frame
    double mIdleHackUpdate = 0;   // milliseconds: nothing idle is played before

    std::optional<HWColorEffects::Color> mColorEffect;
    rt::Point mHWPosition;
    int mLookVersion = 0;
};

} // namespace game
