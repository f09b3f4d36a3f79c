/*
 * Shows a text on a background that is sized to it. setText first lets write choose between one
 * line and wrapping, then passes the resulting width to fitBackground; that order matters, because
 * the width is known only after the text is laid out.
 */
#include "game/Components/Tooltips/GenericTooltip.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double MAX_LINE = 200, WRAPPED_LINE = 205; // in units of the drawing

} // namespace

GenericTooltip::GenericTooltip(const std::string& symbol)
    : mClip(Symbols::getSymbol(symbol, true)),
      mToolTip(mClip->find<rt::TextField>("toolTip")),
      mBackground(mClip->getChildByName("bg"))
{
    Utilities::setDefaultTextFieldStyle(mToolTip.get());
    // The tooltip takes no mouse events, so it can't get between the pointer and what lies below.
    mClip->mouseEnabled = mClip->mouseChildren = false;
}

GenericTooltip::~GenericTooltip() = default;

void GenericTooltip::setText(const std::string& text)
{
    write(*mToolTip, text);
    fitBackground(*mToolTip, mToolTip->width());
}

std::string GenericTooltip::text() const { return mToolTip->text(); }
std::shared_ptr<rt::Sprite> GenericTooltip::mc() const { return mClip; }

void GenericTooltip::write(rt::TextField& field, const std::string& text) const
{
    // Wrapping from an earlier text is undone first, so that textWidth measures the new one as a
    // single line.
    field.setWordWrap(false);
    field.setMultiline(false);
    field.setAutoSize("left");
    field.setText(text);
    if (!mForceMultiLine && field.textWidth() < ConfigurationManager::getValueForDevice(MAX_LINE)) return;
    field.setMultiline(true);
    field.setWordWrap(true);
    field.setWidth(ConfigurationManager::getValueForDevice(WRAPPED_LINE));
}

void GenericTooltip::fitBackground(const rt::TextField& lowest, double width)
{
    // The gap at the left is repeated at the right and below: with the text at 8, the background
    // at 0 and a width of 100, the background becomes 116 wide.
    const double margin = mToolTip->x() - mBackground->x();
    mBackground->setWidth(width + 2 * margin);
    mBackground->setHeight(lowest.y() + lowest.textHeight() + margin - mBackground->y());
}

} // namespace game
