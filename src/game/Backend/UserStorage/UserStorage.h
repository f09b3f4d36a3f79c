#pragma once

#include "game/Backend/BaseManager.h"
#include "runtime/data/Json.h"

namespace game {

// Stand-in.
class UserStorage : public BaseManager {
public:
    rt::Json& userData() { return mUserData; }
    void saveUserData() {}

private:
    rt::Json mUserData;
};

} // namespace game
