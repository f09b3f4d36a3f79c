/*
 * Covers the stage with a drawn strip of film and two buttons, and reports through a callback
 * which way it was left. The constructor fits the film into the stage and catches mouse and key
 * events, so that they don't reach what lies beneath. The buttons and the back key all lead to
 * end(), which takes the screen away and calls back.
 */
#include "runtime/window/AdScreen.h"

#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <utility>

namespace rt {
namespace {

// All that is drawn and placed inside uses this size as its units; the constructor scales it to
// the stage.
constexpr Rect FILM{0, 0, 640, 420};
constexpr double HOLE = 18, HOLE_DISTANCE = 40; // along the film's edges
constexpr double BUTTON_WIDTH = 240, BUTTON_HEIGHT = 56, BUTTON_Y = 310;
constexpr std::uint32_t DARK = 0x2c1624, PLUM = 0x5b2a45, PAPER = 0xfff8e4, GREEN = 0x4b8536, GREY = 0x8f7f77;

std::shared_ptr<TextField> makeText(const char* text, double size, std::uint32_t color)
{
    auto field = std::make_shared<TextField>();
    field->setAutoSize("left");
    field->setDefaultTextFormat({.font = "Toonish", .size = size, .color = color});
    field->setText(text);
    // The label takes no mouse events itself, so the button's ground gets them.
    field->mouseEnabled = false;
    return field;
}

} // namespace

AdScreen::AdScreen(Stage& stage, Service::Watched watched) : mWatched(std::move(watched))
{
    name = "AdScreen";
    const double width = stage.stageWidth(), height = stage.stageHeight();
    // The film fills four fifths of the tighter direction: on a stage of 1280 by 840 the scale is
    // 2 * 0.8 = 1.6, and the film stands at 128, 84.
    const double scale = std::min(width / FILM.width, height / FILM.height) * 0.8;
    setScale(scale);
    setPosition((width - FILM.width * scale) / 2, (height - FILM.height * scale) / 2);

    const auto film = std::make_shared<Shape>();
    // The whole stage in the film's units, so scale and position must be set before. With the
    // numbers above it reaches from -80 to 720 across.
    film->drawRect({-x() / scale, -y() / scale, width / scale, height / scale}, DARK);
    film->drawRect(FILM, PLUM);
    // The holes begin at 11 and the last ends at 629, so both ends have the same margin; above and
    // below it is 9.
    for (double hole = (HOLE_DISTANCE - HOLE) / 2; hole < FILM.width; hole += HOLE_DISTANCE)
        for (const double edge : {HOLE / 2, FILM.height - HOLE * 1.5}) film->drawRect({hole, edge, HOLE, HOLE}, DARK);
    film->drawRect({20, HOLE * 2, FILM.width - 40, FILM.height - HOLE * 4}, PAPER);
    addChild(film);
    addText("Werbung", 95, 52, PLUM);
    addText("Hier liefe jetzt ein kurzer Film.", 190, 26, PLUM);
    // With a width of 240 the buttons leave 65 free on either side and 30 between them.
    addButton("watchButton", "Zu Ende sehen", 65, GREEN, true);
    addButton("closeButton", "Abbrechen", 335, GREY, false);

    // Stopped here and not earlier: a click on a button rises from there, so the button's own
    // listener has had it by then.
    for (const char* type : {MouseEvent::CLICK, MouseEvent::MOUSE_DOWN, MouseEvent::MOUSE_UP, MouseEvent::MOUSE_WHEEL})
        listen(type, this, [](Event& event) { event.stopPropagation(); }); // the game beneath stands still
    // The priority puts this ahead of the stage's ordinary key listeners, which onKeyDown then
    // keeps from being called.
    stage.addEventListener(KeyboardEvent::KEY_DOWN, this, &AdScreen::onKeyDown, {.priority = 1});
}

void AdScreen::addText(const char* text, double y, double size, std::uint32_t color)
{
    const auto field = makeText(text, size, color);
    // The field sizes itself to its text, so its width is known only now.
    field->setPosition((FILM.width - field->width()) / 2, y);
    addChild(field);
}

void AdScreen::addButton(const char* buttonName, const char* text, double x, std::uint32_t color, bool toTheEnd)
{
    const auto button = std::make_shared<Sprite>();
    button->name = buttonName;
    button->setPosition(x, BUTTON_Y);
    const auto ground = std::make_shared<Shape>();
    ground->drawRect({0, 0, BUTTON_WIDTH, BUTTON_HEIGHT}, color);
    button->addChild(ground);
    const auto field = makeText(text, 24, PAPER);
    field->setPosition((BUTTON_WIDTH - field->width()) / 2, (BUTTON_HEIGHT - field->height()) / 2);
    button->addChild(field);
    button->listen(MouseEvent::CLICK, this, [this, toTheEnd](Event&) { end(toTheEnd); });
    addChild(button);
}

void AdScreen::onKeyDown(KeyboardEvent& event)
{
    // Every key is held back, not just the back key.
    event.stopImmediatePropagation();
    event.preventDefault();
    if (event.keyCode == KeyCode::BACK) end(false);
}

void AdScreen::end(bool toTheEnd)
{
    // Removal may drop the last other reference to this screen, yet mWatched is still needed after
    // it. The screen must therefore be held by a shared_ptr when this is called.
    const auto alive = shared_from_this();
    removeFromParent();
    // The callback runs when the screen is already gone, so it may put up another. Exchanging it
    // first means that a second click or key can't report again.
    if (const auto watched = std::exchange(mWatched, nullptr)) watched(toTheEnd);
}

} // namespace rt
