/*
 * Follows what the player does with objects, music and clothes, and completes the matching quest
 * conditions. Interactions and music are judged purely by their events. Clothes are also measured
 * from the character's present look, and the same measurement runs again whenever the character is
 * saved.
 */
#include "game/Backend/Quests/Data/Conditions/ObjectConditions.h"

#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/CharacterCustomization/Events/CharacterCustomizationEvents.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Interactions/Events/InteractionEventCompleteInternal.h"
#include "game/Backend/Interactions/Events/StartInteractionEvent.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/Quests/Events/InternalMusicChangedEvent.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"

#include <stdexcept>

namespace game {

// The start of an interaction is only reported to the metrics. Progress comes from the second
// event, which onLastStep() checks.
void InteractiveObjectCondition::listen()
{
    hear<StartInteractionEvent>(
        Core::interactions(), InteractionsEvents::ON_START_INTERACTION, [this](const StartInteractionEvent& event) {
            if (isQuestAvailable() && isAbout(event.roomName(), event.objectId()))
                Core::metrics()->sendEngagementMetrics(EngagementCatergoris::QUEST, goal()->quest()->questId(),
                                                       MetricsQuestActionTypes::INTERACT_WITH_OBJECT);
        });
    hear<InteractionEventCompleteInternal>(
        Core::interactions(), InteractionsEvents::INTERACTION_EVENT_COMPLETE_INTERNAL,
        [this](const InteractionEventCompleteInternal& event) { onLastStep(event); });
}

void InteractiveObjectCondition::onLastStep(const InteractionEventCompleteInternal& event)
{
    if (!isQuestAvailable() || !isAbout(event.roomName(), event.objectId())) return;
    // A condition with a state of its own counts only interactions that were done in that state,
    // which the ids show. Without one, any completed interaction with the object counts.
    if (contextualState() && event.contextualStateId() != contextualStateHash()) {
        // It was another quest's turn, or another goal's; this one's comes after it.
        if (!event.contextualStateId().empty()) return;
        // The object as it is without quests shouldn't have been there: the server knows better what was done.
        Core::error()->triggerInconsistentState();
        // A debug build setup stops here so that the mismatch is noticed; otherwise the condition
        // just stays unmet.
        if (Core::configuration()->isDebug()) throw std::runtime_error("Invalid interaction");
        return;
    }
    markComplete();
}

void PlayMusicCondition::listen()
{
    hear<InternalMusicChangedEvent>(Core::quests(), InternalMusicChangedEvent::INTERNAL_MUSIC_CHANGED_EVENT,
                                    [this](const InternalMusicChangedEvent& event) {
                                        // Part of the address is enough: "jazz" matches
                                        // "music/jazz_01.mp3". An empty attribute would match any
                                        // music.
                                        if (event.musicUrl().find(attribute("musicUrl")) != std::string::npos)
                                            markComplete();
                                    });
}

void WearItemCondition::measure()
{
    const auto look = Core::characterCustomization()->localCharacterLook();
    const auto description = look ? look->description() : std::nullopt;
    // Without a look or its description nothing is known about the clothes, so the step stays as
    // it was.
    if (!description) return;
    for (const ItemDescription& worn : description->itemList()) {
        // The cast gives null for an item that isn't clothing, and the next line skips it.
        const auto* item = dynamic_cast<const ClothingItemData*>(Core::items()->getItemById(worn.itemId));
        // Both the couture type and the category have to fit. One such piece completes all steps,
        // and nothing here lowers the step again when it is taken off.
        if (item && item->type() == ClothingItemData::SOLANTHE && item->category() == requiredItemCategory())
            setCurrentStep(totalSteps());
    }
}

void WearItemCondition::listen()
{
    hear<SaveCharacterEvent>(Core::characterCustomization(), CharacterCustomizationEvents::SAVE_CHARACTER_EVENT,
                             [this](const SaveCharacterEvent&) {
                                 // This has to come before moveTo(), which is given the step that
                                 // measure() has just set. If nothing suitable is worn, that is
                                 // simply the step from before.
                                 measure();
                                 moveTo(currentStep());
                             });
}

} // namespace game
