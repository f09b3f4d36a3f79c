/*
 * Keeps a text field's content and settings, measures the text through a layout built on demand,
 * and paints it. Setters that affect the layout store their value and call textChanged, which
 * clamps caret and anchor, drops the layout and refits a field that sizes itself. The next
 * measuring or painting builds a new one. It is made from the shown text, in which a password is a
 * row of bullets and an unfinished composition stands at the caret, so positions are converted
 * between stored and shown text.
 */
#include "runtime/display/TextField.h"

#include "runtime/data/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextFieldState.h"

#include <glib.h>

namespace rt {

namespace {

constexpr std::string_view BULLET = "\u2022";
constexpr std::uint32_t SELECTION = 0x7fb7e8;

// Texts come from everywhere; what isn't UTF-8 shows as a question mark in a diamond.
std::string repaired(std::string_view text)
{
    const bool sound = g_utf8_validate_len(text.data(), text.size(), nullptr);
    return sound ? std::string(text) : utf16ToUtf8(utf8ToUtf16(text));
}

} // namespace

std::size_t TextField::State::shownPosition(std::size_t position) const
{
    if (!password) return position;
    // In the password "aé" byte 3 has 2 characters before it, so with bullets of 3 bytes it is
    // shown at 6.
    return characterCount(std::string_view(content.text).substr(0, position)) * BULLET.size();
}

std::size_t TextField::State::positionOfShown(std::size_t shown) const
{
    // Takes the composition out again: with the caret shown at 4 and a composition of 3 bytes, 9
    // becomes 6, while 5, inside the composition, falls back to 4.
    if (shown > shownPosition(caret)) shown -= std::min(composition.size(), shown - shownPosition(caret));
    return password ? firstCharacters(content.text, shown / BULLET.size()).size() : shown;
}

FormattedText TextField::State::shownText() const
{
    FormattedText shown = content;
    if (password) {
        shown.text.clear();
        for (std::size_t i = characterCount(content.text); i > 0; --i) shown.text += BULLET;
        // The old runs count bytes of the real text, so one run in the first format replaces them.
        if (!shown.runs.empty()) shown.runs = {{0, shown.text.size(), shown.runs.front().format}};
    }
    if (composition.empty()) return shown;

    const std::size_t at = shownPosition(caret);
    shown.text.insert(at, composition);
    if (shown.runs.empty()) shown.runs.push_back({0, 0, defaultFormat});
    bool grown = false;
    // The first run that reaches the caret takes in the composition, and later ones move along.
    // With runs 0 to 4 and 4 to 8, 2 bytes put in at 4 make them 0 to 6 and 6 to 10.
    for (TextRun& run : shown.runs) {
        if (grown) run.begin += composition.size();
        if (grown || run.end >= at) run.end += composition.size();
        grown |= run.end >= at + composition.size();
    }
    return shown;
}

const TextLayout& TextField::State::layout() const
{
    // Whatever changes something the layout is made from must call forgetLayout, or the old one is
    // returned here.
    if (laidOut) return *laidOut;
    TextLayout::Frame frame;
    frame.box = {GUTTER, GUTTER, size.x - 2 * GUTTER, size.y - 2 * GUTTER};
    frame.wrap = wordWrap;
    // A single line may reach above and below a low box: at a height of 20 the cut runs from -20
    // to 40, but with multiline from 0 to 22.
    if (autoSize == "none") frame.cut = {0, multiline ? 0 : -size.y, size.x, multiline ? size.y + GUTTER : 3 * size.y};
    frame.underlineBegin = shownPosition(caret);
    frame.underlineEnd = frame.underlineBegin + composition.size();
    const FormattedText shown = shownText();

    if (input && !multiline) { // keeps the caret in view
        const TextLayout unscrolled(shown, defaultFormat, frame);
        const double x = unscrolled.caretAt(shownCaret()).x;
        const double longest = std::max(0.0, unscrolled.textWidth() - frame.box.width);
        // Moves the last scroll just far enough to show the caret, then keeps it within the text.
        // For a box from 2 to 98, a caret at 150 and a text 160 wide, 0 becomes 52, below the
        // limit of 64.
        scrollX = std::clamp(std::clamp(scrollX, x - frame.box.right(), x - frame.box.x), 0.0, longest);
        frame.scrollX = scrollX;
    }
    laidOut = std::make_shared<TextLayout>(shown, defaultFormat, frame);
    return *laidOut;
}

void TextField::State::setText(std::string_view text)
{
    content.text = text;
    content.runs.clear();
    // An empty text has no run; textFormat and the layout then fall back on the default format.
    if (!text.empty()) content.runs.push_back({0, text.size(), defaultFormat});
}

TextField::TextField() : mState(std::make_unique<State>()) {}

TextField::TextField(const TextFieldDefinition& definition) : TextField()
{
    State& s = *mState;
    const TextFieldDefinition& d = definition;
    s.defaultFormat = {d.font, d.size, d.color, d.bold, false, d.align, d.leading, d.letterSpacing};
    s.size = {d.box.width, d.box.height};
    s.multiline = d.multiline;
    s.wordWrap = d.wordWrap;
    s.input = d.input;
    s.password = d.password;
    setPosition(d.box.x, d.box.y);
    // Comes last, because the run it makes copies the default format.
    setText(d.text);
}

// Defined here, where State is complete, as unique_ptr needs to delete it.
TextField::~TextField() = default;

const std::string& TextField::text() const { return mState->content.text; }

void TextField::setText(std::string_view text)
{
    mState->html = repaired(text);
    mState->setText(mState->html);
    textChanged();
}

void TextField::appendText(std::string_view added)
{
    if (added.empty()) return;
    const std::string text = repaired(added);
    FormattedText& content = mState->content;
    // Added before the text grows, since the run begins at the old end: 3 bytes after 5 give a run
    // from 5 to 8.
    content.runs.push_back({content.text.size(), content.text.size() + text.size(), mState->defaultFormat});
    content.text += text;
    mState->html += text;
    textChanged();
}

void TextField::setHtmlText(std::string_view html)
{
    mState->html = repaired(html);
    mState->content = parseHtml(mState->html, mState->defaultFormat, mState->styles);
    textChanged();
}

void TextField::setStyleSheet(const std::string& tag, const TextFormat& format)
{
    mState->styles[tag] = format;
    // Parses the kept source again, so that the style reaches text set earlier.
    setHtmlText(std::string(mState->html));
}

const TextFormat& TextField::defaultTextFormat() const { return mState->defaultFormat; }

void TextField::setDefaultTextFormat(const TextFormat& format)
{
    mState->defaultFormat = format;
    // Existing runs keep their formats, but the caret's width and the layout of an empty text
    // depend on the default.
    textChanged();
}

TextFormat TextField::textFormat() const
{
    return mState->content.runs.empty() ? mState->defaultFormat : mState->content.runs.front().format;
}

void TextField::changeTextFormat(const std::function<void(TextFormat&)>& change)
{
    for (TextRun& run : mState->content.runs) change(run.format);
    textChanged();
}

std::uint32_t TextField::textColor() const { return textFormat().color; }

void TextField::setTextColor(std::uint32_t rgb)
{
    mState->defaultFormat.color = rgb;
    // An empty text has no runs to recolour; the default set above then serves the next text.
    changeTextFormat([&](TextFormat& each) { each.color = rgb; });
}

double TextField::textWidth() const { return text().empty() ? 0 : mState->layout().textWidth(); }
double TextField::textHeight() const { return mState->layout().textHeight(); }
int TextField::numLines() const { return mState->layout().numLines(); }

bool TextField::multiline() const { return mState->multiline; }
void TextField::setMultiline(bool value) { mState->multiline = value, textChanged(); }
bool TextField::wordWrap() const { return mState->wordWrap; }
void TextField::setWordWrap(bool value) { mState->wordWrap = value, textChanged(); }
std::string TextField::autoSize() const { return mState->autoSize; }
void TextField::setAutoSize(std::string_view value) { mState->autoSize = value, textChanged(); }
bool TextField::isInput() const { return mState->input; }
void TextField::setInput(bool value) { mState->input = value, textChanged(); }
void TextField::setDisplayAsPassword(bool value) { mState->password = value, textChanged(); }

void TextField::setBackground(bool shown, std::uint32_t rgb)
{
    mState->background = shown ? std::optional(rgb) : std::nullopt;
}

void TextField::setBorder(bool shown, std::uint32_t rgb) { mState->border = shown ? std::optional(rgb) : std::nullopt; }

// A field that sizes itself has its new size, and its place, at once.
void TextField::textChanged()
{
    State& s = *mState;
    s.caret = std::min(s.caret, text().size());
    s.anchor = std::min(s.anchor, text().size());
    s.forgetLayout();
    if (s.autoSize == "none") return;

    const Point old = s.size;
    // Without word wrap the width follows the text; with it the width stays and the height follows
    // the lines.
    if (!s.wordWrap) s.size.x = s.layout().textWidth() + 2 * State::GUTTER;
    s.size.y = s.layout().textHeight() + 2 * State::GUTTER;
    // Scaled, because the position is in the parent's units. A field growing from 40 to 60 at
    // scale 1 moves left by 10 if centred and by 20 if aligned right.
    const double grown = (s.size.x - old.x) * scaleX();
    if (s.autoSize == "center") setX(x() - grown / 2);
    if (s.autoSize == "right") setX(x() - grown);
    // The layout measured above was made for the old box.
    s.forgetLayout();
}

void TextField::setWidth(double value)
{
    // The value includes the scale: 200 at scale 2 makes a box of 100. A scale of 0 can't be
    // divided by, so the value is then taken as it is.
    mState->size.x = scaleX() == 0 ? value : std::max(0.0, value / std::abs(scaleX()));
    textChanged();
}

void TextField::setHeight(double value)
{
    // Unless autoSize is none, textChanged measures the height again and this value gives way.
    mState->size.y = scaleY() == 0 ? value : std::max(0.0, value / std::abs(scaleY()));
    textChanged();
}

Rect TextField::localBounds() const { return {0, 0, mState->size.x, mState->size.y}; }

// Later parts cover earlier ones: background, border, selection, letters, caret.
void TextField::paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const
{
    const State& s = *mState;
    const Rect box = localBounds();
    if (s.background) painter.fillRect(box, *s.background, 1, matrix, color);
    if (s.border) {
        // The left and right sides leave out the corners, so a translucent border isn't painted
        // twice there.
        for (const Rect& side : {Rect{0, 0, box.width, 1}, Rect{0, box.height - 1, box.width, 1},
                                 Rect{0, 1, 1, box.height - 2}, Rect{box.width - 1, 1, 1, box.height - 2}}) {
            painter.fillRect(side, *s.border, 1, matrix, color);
        }
    }

    // Also fills laidOut, which is handed to the painter below.
    const TextLayout& layout = s.layout();
    const bool focused = stage() && stage()->focus().get() == this;
    if (focused && s.caret != s.anchor) {
        const auto [begin, end] = std::minmax({s.shownPosition(s.anchor), s.shownPosition(s.caret)});
        for (Rect rect : layout.selectionRects(begin, end)) {
            // Scrolled text can reach beyond the box, so its selection is cut off at the edges.
            const double left = std::max(rect.x, box.x), right = std::min(rect.right(), box.right());
            if (left < right)
                painter.fillRect({left, rect.y, right - left, rect.height}, SELECTION, 0.6, matrix, color);
        }
    }
    if (!layout.bounds().isEmpty()) painter.draw(s.laidOut, {}, matrix, color);
    if (focused && s.input) painter.fillRect(caretRect(), s.defaultFormat.color, 1, matrix, color);
}

} // namespace rt
