#pragma once

#include "runtime/events/Owner.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace game {

class ErrorEvent;
class ErrorWindowUI;

// Opens the window of each error event. Every one of them ends the game.
class ErrorsController : public rt::Owner {
public:
    ErrorsController();
    ~ErrorsController() override;

    // Stays on top until the application ends.
    void showErrorModal(const std::string& title, const std::string& message);

private:
    void onError(ErrorEvent& event);
    void showLostConnection();
    void showSupport();
    void show(const std::string& symbol, const std::function<void(ErrorWindowUI&)>& fill);

    std::map<std::string, std::unique_ptr<ErrorWindowUI>> mWindows; // by symbol; none closes before the end
};

} // namespace game
