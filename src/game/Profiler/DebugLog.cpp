/*
 * Appends lines to a text field handed in from outside, which it shares ownership of; without a
 * field, messages are dropped.
 */
#include "game/Profiler/DebugLog.h"

#include "runtime/Runtime.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

std::shared_ptr<rt::TextField> shown;

} // namespace

void DebugLog::setDebugView(std::shared_ptr<rt::TextField> view)
{
    shown = std::move(view);
    if (shown) shown->setAutoSize("left");
}

void DebugLog::debug(const std::string& message, bool reset)
{
    if (!shown) return;
    if (reset) shown->setText("");
    shown->appendText(message + "\n");
    // The field grows downwards, so it moves up by what sticks out: y 700 and height 100 on a 768
    // screen give 32, and y becomes 668.
    const double overhang = shown->y() + shown->height() - rt::runtime().screenResolutionY();
    if (shown->stage() && overhang > 0) shown->setY(shown->y() - overhang);
}

} // namespace game
