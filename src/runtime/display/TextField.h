#pragma once

#include "runtime/display/ClipDefinition.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Fonts.h"
#include "runtime/display/TextFormat.h"

#include <functional>

namespace rt {

// A text of one or more lines; sizes are valid as soon as the text is set. An input
// field edits it with caret, selection and the system's input method, and raises
// "change" after each edit.
class TextField : public DisplayObject {
public:
    TextField();
    explicit TextField(const TextFieldDefinition& definition);
    ~TextField() override;

    const std::string& text() const;
    void setText(std::string_view text);
    void appendText(std::string_view text);
    // <br/>, <p>, <b>, <i>, <font color size face>; entities are decoded. Broken markup shows as text.
    void setHtmlText(std::string_view html);
    void setStyleSheet(const std::string& tag, const TextFormat& format); // for example "p"

    const TextFormat& defaultTextFormat() const; // applies to texts set later
    void setDefaultTextFormat(const TextFormat& format);
    TextFormat textFormat() const;
    // Of the text as it is, and what differs within it otherwise stays.
    void changeTextFormat(const std::function<void(TextFormat&)>& change);
    std::uint32_t textColor() const;
    void setTextColor(std::uint32_t rgb);

    double textWidth() const;
    double textHeight() const;
    int numLines() const;

    bool multiline() const;
    void setMultiline(bool value);
    bool wordWrap() const;
    void setWordWrap(bool value);
    std::string autoSize() const; // none, left, center, right
    void setAutoSize(std::string_view value);
    void setBackground(bool shown, std::uint32_t rgb = 0xffffff);
    void setBorder(bool shown, std::uint32_t rgb = 0);

    bool selectable = false;
    bool isInput() const;
    void setInput(bool value);
    void setDisplayAsPassword(bool value);
    int maxChars = 0;       // 0: no limit
    int caretIndex() const; // counts characters
    void setSelection(int begin, int end);
    Rect caretRect() const; // where an input method shows its choices

    // The width of a text field is its box; setting it doesn't scale the letters.
    void setWidth(double value) override;
    void setHeight(double value) override;
    Rect localBounds() const override;
    void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const override;

    // Called by the stage while this field has the focus.
    void typeText(std::string_view utf8);
    void editingText(std::string_view composition); // unfinished input of an input method
    void typeKey(int keyCode, bool shift, bool control);
    void pointAt(Point local, bool extendSelection);

private:
    void textChanged();
    void edit(std::size_t begin, std::size_t end, std::string_view replacement);

    struct State;
    std::unique_ptr<State> mState;
};

} // namespace rt
