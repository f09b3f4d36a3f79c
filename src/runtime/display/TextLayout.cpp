/*
 * Sets formatted text in lines with Pango, and answers where characters lie and what area the
 * drawing covers. The constructor does the work once: it turns the runs into Pango attributes,
 * measures the lines, places them in the frame and works out the bounds. Queries use the origin to
 * go between the field's coordinates and Pango's own, and take or give positions as bytes of the
 * UTF-8 text. Rasterising draws the same layout, so measured and drawn text agree.
 */
#include "runtime/display/TextLayout.h"

#include "runtime/display/CairoRaster.h"

#include <pango/pangocairo.h>

#include <memory>

namespace rt {

namespace {

using Attributes = std::unique_ptr<PangoAttrList, decltype(&pango_attr_list_unref)>;

// Pango counts 1024 units to the pixel, so 1.5 becomes 1536.
int toPango(double value) { return static_cast<int>(std::lround(value * PANGO_SCALE)); }
double fromPango(int value) { return static_cast<double>(value) / PANGO_SCALE; }

// Letters keep their shape and place at every scale: sizes measured once hold for all.
PangoContext* context()
{
    // Pango's default font map belongs to the calling thread, so each thread makes a context of
    // its own, once, and its layouts share it.
    thread_local PangoContext* const shared = [] {
        PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
        cairo_font_options_t* options = cairo_font_options_create();
        // Hinting would fit letters and their advances to the pixel grid, with different results
        // at different sizes.
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(made, options);
        // Pango has its own copy by now.
        cairo_font_options_destroy(options);
        // Otherwise glyph positions would be rounded to whole pixels.
        pango_context_set_round_glyph_positions(made, false);
        return made;
    }();
    return shared;
}

using FontDescription = std::unique_ptr<PangoFontDescription, decltype(&pango_font_description_free)>;

FontDescription describe(const TextFormat& format)
{
    FontDescription font(pango_font_description_new(), pango_font_description_free);
    pango_font_description_set_family(font.get(), format.font.empty() ? "sans" : format.font.c_str());
    // An absolute size is in device units rather than points. The limits turn a size of 0 into 1.
    pango_font_description_set_absolute_size(font.get(), std::clamp(format.size, 1.0, 1000.0) * PANGO_SCALE);
    pango_font_description_set_weight(font.get(), format.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_font_description_set_style(font.get(), format.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
    return font;
}

void add(PangoAttrList* list, PangoAttribute* attribute, std::size_t begin, std::size_t end)
{
    // Pango counts bytes as well, with the end exclusive. The list takes over the attribute, so it
    // isn't freed here.
    attribute->start_index = static_cast<guint>(begin);
    attribute->end_index = static_cast<guint>(end);
    pango_attr_list_insert(list, attribute);
}

Attributes attributesOf(const FormattedText& text)
{
    Attributes list(pango_attr_list_new(), pango_attr_list_unref);
    for (const TextRun& run : text.runs) {
        // Widens 8 bits to 16: 0xff times 257 is 65535, full strength, and 0x80 gives 32896.
        const auto channel = [&](int shift) { return static_cast<guint16>((run.format.color >> shift & 0xff) * 257); };
        add(list.get(), pango_attr_font_desc_new(describe(run.format).get()), run.begin, run.end);
        add(list.get(), pango_attr_foreground_new(channel(16), channel(8), channel(0)), run.begin, run.end);
        if (run.format.letterSpacing != 0) {
            add(list.get(), pango_attr_letter_spacing_new(toPango(run.format.letterSpacing)), run.begin, run.end);
        }
    }
    return list;
}

} // namespace

TextLayout::TextLayout(const FormattedText& text, const TextFormat& emptyFormat, const Frame& frame)
    : mLayout(pango_layout_new(context()))
{
    // Leading and alignment apply to the layout as a whole, so the first run decides them;
    // emptyFormat serves a text without runs.
    const TextFormat& first = text.runs.empty() ? emptyFormat : text.runs.front().format;
    const Attributes attributes = attributesOf(text);
    if (frame.underlineBegin < frame.underlineEnd) {
        add(attributes.get(), pango_attr_underline_new(PANGO_UNDERLINE_SINGLE), frame.underlineBegin,
            frame.underlineEnd);
    }
    pango_layout_set_text(mLayout, text.text.data(), static_cast<int>(text.text.size()));
    pango_layout_set_attributes(mLayout, attributes.get());
    // No attribute covers an empty text, which gets the height of its line from this font.
    pango_layout_set_font_description(mLayout, describe(first).get());
    pango_layout_set_spacing(mLayout, toPango(first.leading));
    pango_layout_set_alignment(mLayout, first.align == "center"  ? PANGO_ALIGN_CENTER
                                        : first.align == "right" ? PANGO_ALIGN_RIGHT
                                                                 : PANGO_ALIGN_LEFT);
    if (frame.wrap) {
        pango_layout_set_wrap(mLayout, PANGO_WRAP_WORD_CHAR);
        // Pango takes a negative width to mean no wrapping, so a very narrow box still counts as
        // 1.
        pango_layout_set_width(mLayout, toPango(std::max(1.0, frame.box.width)));
    }

    PangoRectangle ink, logical;
    pango_layout_get_extents(mLayout, &ink, &logical);
    // Kept from this first measurement, so the extra room given to several lines below doesn't
    // count as text width.
    mSize = {fromPango(logical.width), fromPango(logical.height)};
    mOrigin = {frame.box.x - frame.scrollX, frame.box.y};
    if (!frame.wrap) {
        // With a box 96 wide and a text of 60, 36 are left over: a centred text moves by 18, one
        // aligned right by 36.
        const double room = frame.box.width - mSize.x;
        // A text too long for its box begins at the left, whatever its alignment.
        if (room > 0) mOrigin.x += first.align == "center" ? room / 2 : first.align == "right" ? room : 0;
        if (numLines() > 1) { // aligned among themselves; spaced letters need some room not to wrap
            pango_layout_set_width(mLayout, logical.width + toPango(1 + std::max(0.0, first.letterSpacing)));
            // Aligning the lines can move their ink, so it is measured again for the bounds.
            pango_layout_get_extents(mLayout, &ink, &logical);
        }
    }

    // Rounds outwards and adds a pixel on each side: ink from 2.3 to 50.2 gives bounds from 1 to
    // 52.
    const double left = std::floor(mOrigin.x + fromPango(ink.x)) - 1,
                 top = std::floor(mOrigin.y + fromPango(ink.y)) - 1;
    mBounds = {left, top, std::ceil(mOrigin.x + fromPango(ink.x + ink.width)) + 1 - left,
               std::ceil(mOrigin.y + fromPango(ink.y + ink.height)) + 1 - top};
    // A text of spaces leaves no ink, and empty bounds let paint skip the drawing.
    if (ink.width == 0 || ink.height == 0) {
        mBounds = {};
    } else if (frame.cut) {
        // Keeps the part that bounds and cut share. If they don't meet, a side comes out zero or
        // negative and the bounds are reset.
        const double x = std::max(mBounds.x, frame.cut->x), y = std::max(mBounds.y, frame.cut->y);
        mBounds = {x, y, std::min(mBounds.right(), frame.cut->right()) - x,
                   std::min(mBounds.bottom(), frame.cut->bottom()) - y};
        if (mBounds.isEmpty()) mBounds = {};
    }
}

// Gives back the reference that the constructor got from pango_layout_new.
TextLayout::~TextLayout() { g_object_unref(mLayout); }

int TextLayout::numLines() const { return pango_layout_get_line_count(mLayout); }

std::size_t TextLayout::positionAt(Point point) const
{
    int index = 0, trailing = 0;
    // Yields the first byte of the character hit and, for a point in its trailing half, how many
    // characters to step on. A point outside the text gets the nearest place.
    pango_layout_xy_to_index(mLayout, toPango(point.x - mOrigin.x), toPango(point.y - mOrigin.y), &index, &trailing);
    const char* text = pango_layout_get_text(mLayout);
    return static_cast<std::size_t>(g_utf8_offset_to_pointer(text + index, trailing) - text);
}

Rect TextLayout::caretAt(std::size_t position) const
{
    PangoRectangle strong;
    pango_layout_get_cursor_pos(mLayout, static_cast<int>(position), &strong, nullptr);
    // The width is 0 here; the field decides how thick its caret is.
    return {mOrigin.x + fromPango(strong.x), mOrigin.y + fromPango(strong.y), 0, fromPango(strong.height)};
}

std::vector<Rect> TextLayout::selectionRects(std::size_t begin, std::size_t end) const
{
    std::vector<Rect> rects;
    const std::unique_ptr<PangoLayoutIter, decltype(&pango_layout_iter_free)> line(pango_layout_get_iter(mLayout),
                                                                                   pango_layout_iter_free);
    do {
        PangoRectangle logical;
        pango_layout_iter_get_line_extents(line.get(), nullptr, &logical);
        int* ranges = nullptr;
        int count = 0;
        // Text of mixed direction can give several ranges in one line. They come as pairs of start
        // and end, in an array that must be freed here.
        pango_layout_line_get_x_ranges(pango_layout_iter_get_line_readonly(line.get()), static_cast<int>(begin),
                                       static_cast<int>(end), &ranges, &count);
        for (int i = 0; i < count; ++i) {
            rects.push_back({mOrigin.x + fromPango(ranges[2 * i]), mOrigin.y + fromPango(logical.y),
                             fromPango(ranges[2 * i + 1] - ranges[2 * i]), fromPango(logical.height)});
        }
        g_free(ranges);
    } while (pango_layout_iter_next_line(line.get()));
    std::erase_if(rects, [](const Rect& rect) { return rect.isEmpty(); });
    return rects;
}

std::size_t TextLayout::positionByLine(std::size_t position, int lines) const
{
    int line = 0, x = 0;
    // Keeps the horizontal place: x is read in the current line and looked up in the target line,
    // in both counted from the line's own left edge.
    pango_layout_index_to_line_x(mLayout, static_cast<int>(position), false, &line, &x);
    PangoLayoutLine* target = pango_layout_get_line_readonly(mLayout, line + lines);
    // Pango returns null above the first line and below the last.
    if (!target) return position;
    int index = 0, trailing = 0;
    pango_layout_line_x_to_index(target, x, &index, &trailing);
    const char* text = pango_layout_get_text(mLayout);
    return static_cast<std::size_t>(g_utf8_offset_to_pointer(text + index, trailing) - text);
}

Image TextLayout::rasterise(double scaleX, double scaleY) const
{
    return rasteriseWithCairo(mBounds, scaleX, scaleY, [this](cairo_t* cairo) {
        // Pango draws from its own corner, so moving to the origin puts the ink where mBounds has
        // it.
        cairo_translate(cairo, mOrigin.x, mOrigin.y);
        pango_cairo_show_layout(cairo, mLayout);
    });
}

double fontAscent(const TextFormat& format)
{
    // Uses the same context and font description as the layouts, so the ascent fits the lines they
    // set.
    const std::unique_ptr<PangoFontMetrics, decltype(&pango_font_metrics_unref)> metrics(
        pango_context_get_metrics(context(), describe(format).get(), nullptr), pango_font_metrics_unref);
    return fromPango(pango_font_metrics_get_ascent(metrics.get()));
}

} // namespace rt
