/*
 * Keeps a list of unfinished quest conditions and a set of ids that have an arrow, and changes
 * both as quest and room events arrive. A room load or a quest activation reads the conditions
 * again and adds the arrows still lacking. Completion, expiry and removal of an object take single
 * arrows away, and leaving the room drops everything. Arrows are added and removed by way of the
 * set, which keeps it in step with the arrows controller.
 */
#include "game/Components/QuestAssistanceComp/QuestAssistance.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"
#include "game/Backend/Quests/Data/Conditions/ExploreAreaCondition.h"
#include "game/Backend/Quests/Events/QuestConditionComplete.h"
#include "game/Backend/Quests/Events/QuestExpiredEvent.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/RoomManagementComp/Events/RoomObjectRemovedEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/Controllers/QuestController.h"
#include "game/Events/ActivateQuestEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace game {

QuestAssistance::QuestAssistance()
{
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &QuestAssistance::refresh);
    GlobalEvents::addEventListener(ActivateQuestEvent::ACTIVATE_QUEST, this, &QuestAssistance::refresh);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &QuestAssistance::clear);
    GlobalEvents::addEventListener(RoomObjectRemovedEvent::ON_ROOM_OBJECT_REMOVED, this,
                                   &QuestAssistance::onObjectRemoved);
    QWBackend::quests()->addEventListener(QuestConditionComplete::QUEST_CONDITION_COMPLETE, this,
                                          &QuestAssistance::onConditionComplete);
    QWBackend::quests()->addEventListener(QuestsEvents::QUEST_EXIPRED, this, &QuestAssistance::onQuestExpired);
}

// Arrows already shown are left standing. The set of marked ids keeps a second refresh in the same
// room from adding them twice.
void QuestAssistance::refresh()
{
    readConditions();
    for (BaseCondition* condition : mActiveConditions) {
        if (auto* onObject = dynamic_cast<BaseSpecificObjectCondition*>(condition)) {
            point(*onObject);
        } else if (const auto* explore = dynamic_cast<const ExploreAreaCondition*>(condition)) {
            // insert reports whether the cell is new, so a cell wanted by two conditions gets one
            // arrow.
            if (mMarked.insert(explore->cellId()).second)
                AppKernel::guideArrows()->addArrowToGloomArea(explore->cellId(),
                                                              GuideArrowsController::GUIDE_ARROW_TYPE);
        }
    }
}

void QuestAssistance::readConditions()
{
    // The list holds bare pointers into the quests, so it is rebuilt from the active ones and not
    // added to.
    mActiveConditions.clear();
    for (const IQuest* quest : AppKernel::quest()->getActiveQuestsInCurrentVenue())
        for (const IQuestGoal* goal : quest->getGoals()) {
            if (goal->isComplete()) continue;
            for (IQuestCondition* each : goal->getConditions()) {
                const auto* explore = dynamic_cast<const ExploreAreaCondition*>(each);
                // Two kinds pass: a cell to explore if its arrow is to be seen, and a condition on
                // a specific object. Other kinds have no place to point at and are left out.
                const bool isWanted =
                    explore ? explore->isArrowVisible() : dynamic_cast<BaseSpecificObjectCondition*>(each) != nullptr;
                if (isWanted && !each->isComplete()) mActiveConditions.push_back(dynamic_cast<BaseCondition*>(each));
            }
        }
}

void QuestAssistance::point(BaseSpecificObjectCondition& condition)
{
    const RoomDisplayManager& room = *AppKernel::room();
    // An empty id means that any object of the type will do. The choice is written into the
    // condition, so that onObjectRemoved can later tell whose object has gone. If none is found
    // the id stays empty and no arrow is shown.
    if (condition.objectId().empty())
        if (const InteractiveObject* nearest = nearestOfKind(condition.objectType()))
            condition.setObjectId(nearest->id());
    // The room's name is compared as well, so an object here that happens to bear the wanted id
    // does not get an arrow meant for another room.
    const bool isHere = !condition.objectId().empty() && room.getRoomObject(condition.objectId()) &&
                        condition.roomName() == room.currentRoomData()->roomName();
    if (isHere && !condition.hideObjectArrows()) showArrow(condition.objectId());
}

