#include "game/Backend/Quests/PHP/QuestsPHP.h"

#include "runtime/data/Text.h"

namespace game {

PHPCommand QuestsPHP::createTransactionalURL(const std::vector<PHPCommand>& commands)
{
    FormFields slots;
    for (std::size_t i = 0; i < 5; ++i) {
        FormField& slot = slots.emplace_back(std::string(1, static_cast<char>('A' + i)), "");
        if (i < commands.size()) slot.value = rt::base64Encode(rt::asBytes(commands[i].text()));
        slot.secret = true;
    }
    return buildCompleteURL("transaction.php", std::move(slots));
}

} // namespace game
