#pragma once

#include <optional>
#include <string>

namespace game {

class ILocalStoreWrapper;

// A player's name and password as the device keeps them.
struct Credentials {
    std::string userName;
    std::string password;
    bool operator==(const Credentials&) const = default;
};

// Where the device keeps them: twice, so that one damaged store doesn't cost the account, or
// (with unique login off) in the application's shared object.
class DeviceCredentials {
public:
    DeviceCredentials();

    // Nothing when there is no complete pair.
    std::optional<Credentials> primary() const;
    std::optional<Credentials> secondary() const;
    std::optional<Credentials> legacy() const;

    // Tries again until they are stored: a new account would be lost without them.
    // `fromSecondary`: the login worked only with the second store's pair.
    void save(const Credentials& credentials, bool fromSecondary) const;

private:
    std::optional<Credentials> read(const ILocalStoreWrapper* store) const;
    void keepTrying(const Credentials& credentials) const;
    bool write(const Credentials& credentials) const;
    bool writeLegacy(const Credentials& credentials) const;

    ILocalStoreWrapper* mPrimary;
    ILocalStoreWrapper* mSecondary;
};

} // namespace game
