#pragma once

#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"
#include "game/Vantrel/Data/ItemEntry.h"

namespace game {

class AnimatedCharAbstract;
class CharacterDescription;
class SoundEvent;

// A character to be seen: in a room, or in a window. Dresses it by its look, plays its animations
// and puts the tools into its hand that they need.
class CharacterView : public DynamicPlacementObject {
public:
    static constexpr const char* LOCAL_PLAYER_ID = "@@localPlayer";
    static constexpr const char* WALK_MOVE_STYLE = "WALK";
    static constexpr const char* RUN_MOVE_STYLE = "RUN";
    static constexpr int HEIGHT = 180, WIDTH = 64; // units of the drawing
    static int charHeight();                       // pixels
    static int charWidth();
    static int headHeight();                // the top of the hair; above it there is room for a hat and raised arms
    static rt::Rect areaAt(rt::Point feet); // up to there

    explicit CharacterView(std::string id = "", double scaleParam = 0.75, bool enableAutoHandSwitch = true,
                           double timeUpdateFactor = 1);
    ~CharacterView() override;

    // Follows the game's ticks from now on.
    void activate();
    // Ends the character; another setDesc makes a new one.
    virtual void deactivate();
    void terminate() override;

    // Dresses the character. Without `restartAnimation` only its skin tone changes. `desc` is the
    // object that the character stands for in a room, if any.
    virtual void setDesc(const CharacterDescription& character, const std::string& startingAnim = "IDLE_LEFT_DOWN",
                         bool restartAnimation = true, std::shared_ptr<DynamicPlacementObjectDesc> desc = nullptr);

    // An action and a direction, as "TALK_LEFT_DOWN". After `repeat` times the character stands
    // still (0 counts as 1; negative: it never does). False when it can't be played now.
    bool setAnimation(const std::string& anim, int repeat = -1);
    const std::string& animation() const { return mCurrentAnimation; } // last asked for
    void rotateAnimation();                                            // turns a preview around

    // Standing still; setAnimation goes on.
    void freezeViewUntilNextSetAnimation();
    void unfreezeView();
    void setCharIsVisible(bool visible); // while it isn't, it stands still

    AnimatedCharAbstract* character() const { return mChar.get(); } // null before the first setDesc
    virtual std::string getCharType() const;                        // "M" or "F"
    bool isLoaded() const override { return mLoaded; }              // has had clothes on
    bool isCharacterView() const override { return true; }
    bool isLocalPlayer() const { return id() == LOCAL_PLAYER_ID; }
    double scale() const { return mScaleParameter; }
    void setScale(double scale);
    int speed() const; // pixels a second; an unknown move style walks
    std::string moveStyle = WALK_MOVE_STYLE;
    const std::shared_ptr<rt::Sprite>& statusIconContainer() const { return mStatusIconContainer; } // over the head

    // A character has been made; its clothes may still be on their way.
    void setCharReadyHandler(std::function<void()> handler) { mCharReadyHandler = std::move(handler); }
    // New clothes are on, every time.
    void setLoadCompleteHandler(std::function<void()> handler) { mLoadCompleteHandler = std::move(handler); }

    // At its own place, or where it is told to be. Hidden characters aren't drawn.
    void render() override;
    virtual void renderWithPositionAndColorEffects(double x, double y, const HWColorEffects::Color& effect);

protected:
    void onCharReady();

    // There is no art of a room object.
    std::string getMetadataInSwfURL() const override { return {}; }
    std::string getBitmapAssetURL(const rt::MovieClip&) const override { return {}; }
    std::string getBitmapCollisionURL(const rt::MovieClip&) const override { return {}; }
    std::string getAnimationAssetURL() const override { return {}; }
    bool objectUnderGloom() const override { return false; }

private:
    void makeCharacter(const std::string& charType, const std::string& startingAnim);
    void dropCharacter();
    void switchHand();
    void onFrame();
    bool canBeSeen() const;
    void freeze();
    void onFinishDownloading();
    void onSound(SoundEvent& event);
    void onAnimationComplete();

    std::shared_ptr<AnimatedCharAbstract> mChar;
    std::string mCurrentAnimation;
    std::vector<ItemEntry> mItemList; // with what the view adds
    double mScaleParameter;
    const bool mEnableAutoHandSwitch;
    const double mTimeUpdateFactor;
    bool mLoaded = false;
    bool mIsPlaying = false; // the current animation, over and over
    bool mCharIsVisible = true;
    bool mFreezed = false;
    bool mFreezeAfterFinishLoading = false;
    int mRepeatAnimationCountDown = -1;
    std::function<void()> mCharReadyHandler;
    std::function<void()> mLoadCompleteHandler;
    std::shared_ptr<rt::Sprite> mStatusIconContainer;
};

} // namespace game
