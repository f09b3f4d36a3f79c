/*
 * Turns keys, typed text, input method compositions and pointer presses into changes of a text
 * field's caret, selection and text. Positions are bytes that lie between characters. Anchor and
 * caret bound the selection in either order, and moving them drops the cached layout, because
 * scrolling and the place of the composition depend on the caret. Typing, pasting and deleting
 * meet in edit, which filters, limits and stores the change and then announces it.
 */
#include "runtime/data/Text.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/TextFieldState.h"

#include <SDL_clipboard.h>

namespace rt {

namespace {

bool continuesCharacter(char c) { return (c & 0xc0) == 0x80; }

// Steps back to the first byte of the character that ends at the position. In "aé", bytes 61 c3
// a9, 3 goes past a9 to 1; 0 stays 0.
std::size_t before(const std::string& text, std::size_t at)
{
    while (at > 0 && continuesCharacter(text[--at])) {
    }
    return at;
}

std::size_t after(const std::string& text, std::size_t at)
{
    if (at < text.size()) ++at;
    while (at < text.size() && continuesCharacter(text[at])) ++at;
    return at;
}

// Skips spaces first, then the word before them: in "ab cd " 6 goes to 5 and on to 3. A line break
// counts as part of a word.
std::size_t wordBefore(const std::string& text, std::size_t at)
{
    while (at > 0 && text[at - 1] == ' ') --at;
    while (at > 0 && text[at - 1] != ' ') --at;
    return at;
}

std::size_t wordAfter(const std::string& text, std::size_t at)
{
    while (at < text.size() && text[at] != ' ') ++at;
    while (at < text.size() && text[at] == ' ') ++at;
    return at;
}

std::size_t byteOf(const std::string& text, int character)
{
    return firstCharacters(text, static_cast<std::size_t>(std::max(0, character))).size();
}

std::string clipboardText()
{
    char* held = SDL_GetClipboardText();
    std::string text = held ? held : "";
    // SDL hands over ownership of the string, so it is freed once copied.
    SDL_free(held);
    return text;
}

} // namespace

int TextField::caretIndex() const
{
    return static_cast<int>(characterCount(std::string_view(text()).substr(0, mState->caret)));
}

void TextField::setSelection(int begin, int end)
{
    // begin may be greater than end; the caret goes to end.
    mState->anchor = byteOf(text(), begin);
    mState->caret = byteOf(text(), end);
    mState->forgetLayout();
}

Rect TextField::caretRect() const
{
    Rect caret = mState->layout().caretAt(mState->shownCaret());
    caret.width = std::max(1.0, mState->defaultFormat.size / 14);
    return caret;
}

void TextField::pointAt(Point local, bool extendSelection)
{
    // The conversion still needs the old caret, where the composition is shown, so the new one is
    // stored after it.
    mState->caret = mState->positionOfShown(mState->layout().positionAt(local));
    if (!extendSelection) mState->anchor = mState->caret;
    mState->forgetLayout();
}

// Every change by the player goes through here.
void TextField::edit(std::size_t begin, std::size_t end, std::string_view replacement)
{
    State& s = *mState;
    std::string added(replacement);
    // Read as unsigned, or the bytes of non-ASCII characters could be negative and fall below the
    // space. Tabs and carriage returns go too.
    std::erase_if(added, [&](unsigned char c) { return (c < ' ' && !(c == '\n' && s.multiline)) || c == 0x7f; });
    std::string changed = text().substr(0, begin) + text().substr(end);
    if (maxChars > 0) {
        // What is being replaced no longer counts: with a limit of 5, 5 characters held and 2 of
        // them selected, 2 may come in. The comparison keeps the unsigned difference from wrapping
        // when the text is already over the limit.
        const std::size_t held = characterCount(changed), limit = static_cast<std::size_t>(maxChars);
        added = firstCharacters(added, limit > held ? limit - held : 0);
    }
    if (added.empty() && begin == end) return;

    changed.insert(begin, added);
    // Taken first, because setText replaces the runs with one in the default format.
    const TextFormat format = textFormat();
    s.setText(changed);
    for (TextRun& run : s.content.runs) run.format = format;
    s.html = changed;
    s.caret = s.anchor = begin + added.size();
    // Brings the sizes up to date before listeners hear of the change.
    textChanged();
    Event event("change", true);
    dispatchEvent(event); // a listener may set another text, or drop the field
}

void TextField::typeText(std::string_view utf8)
{
    if (!mState->input) return;
    mState->composition.clear();
    // edit may return without a change, and the old layout would still show the composition.
    mState->forgetLayout();
    // The braces make minmax return copies, which stay put while edit moves anchor and caret.
    const auto [begin, end] = std::minmax({mState->anchor, mState->caret});
    edit(begin, end, utf8);
}

void TextField::editingText(std::string_view composition)
{
    if (!mState->input) return;
    mState->composition = composition;
    // The composition isn't part of the text yet, but a field that sizes itself must make room for
    // it.
    textChanged();
}

void TextField::typeKey(int keyCode, bool shift, bool control)
{
    State& s = *mState;
    // While an input method is at work the keys are its own.
    if (!s.composition.empty()) return;
    const std::string& text = this->text();
    const auto [begin, end] = std::minmax({s.anchor, s.caret});
    const bool selected = begin != end;

    // Comes before the check for input, so text that can't be edited can still be copied. For X
    // the removal follows in the switch.
    if (control && (keyCode == KeyCode::C || keyCode == KeyCode::X) && selected && !s.password) {
        SDL_SetClipboardText(text.substr(begin, end - begin).c_str());
    }
    if (control && keyCode == KeyCode::A) {
        s.anchor = 0;
        s.caret = text.size();
        s.forgetLayout();
    }
    if (!s.input) return;

    const auto moveTo = [&](std::size_t position) {
        s.caret = position;
        if (!shift) s.anchor = position;
        s.forgetLayout();
    };
    // A selection is removed in place of the given range. Without one, at the start or end of the
    // text, the range can be empty and edit returns at once.
    const auto remove = [&](std::size_t from, std::size_t to) { selected ? edit(begin, end, "") : edit(from, to, ""); };
    switch (keyCode) {
    case KeyCode::BACKSPACE: return remove(control ? wordBefore(text, s.caret) : before(text, s.caret), s.caret);
    case KeyCode::DELETE: return remove(s.caret, control ? wordAfter(text, s.caret) : after(text, s.caret));
    case KeyCode::X: return control && selected && !s.password ? edit(begin, end, "") : void();
    case KeyCode::V: return control ? edit(begin, end, clipboardText()) : void();
    case KeyCode::ENTER: return s.multiline ? edit(begin, end, "\n") : void();
    case KeyCode::LEFT:
        if (selected && !shift) return moveTo(begin);
        return moveTo(control ? wordBefore(text, s.caret) : before(text, s.caret));
    case KeyCode::RIGHT:
        if (selected && !shift) return moveTo(end);
        return moveTo(control ? wordAfter(text, s.caret) : after(text, s.caret));
    case KeyCode::UP:
    case KeyCode::DOWN: {
        const int lines = keyCode == KeyCode::UP ? -1 : 1;
        // Lines exist in the shown text, so the caret is converted to it and back.
        return moveTo(s.positionOfShown(s.layout().positionByLine(s.shownPosition(s.caret), lines)));
    }
    case KeyCode::HOME: return moveTo(0);
    case KeyCode::END: return moveTo(text.size());
    default: return;
    }
}

} // namespace rt
