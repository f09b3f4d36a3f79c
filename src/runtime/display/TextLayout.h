#pragma once

#include "runtime/display/Painter.h"
#include "runtime/display/TextFormat.h"

#include <optional>
#include <string>
#include <vector>

struct _PangoLayout;

namespace rt {

// A stretch of text in one format; positions count bytes of the UTF-8 text.
struct TextRun {
    std::size_t begin = 0;
    std::size_t end = 0;
    TextFormat format;
};

struct FormattedText {
    std::string text;
    std::vector<TextRun> runs; // in order, without gaps
};

// A text set in lines: what a text field measures, points into and draws. Never changes.
class TextLayout : public Drawing {
public:
    // How the text lies in its field's coordinates.
    struct Frame {
        Rect box;                // lines are aligned in its width
        bool wrap = false;       // lines break at the box's width
        std::optional<Rect> cut; // nothing is drawn outside
        double scrollX = 0;      // how far the text is pushed to the left
        std::size_t underlineBegin = 0, underlineEnd = 0;
    };
    TextLayout(const FormattedText& text, const TextFormat& emptyFormat, const Frame& frame);
    ~TextLayout() override;

    double textWidth() const { return mSize.x; }
    double textHeight() const { return mSize.y; }
    int numLines() const;

    // Positions are bytes of the text, always between characters.
    std::size_t positionAt(Point point) const;
    Rect caretAt(std::size_t position) const;
    std::vector<Rect> selectionRects(std::size_t begin, std::size_t end) const;
    // The place one line further down (or up); the same position at the last (first) line.
    std::size_t positionByLine(std::size_t position, int lines) const;

    Rect bounds() const override { return mBounds; }
    Image rasterise(double scaleX, double scaleY) const override;

private:
    _PangoLayout* mLayout;
    Point mSize;
    Point mOrigin;
    Rect mBounds;
};

// From the top of a line to its baseline.
double fontAscent(const TextFormat& format);

} // namespace rt
