#pragma once

#include <functional>

namespace game {

// What the buttons of the options window do.
class IOptions {
public:
    virtual ~IOptions() = default;
    virtual void openSupport() = 0;
    virtual void downLoadMovie() = 0;
    virtual void closeOptionsWindow() = 0;
    virtual void openGameCenter() = 0;
    virtual void clearCache() = 0;
    virtual void openNewsWindow() = 0;
    virtual void setGooglePlayListener(std::function<void()> callback) = 0; // called at each change
    virtual void signInGooglePlay() = 0;
    virtual void signOutGooglePlay() = 0;
    virtual void openGoogleAchievementWindow() = 0;
};

} // namespace game
