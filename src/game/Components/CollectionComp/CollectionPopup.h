#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/display/MovieClip.h"
#include "runtime/loop/Loop.h"

#include <string>

namespace game {

class CollectionData;
class CollectionPopupUI;

// Pops up over the HUD when a piece of a collection has been picked up, counts it in, and goes
// by itself.
class CollectionPopup : public rt::Owner {
public:
    explicit CollectionPopup(std::shared_ptr<rt::MovieClip> clip); // the HUD's
    ~CollectionPopup() override;

    void activate(const CollectionData& collection, int pickedPiece);
    void deactivate();
    rt::Rect getItemWorldPosition(int piece) const; // on the stage

private:
    void fillSlots(const CollectionData& collection, int pickedPiece);

    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<CollectionPopupUI> mView;
    std::string mLastCollection;
    bool mActive = false;
    rt::Timer mTimer;
};

} // namespace game
