#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/MovieClip.h"
#include "runtime/files/Files.h"

#include <memory>
#include <string>
#include <string_view>

namespace worldpack {

// A clip file, opened to make pictures of its parts. Any thread may use its own.
class Art {
public:
    Art(const rt::Path& symbols, std::string_view svg, const std::string& name); // throws naming the file
    ~Art();

    const std::shared_ptr<rt::MovieClip>& root() const { return mRoot; }
    const rt::Rect& view() const { return mRoot->definition().view; } // the file's picture area
    // A part by dotted path; null when there is none.
    std::shared_ptr<rt::DisplayObject> part(std::string_view path) const;
    std::shared_ptr<rt::MovieClip> clip(std::string_view path) const;
    void show(rt::MovieClip& clip, int frame) const;
    // The clip and everything in it, as when all have played so long.
    void showDeep(rt::MovieClip& clip, int frame) const;

private:
    std::shared_ptr<rt::MovieClip> mRoot;
};

// `area` of the node's own coordinates, so many pixels a unit.
rt::Image render(const rt::DisplayObject& node, const rt::Rect& area, double scale);

} // namespace worldpack
