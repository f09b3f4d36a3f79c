#pragma once

#include "runtime/events/Owner.h"

#include <memory>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

class KVNButton;

// Asks for the player's e-mail address.
class EmailUpdate : public rt::Owner {
public:
    EmailUpdate();
    ~EmailUpdate() override;

private:
    void open();
    void close();
    void send();
    void emptyField();
    void showWhetherValid();

    std::shared_ptr<rt::MovieClip> mClip; // while open
    std::shared_ptr<rt::TextField> mField;
    std::unique_ptr<KVNButton> mSubmitButton;
    std::unique_ptr<KVNButton> mCloseButton;
};

} // namespace game
