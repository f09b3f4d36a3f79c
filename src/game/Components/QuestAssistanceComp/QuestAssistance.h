#pragma once

#include "runtime/events/Owner.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

namespace game {

class BaseCondition;
class BaseSpecificObjectCondition;
class InteractiveObject;
class QuestConditionComplete;
class QuestExpiredEvent;
class RoomObjectRemovedEvent;

// Points at what the quests of this room want: an arrow on each object, and on fogged ground to
// clear. Where a quest wants any object of a kind, it is bound to the nearest one.
class QuestAssistance : public rt::Owner {
public:
    QuestAssistance();

private:
    void refresh();
    void readConditions();
    void point(BaseSpecificObjectCondition& condition);
    void onConditionComplete(QuestConditionComplete& event);
    void onQuestExpired(QuestExpiredEvent& event);
    void stopPointing(const std::function<bool(const BaseCondition&)>& isOver);
    void onObjectRemoved(RoomObjectRemovedEvent& event);
    void clear();

    static InteractiveObject* nearestOfKind(const std::string& objectType);
    void showArrow(const std::string& objectId);
    void hideArrow(const std::string& id);

    std::vector<BaseCondition*> mActiveConditions; // what the room's quests still want
    std::set<std::string> mMarked;                 // objects and cells with an arrow
};

} // namespace game
