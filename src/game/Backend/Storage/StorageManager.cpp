/*
 * Keeps preferences in shared objects, one for each pair of type and user name, which are opened
 * anew for every read and write instead of being cached here.
 */
#include "game/Backend/Storage/StorageManager.h"

#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "runtime/Runtime.h"
#include "runtime/files/SharedObject.h"

namespace game {
namespace {

rt::SharedObject section(const std::string& type, const std::string& userName)
{
    // An empty user name becomes "null", so AppStorage without a user is kept as AppStorage_null.
    return {rt::runtime().folders.storage, type + "_" + (userName.empty() ? "null" : userName)};
}

} // namespace

rt::Json StorageManager::getCookieObject(const std::string& type, const std::string& userName) const
{
    return section(type, userName).data;
}

void StorageManager::setCookieValue(const std::string& name, const std::string& value, const std::string& type,
                                    const std::string& userName)
{
    rt::SharedObject record = section(type, userName);
    record.data.set(name, value);
    if (!record.flush()) Core::error()->reportError("ERROR", "writing the shared object " + type + " failed");
}

} // namespace game
