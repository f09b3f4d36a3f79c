/*
 * Holds the player's free-form object and sends it to the server as one JSON text. Saving works
 * only after handle_loadUserStorage has accepted a reply; before that, a save ends in a warning.
 * Requests through saveUserData are gathered by a timer, while saveUserDataNow sends at once.
 */
#include "game/Backend/UserStorage/UserStorage.h"

#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/UserStorage/PHP/UserStoragePHP.h"
#include "game/Backend/UserStorage/PHP/loadUserStorageMessage.h"
#include "runtime/Runtime.h"

#include <stdexcept>

namespace game {
namespace {

constexpr double SAVE_DELAY_MS = 1000;

} // namespace

UserStorage::UserStorage() : mSaveTimer(*rt::runtime().loop, SAVE_DELAY_MS, 1)
{
    // Each request restarts the timer, so a burst of changes leads to one save of the latest
    // state.
    mSaveTimer.onTick(this, [this] { saveUserDataNow(); });
    rt::runtime().listen("exiting", this, [this](rt::Event&) {
        // A save still waiting for its delay would be lost on exit, so it is sent now.
        if (mSaveTimer.running()) saveUserDataNow();
    });
}

void UserStorage::saveUserData() { mSaveTimer.restart(); }

void UserStorage::saveUserDataNow()
{
    // What isn't loaded must not replace what the server keeps.
    if (!mLoaded)
        return Core::error()->reportError(ErrorManager::SEVERITY_WARNING, "user storage: not loaded, so not saved");
    PHPLayer::fetchUrl(UserStoragePHP::buildStoreUserData(mUserData.dump()));
}

void UserStorage::handle_loadUserStorage(const loadUserStorageMessage& reply)
{
    if (!reply.isOk()) throw std::runtime_error("user storage: " + reply.errorCode());
    const rt::Json& data = reply.dataObject();
    // A null in the reply means that nothing is stored yet, which gives an empty object that can
    // be saved later.
    rt::Json loaded = data.isNull() ? rt::Json::object() : rt::Json::parse(data.asText(), "user storage");
    if (!loaded.isObject()) throw std::runtime_error("user storage: not an object");
    // Assigned after all checks, so a reply that throws leaves the object and mLoaded as they
    // were.
    mUserData = std::move(loaded);
    mLoaded = true;
}

} // namespace game
