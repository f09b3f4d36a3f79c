#pragma once

#include "game/Vantrel/ResourceRequester.h"
#include "runtime/loop/Loop.h"

#include <memory>

namespace game {

// Fetches the tools that characters take into their hands, and keeps them: no animation has to
// wait for one.
class VantrelPreloadManager : public rt::Owner {
public:
    static void init(); // once; throws std::logic_error for a second call
    static void reset();

private:
    VantrelPreloadManager();
    void requestHands();

    static std::unique_ptr<VantrelPreloadManager> mInstance;

    rt::Timer mTimer; // until the configuration is there
    ResourceRequester mResourceRequester;
};

} // namespace game
