/*
 * Shows messages and item counts as a stack of rows that plays once over a point of the screen.
 * The constructor does nearly everything: it builds the rows, hangs them into the animated clip,
 * finds a place for it and starts it. Sizes are measured in screen units first and turned into the
 * layer's units at the end, because the layer may be zoomed. After that, onFrame() only waits for
 * the clip's last frame.
 */
#include "game/Animations/LoseReceiveAnimation.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/LayoutManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/FreeScreen.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

constexpr double MARGIN = 10; // at the screen's sides
constexpr double RISE = 58;   // how far the lines float, in units of the drawing

// Where nothing else floats: below what was said here a moment ago.
double freeY(const rt::DisplayObjectContainer& layer, double x, double y, double height)
{
    // Each child is compared with the y reached so far. With a height of 40, a line wanted at 210
    // next to one at 200 moves to 240, and the following children are checked against 240.
    for (const auto& other : layer.children())
        if (std::abs(other->x() - x) < other->width() && std::abs(other->y() - y) < height) y = other->y() + height;
    return y;
}

std::shared_ptr<rt::MovieClip> makeRow(const std::string& look, const std::string& text, const char* align)
{
    const auto row = Symbols::getSymbol("ActionIndicationSymbol");
    row->setScale(1); // the clip around the lines has the screen's scale already
    row->gotoAndStop(look);
    const auto field = row->find<rt::TextField>("item.value");
    Utilities::setDefaultTextFieldStyle(field.get(), {.bold = true});
    field->setAutoSize(align);
    field->setText(text);
    // Messages may be of any length.
    if (const auto plate = row->find("plate")) plate->setWidth(2 * field->x() + field->textWidth());
    return row;
}

std::shared_ptr<rt::MovieClip> makeRow(const char* sign, const ItemCount& count)
{
    const std::string& id = count.itemId();
    const bool isSpecial = SpecialItemsTypes::isSpecialItem(id);
    const ItemData* item = QWBackend::items()->getItemById(id);
    // An unknown item, or one without a display name, is shown by its id.
    const std::string name = item && !item->displayName().empty() ? item->displayName() : id;
    // Special items have a look named after their id; the others share "item". The count loses its
    // fraction: 2.9 is shown as 2.
    return makeRow(isSpecial ? id : "item", sign + std::to_string(int(count.itemCount())) + " " + name, "center");
}

} // namespace

LoseReceiveAnimation::LoseReceiveAnimation(std::shared_ptr<rt::DisplayObjectContainer> layer, rt::Point screen,
                                           const LoseReceiveData& data)
    : mLayer(std::move(layer)), mClip(Symbols::getSymbol("ActionIndicationAnimationSymbol"))
{
    LayoutManager rows(Layouts::LAYOUT_VERTICAL);
    if (!data.successText.empty()) rows.add(makeRow("success", data.successText, "left"));
    if (!data.failureText.empty()) rows.add(makeRow("failure", data.failureText, "left"));
    for (const ItemCount& count : data.lose) rows.add(makeRow("-", count));
    for (const ItemCount& count : data.receive) rows.add(makeRow("+", count));
    // Shifts the stack up by its own height, so that it ends at the locator however many rows it
    // has.
    rows.mc()->setY(-rows.mc()->height());
    mClip->find<rt::Sprite>("animationLocator")->addChild(rows.mc());

    // As large as on the interface, however near the room is.
    const double onScreen = mLayer->localToGlobal({1, 0}).x - mLayer->localToGlobal({}).x;
    const double width = mClip->width(), height = rows.mc()->height() * mClip->scaleY();
    // The highest place that still leaves room for the stack and its whole rise below the top of
    // the free screen.
    const double top = freeScreen().y + lengthOnScreen(RISE) + height;
    const double farthest = ConfigurationManager::screenWidth() - (width + MARGIN);
    // On a screen of 800 with a width of 200, farthest is 590: a point at x 780 gives 590, one at
    // x 50 gives 10. The left margin is applied last, so it wins when the lines are wider than the
    // screen.
    const rt::Point place =
        mLayer->globalToLocal({std::max(MARGIN, std::min(screen.x - width / 2, farthest)), std::max(screen.y, top)});
    // Undoes the layer's zoom: if one layer unit covers 2 on the stage, the clip gets half its
    // scale.
    mClip->setScale(mClip->scaleX() / onScreen);
    // The height must be in layer units here, like the positions of the children. The clip isn't
    // on the layer yet, so it doesn't avoid itself.
    mClip->setPosition(place.x, freeY(*mLayer, place.x, place.y, height / onScreen));
    mLayer->addChild(mClip);
    mClip->gotoAndPlay(2);
    mClip->addEventListener(rt::DisplayObject::ENTER_FRAME, this, &LoseReceiveAnimation::onFrame);
}

LoseReceiveAnimation::~LoseReceiveAnimation() { mLayer->removeChild(mClip); }

void LoseReceiveAnimation::onFrame()
{
    // The clip stays on the layer until this object is destroyed.
    if (mClip->currentFrame() == mClip->totalFrames()) complete();
}

} // namespace game
