// How quests change an object of the room while they last.
#include "game/Application/AppKernel.h"
#include "game/Backend/Quests/Data/ContextualState.h"
#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/Backend/Quests/Events/QuestConditionComplete.h"
#include "game/Backend/Quests/Events/QuestExpiredEvent.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/ActivateQuestEvent.h"
#include "game/Helpers/InteractiveObjectsQuestMapperHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {
namespace {

constexpr double TIME_TO_FADE = 1.5; // seconds

} // namespace

// Called from init() once the description is set, because onQuest() reads the room's name from it.
// Starting and completing are heard globally, conditions and expiry from the quests manager; the
// four handlers end in onQuest().
void InteractiveObject::listenToQuests()
{
    using Self = InteractiveObject;
    GlobalEvents::addEventListener(ActivateQuestEvent::ACTIVATE_QUEST, this, &Self::onActivateQuest);
    GlobalEvents::addEventListener(QuestCompleteEvent::QUEST_QUEST_COMPLETE, this, &Self::onQuestComplete);
    QWBackend::quests()->addEventListener(QuestConditionComplete::QUEST_CONDITION_COMPLETE, this,
                                          &Self::onQuestCondition);
    QWBackend::quests()->addEventListener(QuestsEvents::QUEST_EXIPRED, this, &Self::onQuestExpired);
}

void InteractiveObject::onActivateQuest(ActivateQuestEvent& event) { onQuest(event.quest()); }
void InteractiveObject::onQuestComplete(QuestCompleteEvent& event) { onQuest(&event.quest()); }
void InteractiveObject::onQuestCondition(QuestConditionComplete& event) { onQuest(&event.quest()); }

void InteractiveObject::onQuestExpired(QuestExpiredEvent& event) { onQuest(&event.quest()); }

// The quest is only compared by address with those mapped to this object, never read. One that
// concerns other objects leaves this one alone.
void InteractiveObject::onQuest(const IQuest* quest)
{
    const auto& quests =
        InteractiveObjectsQuestMapperHelper::getQuestsForObject(mInteractiveDescription->roomName, id());
    if (std::ranges::find(quests, quest) != quests.end()) refreshContextualState(true);
}

void InteractiveObject::alterContextManually(std::unique_ptr<const ContextualState> state)
{
    // mCurrentContextualState is a bare pointer into the former state, so that state must live
    // until applyContext() has moved on to the next. It is freed when this method returns.
    const auto former = std::exchange(mManualState, std::move(state)); // still in force
    // A null state counts as none given, and the object falls back to what its quests say.
    refreshContextualState(true, mManualState.get());
}

// That of the quest listed last.
const ContextualState* InteractiveObject::stateInForce() const
{
    const std::string& room = mInteractiveDescription->roomName;
    const auto& quests = InteractiveObjectsQuestMapperHelper::getQuestsForObject(room, id());
    const ContextualState* state = nullptr;
    for (auto quest = quests.rbegin(); quest != quests.rend(); ++quest)
        state = ContextualState::inForce(state, (*quest)->getActiveContextualState(room, id()));
    return state;
}

// The result is the key for mKeptSteps and also goes to the server with a step, so both sides
// count progress separately for each quest state.
std::string InteractiveObject::stateId() const
{
    return mCurrentContextualState ? mCurrentContextualState->stateModifierIdString : "";
}

void InteractiveObject::applyContext(const ContextualState* state)
{
    // Compared by address. Quest events often leave the state as it was, and without this return
    // each of them would throw away the steps asked for and the approval.
    if (state == mCurrentContextualState) return;
    mCurrentContextualState = state;
    // The description is changed in place, and before resetSteps(), which reads the number of
    // steps from it.
    if (state)
        mInteractiveDescription->setContextualState(state->stateModifier);
    else
        mInteractiveDescription->resetToDefaultInteractionState();
    // What a quest has had repaired doesn't break when the quest ends.
    mSteps.setLooksFinished(state ? state->isFinished() : mSteps.looksFinished());
    // Relies on mCurrentContextualState being the new one already, since stateId() picks the kept
    // progress by it.
    resetSteps();
    showProgress();
    if (!state) return;
    changeActiveObject();
    cleanUpOverlayDisplay();
}

void InteractiveObject::refreshContextualState(bool showChanges, const ContextualState* given)
{
    // A reference to the description that applyContext() changes. The old type and visibility are
    // therefore copied first; read afterwards, they would equal the new ones and no change would
    // show.
    const InteractiveObjectDesc& desc = *mInteractiveDescription;
    const std::string oldType = desc.visualType;
    const bool wasVisible = desc.alwaysVisible;
    applyContext(given ? given : stateInForce());
    if (!showChanges) return;

    if (wasVisible != desc.alwaysVisible) {
        // Starts from the present alpha, not from 0 or 1, so a quest that turns up in the middle
        // of a fade causes no jump. Going from 0.4 to 0, the picture is at 0.4 - 0.4 * 0.5 = 0.2
        // halfway.
        const double from = imageAlpha(), to = desc.alwaysVisible ? 1 : 0;
        mFade.start(TIME_TO_FADE, Tween::LINEAR, [this, from, to](double part) {
            setImageAlpha(from + (to - from) * part);
            // The object's own alpha follows the picture's, because onClick() goes by it and
            // refuses taps at 0.
            setAlpha(imageAlpha());
        });
        // collidable() already answers for the new state here, as it reads alwaysVisible from the
        // changed description.
        AppKernel::room()->notifyTileMap(*this, !collidable());
    }
    // A picture is loaded for an object that can be seen and has either a new look or just
    // appeared. One that vanishes keeps its old picture for the fade.
    if (desc.alwaysVisible && (desc.visualType != oldType || !wasVisible)) {
        loadAsset();
        // A state given by hand does not reveal the object in the room; one that comes from a
        // quest does.
        if (!given) AppKernel::room()->revealRoomEntity(id());
    }
}

} // namespace game
