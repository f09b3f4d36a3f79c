/*
 * Builds the server commands for quests and only builds them; sending is left to the caller. The
 * quest commands share one script and differ by their action field, while the transaction has a
 * script of its own and wraps finished commands as fields.
 */
#include "game/Backend/Quests/PHP/QuestsPHP.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"

namespace game {
namespace {

constexpr const char* SCRIPT = "quests.php";

} // namespace

PHPCommand QuestsPHP::createSaveConditionExtraDataURL(const std::string& questId, unsigned goalId, unsigned conditionId,
                                                      const rt::Json& extraData)
{
    // The extra data goes as JSON text, the form in which SavedConditions parses it again from a
    // later reply.
    return buildCompleteURL(SCRIPT, {{"action", "saveCondition"},
                                     {"questId", questId},
                                     {"goalId", goalId},
                                     {"conditionId", conditionId},
                                     {"extraData", extraData.dump()}});
}

PHPCommand QuestsPHP::createCompleteConditionURL(const std::string& questId, unsigned goalId, unsigned conditionId)
{
    return buildCompleteURL(
        SCRIPT,
        {{"action", "conditionComplete"}, {"questId", questId}, {"goalId", goalId}, {"conditionId", conditionId}});
}

PHPCommand QuestsPHP::createActivateQuestsURL(const std::string& questId, bool active)
{
    return buildCompleteURL(SCRIPT, {{"action", "activateQuest"}, {"questId", questId}, {"active", active}});
}

PHPCommand QuestsPHP::createCompleteQuestURL(const std::string& questId, bool didGetBonus)
{
    return buildCompleteURL(SCRIPT,
                            {{"action", "questComplete"}, {"questId", questId}, {"didGetTimeBonus", didGetBonus}});
}

PHPCommand QuestsPHP::createLoadQuests() { return buildCompleteURL(SCRIPT, {{"action", "requestQuests"}}); }

// The form has five slots, A to E, whatever the number of commands. Two commands fill A and B, and
// C to E go out empty.
PHPCommand QuestsPHP::createTransactionalURL(const std::vector<PHPCommand>& commands)
{
    FormFields slots;
    for (std::size_t i = 0; i < 5; ++i) {
        FormField& slot = slots.emplace_back(std::string(1, static_cast<char>('A' + i)), "");
        // Base64 lets a whole command, with its own fields, travel as the value of a single field.
        if (i < commands.size()) slot.value = rt::base64Encode(rt::asBytes(commands[i].text()));
        slot.secret = true;
    }
    return buildCompleteURL("transaction.php", std::move(slots));
}

} // namespace game
