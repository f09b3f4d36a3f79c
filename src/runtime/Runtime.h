#pragma once

#include "runtime/Settings.h"
#include "runtime/display/Geometry.h"
#include "runtime/events/EventDispatcher.h"
#include "runtime/files/Files.h"
#include "runtime/loop/Clock.h"
#include "runtime/loop/Log.h"
#include "runtime/loop/Loop.h"

#include <memory>
#include <random>

namespace rt {

class ClipLibrary;
class EncryptedStore;
class Http;
class Services;
class SoundDevice;
class Stage;
class Stage3D;

// The platform as the game sees it: one object that main (or a test) puts together and
// hands out through runtime(). Raises "activate", "deactivate" (hidden or minimised, not
// mere loss of the keyboard), "exiting".
class Runtime : public EventDispatcher {
public:
    Runtime(Settings settings, std::unique_ptr<Clock> clock);
    ~Runtime() override;

    Settings settings;
    std::unique_ptr<Clock> clock;
    std::unique_ptr<Loop> loop;
    std::mt19937 random{std::random_device{}()};
    Folders folders;

    // Null in tests that don't need them.
    std::shared_ptr<Http> http;
    std::shared_ptr<EncryptedStore> encryptedStore;
    std::shared_ptr<SoundDevice> sound;
    std::shared_ptr<ClipLibrary> clips;
    std::shared_ptr<Stage> stage;
    std::shared_ptr<Stage3D> stage3D;
    std::shared_ptr<Services> services;

    std::string osName() const;       // setting "os", else the system's name
    double screenResolutionX() const; // settings "screenWidth", "screenHeight", else displaySize
    double screenResolutionY() const;
    Point displaySize{1024, 768}; // of the screen; the window sets it
    bool keepAwake = false;
    // http(s) and store addresses only, without a shell. False when refused.
    bool openUrl(const std::string& url);
    std::string lastOpenedUrl;

    void exit(); // the loop ends after this turn
    bool exitRequested = false;

    double randomNumber(); // 0 <= n < 1
};

// The current runtime. There is one at a time.
Runtime& runtime();

} // namespace rt
