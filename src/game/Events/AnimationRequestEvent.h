#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "runtime/display/Geometry.h"
#include "runtime/events/Event.h"

#include <functional>
#include <memory>

namespace rt {
class MovieClip;
}

namespace game {

class AnimationsTypes {
public:
    static constexpr const char* INVENTORY_ITEM_ANIMATION = "INVENTORY_ITEM_ANIMATION"; // a piece flies to the bag
    static constexpr const char* REWARD_ITEM_ANIMATION = "REWARD_ITEM_ANIMATION";       // a piece drops
    static constexpr const char* REWARDS_COLLECT_ANIMATION =
        "REWARDS_COLLECT_ANIMATION"; // a piece flies to its balance
    static constexpr const char* COLLECTION_ITEM_ANIMATION = "COLLECTION_ITEM_ANIMATION";
    static constexpr const char* COLLECT_MININGS_ANIMATION = "COLLECT_MININGS_ANIMATION"; // a building's income
    static constexpr const char* LOSE_RECEIVE_ANIMATION = "LOSE_RECEIVE_ANIMATION";       // lines that float up
};

// The lines of a "LOSE_RECEIVE_ANIMATION".
struct LoseReceiveData {
    std::string successText{}, failureText{};
    std::vector<ItemCount> lose{}, receive{};
    bool isAboutRoom = false; // then open windows hide them
};

// Asks for one of the interface's short animations; each type reads some of the fields.
class AnimationRequestEvent : public rt::Event {
public:
    static constexpr const char* ON_ANIMATION_REQUEST = "ON_ANIMATION_REQUEST";
    using Clip = std::shared_ptr<rt::MovieClip>;
    using OnComplete = std::function<void(const Clip&)>;

    explicit AnimationRequestEvent(std::string animationType, Clip objectMC = nullptr, std::string objectType = "",
                                   rt::Point point = {}, LoseReceiveData extraParam = {},
                                   OnComplete onComplete = nullptr)
        : Event(ON_ANIMATION_REQUEST),
          mAnimationType(std::move(animationType)),
          mObjectMC(std::move(objectMC)),
          mObjectType(std::move(objectType)),
          mPoint(point),
          mExtraParam(std::move(extraParam)),
          mOnComplete(std::move(onComplete))
    {
    }
    // Lines that float up at that point.
    AnimationRequestEvent(rt::Point point, LoseReceiveData lines)
        : AnimationRequestEvent(AnimationsTypes::LOSE_RECEIVE_ANIMATION, nullptr, "", point, std::move(lines))
    {
    }
    const std::string& animationType() const { return mAnimationType; }
    const Clip& objectMC() const { return mObjectMC; }
    const std::string& objectType() const { return mObjectType; } // an item id
    rt::Point point() const { return mPoint; }                    // on the stage
    const LoseReceiveData& extraParam() const { return mExtraParam; }
    const OnComplete& onComplete() const { return mOnComplete; } // gets the clip

private:
    std::string mAnimationType;
    Clip mObjectMC;
    std::string mObjectType;
    rt::Point mPoint;
    LoseReceiveData mExtraParam;
    OnComplete mOnComplete;
};

} // namespace game
