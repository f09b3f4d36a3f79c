/*
 * Puts a shaded layer with a message over the game while the line is silent and takes it away when
 * the line answers. Two flags, set by pairs of global events, decide this together: each event
 * sets its flag and then calls update, which brings the layer's children in line with isShown.
 */
#include "game/Components/LineCoverComp/LineCover.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Error/Events/ErrorEvent.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/Events/LineEvents.h"
#include "game/Events/WindowCloseEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

LineCover::LineCover(std::shared_ptr<rt::Sprite> layer) : mLayer(std::move(layer))
{
    // The flag is taken by reference, so the listener writes to the member itself long after this
    // helper has returned.
    const auto follow = [this](const char* event, bool& state, bool value) {
        GlobalEvents::listen(event, this, [this, &state, value](rt::Event&) {
            state = value;
            update();
        });
    };
    follow(LineEvents::LINE_SILENT, mIsSilent, true);
    follow(LineEvents::LINE_ANSWERED, mIsSilent, false);
    // Opening the question during a silence removes the cover; closing it while the line is still
    // silent makes a new one.
    follow(WindowOpenEvent::ON_CLOSE_CONFIRM_WINDOW_OPEN, mIsQuitting, true);
    follow(WindowCloseEvent::ON_CLOSE_CONFIRM_WINDOW_CLOSE, mIsQuitting, false);
    // Every error ends the game with a window of its own.
    QWBackend::error()->listen(ErrorEvents::ERROR_EVENT, this, [this](rt::Event&) { mLayer->setVisible(false); });
}

// Repeated events do no harm, since a cover is made only for an empty layer. Visibility isn't
// touched here, so a layer hidden by an error stays hidden.
void LineCover::update()
{
    if (!isShown())
        mLayer->removeChildren();
    else if (mLayer->children().empty())
        makeCover();
}

void LineCover::makeCover()
{
    const double width = ConfigurationManager::screenWidth(), height = ConfigurationManager::screenHeight();
    const auto shade = std::make_shared<rt::Sprite>();
    const auto ground = std::make_shared<rt::Shape>();
    constexpr std::uint32_t DUSK = 0x2b1626;
    constexpr double DENSITY = 0.62;
    ground->drawRect({0, 0, width, height}, DUSK);
    // Set on the ground alone, as on the shade it would make the message translucent too.
    ground->setAlpha(DENSITY);
    shade->addChild(ground);
    const auto message = Symbols::getSymbol("LineCoverSymbol"); // drawn around its middle
    message->setPosition(width / 2, height / 2);
    shade->addChild(message);
    // Whoever holds something may still let go of it.
    for (const char* type : {rt::MouseEvent::MOUSE_DOWN, rt::MouseEvent::CLICK, rt::MouseEvent::MOUSE_WHEEL,
                             rt::GestureEvent::GESTURE_ZOOM})
        shade->listen(type, this, [](rt::Event& event) { event.stopPropagation(); });
    mLayer->addChild(shade);
}

} // namespace game
