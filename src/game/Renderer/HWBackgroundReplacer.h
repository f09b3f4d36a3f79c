#pragma once

#include "game/Renderer/HWDispayObject.h"
#include "runtime/events/Owner.h"

namespace game {

// Moves a panel behind what the GPU draws: while active, a copy on a screen layer stands in for
// the clip. The copy is made as soon as the clip is on the stage.
class HWBackgroundReplacer : public rt::Owner {
public:
    explicit HWBackgroundReplacer(std::shared_ptr<rt::DisplayObject> container, int layer = 1, bool autoScale = false);
    ~HWBackgroundReplacer() override;

    void activate();
    void deactivate(); // the copy goes a little later than the clip comes, so that nothing flickers
    void dispose();

    // 0 while there is no copy.
    double x() const { return mBackgroundHW ? mBackgroundHW->x() : 0; }
    double y() const { return mBackgroundHW ? mBackgroundHW->y() : 0; }
    double width() const { return mBackgroundHW ? mBackgroundHW->width() : 0; }
    double height() const { return mBackgroundHW ? mBackgroundHW->height() : 0; }
    HWDispayObject* backroundHW() const { return mBackgroundHW.get(); }

private:
    void makeCopy();
    void replace();

    std::shared_ptr<rt::DisplayObject> mBackgroundMC;
    std::unique_ptr<HWDispayObject> mBackgroundHW;
    int mLayer;
    bool mAutoScale;
    bool mIsActive = false;
};

} // namespace game
