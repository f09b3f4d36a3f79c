/*
 * Puts the game's fonts on text fields and makes texts fit them. setTextFieldStyle() does the work
 * for the text shown now; setDefaultTextFieldStyle() also stores its result as the field's default
 * format, so that later texts get it. showWhole() and fitTextToField() set the text, measure it
 * and try again, with smaller letters or fewer characters.
 */
#include "game/UIUtilities/Utilities.h"

#include "runtime/data/Text.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/display/Fonts.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>
#include <utility>

namespace game {
namespace {

const std::map<std::string, double> LETTER_SPACING = {{"KVNToonish", 1.5}, {"KVNDaxlinePro-Bold", 0.2}};

// The art leaves out the "KVN" at the front of the game's fonts.
std::string gameFont(const std::string& inArt)
{
    // "Daxline Pro-Bold" in the art becomes "KVNDaxlinePro-Bold", the spelling that LETTER_SPACING
    // uses.
    const std::string name = rt::replaceAll(inArt, " ", "");
    return name.find("KVN") == std::string::npos ? "KVN" + name : name;
}

bool isEmbedded(const std::string& font)
{
    const auto plain = [](const std::string& name) { return rt::replaceAll(rt::lowerCase(name), "_", "-"); };
    return std::ranges::any_of(rt::embeddedFonts(),
                               [&](const std::string& name) { return plain(name) == plain(font); });
}

// Texts come from players too: only line breaks count as markup.
std::string asMarkup(std::string text)
{
    // "&" goes first; after the others it would turn "&lt;" into "&amp;lt;".
    for (const auto& [plain, markup] : {std::pair{"&", "&amp;"}, {"<", "&lt;"}, {">", "&gt;"}})
        text = rt::replaceAll(std::move(text), plain, markup);
    return rt::replaceAll(rt::replaceAll(std::move(text), "&lt;br/&gt;", "<br/>"), "\n", "<br/>");
}

} // namespace

rt::TextField& Utilities::textField(const rt::DisplayObjectContainer& window, const std::string& path)
{
    // The returned reference doesn't keep the field alive; the window has to.
    const auto field = window.find<rt::TextField>(path);
    if (!field) throw std::invalid_argument("the clip " + window.name + " has no text " + path);
    return *field;
}

rt::TextField& Utilities::showText(const rt::DisplayObjectContainer& window, const std::string& path,
                                   const std::string& text)
{
    rt::TextField& field = textField(window, path);
    setDefaultTextFieldStyle(&field);
    field.setText(text);
    return field;
}

void Utilities::setDefaultText(rt::TextField& field, const std::string& text)
{
    field.setText(text);
    const auto select = [&field, text] {
        // Once the field holds something else, nothing is selected.
        if (field.text() == text) field.setSelection(0, static_cast<int>(rt::characterCount(text)));
    };
    const auto isFirstPress = std::make_shared<bool>();
    field.listen("focusIn", &field, [=](rt::Event&) {
        *isFirstPress = true;
        select();
    });
    // The press itself has placed the caret.
    field.listen(rt::MouseEvent::CLICK, &field, [=](rt::Event&) {
        // The flag set on focus is used up by the first click, so a second click leaves the caret
        // where it was put.
        if (std::exchange(*isFirstPress, false)) select();
    });
}

void Utilities::showWhole(rt::TextField& field, const std::string& text)
{
    setDefaultTextFieldStyle(&field);
    field.setText(text);
    constexpr double MARGIN = 2; // before the first letter
    // Only the shown text shrinks below, not the default format, so the next call starts from the
    // full size again.
    double size = field.defaultTextFormat().size;
    while (size > 1 && (MARGIN + field.textWidth()) * field.scaleX() > field.width())
        setTextFieldStyle(field, {.size = --size});
}

rt::TextFormat Utilities::setTextFieldStyle(rt::TextField& field, const TextStyle& style)
{
    rt::TextFormat format = field.defaultTextFormat();
    const std::string font = gameFont(format.font);
    const bool embedded = isEmbedded(font);
    const auto spacing = LETTER_SPACING.find(font);
    // Runs over the formats in the text and then over the default one. Colours or sizes that
    // differ within the text survive unless the style sets them.
    const auto apply = [&, italic = format.italic, leading = format.leading](rt::TextFormat& each) {
        // A font that isn't embedded is left as the art has it.
        if (embedded) each.font = font;
        each.bold = style.bold;
        each.italic = italic;
        each.leading = style.leading.value_or(leading);
        if (style.letterSpacing)
            each.letterSpacing = *style.letterSpacing;
        else if (spacing != LETTER_SPACING.end())
            each.letterSpacing = spacing->second;
        if (style.size) each.size = *style.size;
        if (style.color) each.color = *style.color;
    };
    field.changeTextFormat(apply);
    apply(format);
    return format;
}

void Utilities::setDefaultTextFieldStyle(rt::TextField* field, const TextStyle& style)
{
    // A KVN font marks the field as done, and the style is then ignored.
    if (!field || field->defaultTextFormat().font.starts_with("KVN")) return;
    field->setDefaultTextFormat(setTextFieldStyle(*field, style));
}

void Utilities::setHTMLTextStyle(rt::TextField& field, const std::string& color, const TextStyle& style)
{
    const std::string text = asMarkup(field.text());
    field.setHtmlText(color.empty() ? text : "<font color=\"" + color + "\">" + text + "</font>");
    setTextFieldStyle(field, style);
}

void Utilities::setHTMLTextStyleSheet(rt::TextField& field, rt::TextFormat paragraph, bool bold)
{
    setDefaultTextFieldStyle(&field, {.bold = bold});
    // Set here as well, since the call above passes over a field that already has its font.
    paragraph.bold = bold;
    field.setStyleSheet("p", paragraph);
}

void Utilities::fitTextToField(rt::TextField& field, const std::string& text)
{
    if (!field.multiline()) field.setWordWrap(false);
    setDefaultTextFieldStyle(&field);
    // Not just a test: it leaves the tried text in the field.
    const auto fits = [&](const std::string& shown) {
        field.setText(shown);
        setTextFieldStyle(field);
        return field.multiline() ? field.textHeight() * field.scaleX() <= field.height()
                                 : field.textWidth() * field.scaleX() <= field.width();
    };
    if (fits(text)) return;

    // Two characters go at a time.
    const std::size_t length = rt::characterCount(text);
    const auto shortened = [&](std::size_t cuts) {
        return rt::firstCharacters(text, length - std::min(length, 2 * cuts)) + "...";
    };
    // With 10 characters the cuts run from 1 to 5. 3 is tried first and keeps 4 characters; if
    // that fits, 2 is tried and keeps 6; if that doesn't, the answer is 3.
    std::size_t fewest = 1, most = (length + 1) / 2;
    while (fewest < most) {
        const std::size_t middle = (fewest + most) / 2;
        if (fits(shortened(middle)))
            most = middle;
        else
            fewest = middle + 1;
    }
    // The last text tried may be one that was too long, so the answer is set again.
    fits(shortened(fewest));
}

} // namespace game