// From where people come in.
InteractiveObject* QuestAssistance::nearestOfKind(const std::string& objectType)
{
    const RoomDisplayManager& room = *AppKernel::room();
    const rt::Point start = room.currentRoomData()->avatarStartPosTile();
    InteractiveObject* nearest = nullptr;
    int best = std::numeric_limits<int>::max();
    // One type can stand for several definitions, and the nearest is sought across the objects of
    // all of them.
    for (const InteractiveObjectDesc* definition : QWBackend::rooms()->getDpeletableDefinitionArray(objectType))
        for (const auto& candidate : room.getObjectsByType(definition->id)) {
            auto* object = dynamic_cast<InteractiveObject*>(candidate.get());
            // Objects that are not interactive or have no tile cannot be measured.
            if (!object || !object->tilePoint()) continue;
            const rt::Point tile = *object->tilePoint();
            // The distance is cut to whole tiles. From the start, an object 3 across and 4 down is
            // at 5, while (1,1) gives 1.41 and so 1, the same as (1,0). Of equals the first one
            // found stays.
            const int distance = static_cast<int>(std::hypot(tile.x - start.x, tile.y - start.y));
            // What lies under the gloom is passed over, even if it is nearer. If nothing else is
            // left the result is null, which callers must check.
            if (distance >= best || room.gloom().isTileUnderGloom(tile.x, tile.y)) continue;
            best = distance;
            nearest = object;
        }
    return nearest;
}

void QuestAssistance::onConditionComplete(QuestConditionComplete& event)
{
    // Conditions are told apart by address, so the event has to carry the very object that is in
    // the list.
    stopPointing([&](const BaseCondition& condition) { return &condition == &event.condition(); });
}

void QuestAssistance::onQuestExpired(QuestExpiredEvent& event)
{
    // A quest can have several conditions in the list, and its expiry ends them all.
    stopPointing([&](const BaseCondition& condition) { return condition.goal()->quest() == &event.quest(); });
}

// Takes out the conditions for which isOver holds, each with its arrow. The arrow goes first,
// while the condition can still be asked for its id.
void QuestAssistance::stopPointing(const std::function<bool(const BaseCondition&)>& isOver)
{
    const auto wasActive = std::erase_if(mActiveConditions, [&](const BaseCondition* condition) {
        if (!isOver(*condition)) return false;
        if (const auto* onObject = dynamic_cast<const BaseSpecificObjectCondition*>(condition))
            hideArrow(onObject->objectId());
        else if (const auto* explore = dynamic_cast<const ExploreAreaCondition*>(condition))
            hideArrow(explore->cellId());
        return true;
    });
    // Clears only if this call took out the last condition. An event about a condition that was
    // not in the list changes nothing.
    if (wasActive > 0 && mActiveConditions.empty()) clear();
}

// What was used up is followed by the next of its kind.
void QuestAssistance::onObjectRemoved(RoomObjectRemovedEvent& event)
{
    const auto* removed = dynamic_cast<const InteractiveObject*>(event.object.get());
    // An object without an arrow from here was not being pointed at, so its removal needs no
    // answer.
    if (!removed || !mMarked.contains(removed->id())) return;
    for (BaseCondition* each : mActiveConditions) {
        auto* condition = dynamic_cast<BaseSpecificObjectCondition*>(each);
        if (!condition || condition->objectId() != removed->id()) continue;
        hideArrow(removed->id());
        const InteractiveObjectDesc& definition = removed->interactiveDescription();
        // Only a depletable object names a category in which to look for a successor.
        const InteractiveObject* next = definition.depletable ? nearestOfKind(definition.depletable_cat) : nullptr;
        if (!next) return;
        // The condition is bound to the new object before the arrow appears, so that its
        // completion or the next removal finds the right id.
        condition->setObjectId(next->id());
        return showArrow(next->id());
    }
}

void QuestAssistance::clear()
{
    // The three are emptied together: an id left in mMarked would keep its arrow from being added
    // in the next room.
    AppKernel::guideArrows()->clearAll();
    mMarked.clear();
    mActiveConditions.clear();
}

void QuestAssistance::showArrow(const std::string& objectId)
{
    if (mMarked.insert(objectId).second)
        AppKernel::guideArrows()->addArrowToBaseObject(objectId, GuideArrowsController::GUIDE_ARROW_TYPE);
}

void QuestAssistance::hideArrow(const std::string& id)
{
    // erase gives the number removed, so the controller is asked only about arrows that were
    // placed from here.
    if (mMarked.erase(id) > 0) AppKernel::guideArrows()->removeArrow(id);
}

} // namespace game
