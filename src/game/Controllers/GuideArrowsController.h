#pragma once

#include "runtime/events/Owner.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

class BaseRoomObject;
class HWToolTip;

// Arrows over things in the room that the player is to tap, and over fogged ground to clear.
class GuideArrowsController : public rt::Owner {
public:
    // Looks of an arrow.
    static constexpr const char* GUIDE_ARROW_TYPE = "guide";
    static constexpr const char* TUTORIAL_ARROW_TYPE = "tutorial";
    static constexpr const char* MASTERY_ARROW_TYPE = "mastery";

    GuideArrowsController();
    ~GuideArrowsController() override;
    void init();

    // Nothing for an object that isn't here. `yOffset` lifts the arrow. `activeAnim`: from now on all arrows over
    // objects bob, or none.
    void addArrowToBaseObject(const std::string& objectId, const std::string& arrowType, double yOffset = 0,
                              bool activeAnim = false);
    // Until the player taps it: an object, or a cell that is still fogged. What has an arrow keeps it.
    void pointOut(const std::string& id);
    // The cell may belong to a room that is still to be shown.
    void addArrowToGloomArea(const std::string& cellId, const std::string& arrowType);
    void removeArrow(const std::string& id); // of an object or a cell
    void clearAll();
    bool pointsAt(const std::string& id) const { return mArrowsById.contains(id); }

private:
    struct Arrow {
        std::unique_ptr<HWToolTip> picture;
        bool followsObject = false;
        double yOffset = 0;
        bool endsWhenTapped = false;
    };

    void updateArrowPos();
    void place(const Arrow& arrow, const BaseRoomObject& object) const;
    void onRoomShown();
    void placeOnCell(const std::string& cellId, const std::string& arrowType);

    std::map<std::string, Arrow> mArrowsById;
    std::map<std::string, std::string> mWaitingCells; // their rooms aren't shown yet; with the arrows' types
    double mAnimOffsetY = 0;
    bool mActiveAnimation = false;
};

} // namespace game
