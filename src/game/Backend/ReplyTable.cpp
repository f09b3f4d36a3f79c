#include "game/Backend/ReplyTable.h"

#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Error/PHP/globalMessage.h"
#include "game/Backend/UserStorage/PHP/loadUserStorageMessage.h"
#include "game/Backend/UserStorage/UserStorage.h"

#include <algorithm>

namespace game {
namespace {

using reply_table::handle;

struct Entry {
    std::string_view className;
    ReplyHandler handler;
};

constexpr Entry ENTRIES[] = {
    {"Backend.Error.PHP.globalMessage", handle<Core::error, &ErrorManager::handle_global>},
    {"Backend.UserStorage.PHP.loadUserStorageMessage", handle<Core::userStorage, &UserStorage::handle_loadUserStorage>},
};

} // namespace

ReplyHandler findReplyHandler(std::string_view className)
{
    const auto* found = std::ranges::find(ENTRIES, className, &Entry::className);
    return found == std::end(ENTRIES) ? nullptr : found->handler;
}

} // namespace game
