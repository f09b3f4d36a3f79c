#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"

namespace game {

// Stand-in.
class AuthenticationManager : public BaseManager, public IAuthenticationManager {
public:
    void registerPushToken(const std::string&, const std::string&, const std::string&) override {}
    void requestLogin(const std::string&, const std::string&, const std::string&) override {}
    void requestRegisterUser(const std::string&, const std::string&, const std::string&) override {}
    std::string getUsername() const override { return {}; }
    std::string getToken() const override { return {}; }
    void requestServerTimestamp() override {}
    void PauseRenewToken() override {}
    void ResumeRenewToken() override {}
    void renewToken() override {}
    std::string email() const override { return {}; }
    void setEmail(const std::string&) override {}

    void dispatchAppLoginEvent() {}
};

} // namespace game
