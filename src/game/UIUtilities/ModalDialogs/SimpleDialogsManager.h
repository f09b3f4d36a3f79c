#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <memory>
#include <string>

namespace game {

// The stack of dialogs that neither dim nor block the game: those of the tutorial, which show
// over open windows. Dialogs are told apart by the name of their clip.
class SimpleDialogsManager {
public:
    using Dialog = std::shared_ptr<rt::Sprite>;

    static void init(std::shared_ptr<rt::Sprite> canvas, double width, double height);
    static void reset();

    static void addModalWindow(const Dialog& dialog, bool hidePrevious = true); // shown or hidden, as it is
    static void removeModalWindow(const Dialog& dialog);
    static Dialog findWindowByName(const std::string& name); // null unless it is open
    static Dialog activeModal();                             // the top one
};

} // namespace game
