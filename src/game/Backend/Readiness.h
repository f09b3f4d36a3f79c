#pragma once

#include "runtime/loop/Loop.h"

#include <functional>
#include <string>

namespace game {

// Takes the backend from its start to the game: waits for the configuration, the shared
// content, the asset packs and, after the login, the managers.
class Readiness : public rt::Owner {
public:
    struct Steps {
        std::function<void()> makeManagers;     // the content is in
        std::function<bool()> managersAreReady; // asked after the login
        std::function<void()> coreReady;        // the login may begin
    };
    explicit Readiness(Steps steps); // starts at once

private:
    void waitForConfiguration();
    void watchContent(const std::string& location);
    void waitForContent();
    void waitForPackages();
    void onLogin();
    void waitForManagers();

    Steps mSteps;
    rt::Timer mTimer; // checks what is waited for
    rt::Timer mContentWatch;
};

} // namespace game
