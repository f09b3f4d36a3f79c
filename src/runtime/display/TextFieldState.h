#pragma once

#include "runtime/display/HtmlText.h"
#include "runtime/display/TextField.h"

namespace rt {

struct TextField::State {
    static constexpr double GUTTER = 2; // between box and letters

    FormattedText content;
    std::string html;
    TextFormat defaultFormat;
    std::map<std::string, TextFormat> styles;

    Point size{100, 100};
    std::string autoSize = "none";
    bool multiline = false;
    bool wordWrap = false;
    bool input = false;
    bool password = false;
    std::optional<std::uint32_t> background;
    std::optional<std::uint32_t> border;

    // Bytes of the text. The selection lies between them, in either order.
    std::size_t anchor = 0;
    std::size_t caret = 0;
    std::string composition; // of an input method, shown at the caret
    mutable double scrollX = 0;
    mutable std::shared_ptr<const TextLayout> laidOut; // dropped at every change

    const TextLayout& layout() const;
    void forgetLayout() { laidOut = nullptr; }
    // Positions in the text as it is shown: masked, and with the composition in it.
    std::size_t shownPosition(std::size_t position) const;
    std::size_t positionOfShown(std::size_t shown) const;
    std::size_t shownCaret() const { return shownPosition(caret) + composition.size(); }
    void setText(std::string_view text);

private:
    FormattedText shownText() const;
};

} // namespace rt
