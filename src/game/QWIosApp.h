#pragma once

#include "game/QWApp.h"

namespace game {

// The application on every device, whatever its system: always launched as platform "IOS".
class QWIosApp : public QWApp {
protected:
    void ReadLoaderParameters() override
    {
        QWApp::ReadLoaderParameters();
        mAppParams.set("platform", "IOS");
    }
};

} // namespace game
