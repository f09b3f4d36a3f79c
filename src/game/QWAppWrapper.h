#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <memory>

namespace rt {
class Stage;
}

namespace game {

class BaseNativeAchievementManager;
class QWIosApp;

// Gives the application the services of its platform, then starts it.
class QWAppWrapper : public rt::Sprite {
public:
    explicit QWAppWrapper(rt::Stage& stage);
    ~QWAppWrapper() override;

private:
    void installNativeServices();
    void onAppInit(); // after the login

    std::shared_ptr<QWIosApp> mQWApp;
    std::shared_ptr<void> mStoreManager;
    std::unique_ptr<BaseNativeAchievementManager> mAchievementManager;
};

} // namespace game
