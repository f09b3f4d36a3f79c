#include "game/Backend/ReplyTable.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Authentication/PHP/getTimestampMessage.h"
#include "game/Backend/Authentication/PHP/loginMessage.h"
#include "game/Backend/Authentication/PHP/registerErrorMessage.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Configuration/PHP/getServerConfigurationMessage.h"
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
    {"Backend.Authentication.PHP.getTimestampMessage",
     handle<Core::authentication, &AuthenticationManager::handle_getTimestamp>},
    {"Backend.Authentication.PHP.loginMessage", handle<Core::authentication, &AuthenticationManager::handle_login>},
    {"Backend.Authentication.PHP.registerErrorMessage",
     handle<Core::authentication, &AuthenticationManager::handle_registerError>},
    {"Backend.Configuration.PHP.getServerConfigurationMessage",
     handle<Core::configuration, &ConfigurationManager::handle_getServerConfiguration>},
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
