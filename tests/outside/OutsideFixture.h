/*
 * Adds the simulated platform services to a player's test and gives callbacks that write down each
 * call, so that a test can compare what happened and in which order.
 */
#pragma once

#include "items/PlayerFixture.h"
#include "runtime/services/Services.h"

// A player on a device with all the platform's services.
class OutsideTest : public PlayerTest {
protected:
    // Needs the loop and settings that the base class has set up.
    OutsideTest() { runtime.services = std::make_shared<rt::Services>(*runtime.loop, runtime.settings); }

    rt::Service& service(const std::string& name) { return (*runtime.services)[name]; }
    std::vector<std::string> operations(const std::string& name)
    {
        std::vector<std::string> result;
        for (const rt::Service::Call& call : service(name).calls()) result.push_back(call.operation);
        return result;
    }

    // Callbacks that tell what was called, in order.
    std::function<void()> note(const std::string& text)
    {
        // Captures the fixture, so it mustn't be called after the test ends.
        return [this, text] { noted.push_back(text); };
    }
    std::function<void(int)> noteAmount(const std::string& text)
    {
        return [this, text](int amount) { noted.push_back(text + " " + std::to_string(amount)); };
    }
    std::vector<std::string> noted;
};
