/*
 * Reads and writes a player's name and password, either in two key-value stores or, with unique
 * login off, in a shared object plus the encrypted store. Reading gives a pair only when both
 * parts are there. Saving repeats itself through the loop until everything has been written or
 * another user is logged in.
 */
#include "game/Components/LoginComp/DeviceCredentials.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/QWBackend.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/Runtime.h"
#include "runtime/files/SharedObject.h"

#include <utility>

namespace game {
namespace {

constexpr const char* USER_KEY = "QW::APP::UUID";
constexpr const char* PASSWORD_KEY = "QW::APP::PASS";
constexpr const char* LEGACY_PASSWORD_KEY = "QW::APP::LEGACY::PASS";

std::optional<Credentials> pair(std::string userName, std::string password)
{
    if (userName.empty() || password.empty()) return std::nullopt;
    return Credentials{std::move(userName), std::move(password)};
}

constexpr double NEXT_TRY_MS = 5000;

bool writeTo(ILocalStoreWrapper& store, const Credentials& credentials)
{
    // The name goes last and only after the password was written, so a failed password write
    // leaves the stored name untouched.
    return store.write(PASSWORD_KEY, credentials.password) && store.write(USER_KEY, credentials.userName);
}

bool uniqueLogin() { return QWBackend::configuration()->useIOSUniqueLogin(); }

} // namespace

DeviceCredentials::DeviceCredentials() : mPrimary(QWBackend::localStore()), mSecondary(QWBackend::encryptedLocalStore())
{
    // The feature decides only which store comes first: with it on the local store is primary,
    // with it off the encrypted one.
    if (!EnableFeatures::loginPasswordStorage) std::swap(mPrimary, mSecondary);
}

std::optional<Credentials> DeviceCredentials::read(const ILocalStoreWrapper* store) const
{
    // With unique login off there is one record, so primary and secondary give the same pair.
    if (!uniqueLogin()) return legacy();
    return pair(store->read(USER_KEY).value_or(""), store->read(PASSWORD_KEY).value_or(""));
}

std::optional<Credentials> DeviceCredentials::primary() const { return read(mPrimary); }
std::optional<Credentials> DeviceCredentials::secondary() const { return read(mSecondary); }

// Old records hold the password themselves; since then it lies in the encrypted store.
std::optional<Credentials> DeviceCredentials::legacy() const
{
    const rt::SharedObject record(rt::runtime().folders.storage, "APP");
    std::string password = record.data["PASS"].asText();
    if (password.empty()) password = QWBackend::encryptedLocalStore()->read(LEGACY_PASSWORD_KEY).value_or("");
    return pair(record.data["UUID"].asText(), password);
}

void DeviceCredentials::save(const Credentials& credentials, bool fromSecondary) const
{
    if (uniqueLogin()) {
        // Both pairs must be read before keepTrying below overwrites them, or a difference could
        // no longer be reported.
        const auto first = primary(), second = secondary();
        if (first && second && first != second)
            Reporter::instance().report(ReportEnum::CREDENTIAL_DIFFERENT,
                                        {fromSecondary ? "2" : "1", first->userName, second->userName});
        if (fromSecondary) Reporter::instance().report(ReportEnum::CREDENTIAL_UPDATED, {credentials.userName});
    }
    keepTrying(credentials);
}

void DeviceCredentials::keepTrying(const Credentials& credentials) const
{
    // One failed part counts as failure of the whole, and the next try writes every part again.
    const bool isStored = uniqueLogin() ? write(credentials) : writeLegacy(credentials);
    if (isStored) return;
    // The login's window may be gone by then, and somebody else logged in.
    rt::runtime().loop->after(NEXT_TRY_MS, Core::authentication(), [self = *this, credentials] {
        // The chain of tries ends here once the name in use is a different one. The lambda works
        // on copies, so it doesn't need this object to live on.
        if (Core::authentication()->getUsername() == credentials.userName) self.keepTrying(credentials);
    });
}

bool DeviceCredentials::write(const Credentials& credentials) const
{
    const bool isStored = writeTo(*mPrimary, credentials);
    // The second store is written even if the first one failed, which is why isStored comes last
    // in the condition. A failure of either gives false; with the feature off only the first store
    // counts.
    return (!EnableFeatures::storeCredentialsOnSecondaryStorage || writeTo(*mSecondary, credentials)) && isStored;
}

bool DeviceCredentials::writeLegacy(const Credentials& credentials) const
{
    const bool hasPassword = QWBackend::encryptedLocalStore()->write(LEGACY_PASSWORD_KEY, credentials.password);
    rt::SharedObject record(rt::runtime().folders.storage, "APP");
    record.data.set("UUID", credentials.userName);
    // legacy prefers a password found in the record, so an old one left here would win over the
    // password just written to the encrypted store.
    record.data.remove("PASS");
    const bool hasName = record.flush();
    if (!hasName) QWBackend::error()->reportError("Warning", "could not write the credentials to the shared object");
    return hasPassword && hasName;
}

} // namespace game
