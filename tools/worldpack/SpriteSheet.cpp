#include "SpriteSheet.h"

#include "Texture.h"

#include "runtime/data/Amf3.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <memory>
#include <numeric>
#include <stdexcept>

namespace worldpack {
namespace {

constexpr int GAP = 2; // so that filtering never reaches a neighbour
constexpr int LARGEST_SIDE = 4096;

void copyPart(const rt::Image& from, const SpriteSheet::Region& region, rt::Image& to)
{
    for (int y = 0; y < region.height; ++y) {
        std::memcpy(&to.pixels[4 * (static_cast<std::size_t>(region.y + y) * to.width + region.x)],
                    &from.pixels[4 * (static_cast<std::size_t>(region.top + y) * from.width + region.left)],
                    static_cast<std::size_t>(region.width) * 4);
    }
}

// Places the regions in rows, the tallest first. False when the sheet is too small.
bool place(std::vector<SpriteSheet::Region>& regions, const std::vector<std::size_t>& tallestFirst, int width,
           int height)
{
    int x = 0, y = 0, rowHeight = 0;
    for (const std::size_t i : tallestFirst) {
        SpriteSheet::Region& region = regions[i];
        if (x + region.width > width) {
            x = 0;
            y += rowHeight + GAP;
            rowHeight = 0;
        }
        if (region.width > width || y + region.height > height) return false;
        region.x = x;
        region.y = y;
        x += region.width + GAP;
        rowHeight = std::max(rowHeight, region.height);
    }
    return true;
}

std::string frameList(const SpriteSheet& sheet)
{
    std::string xml = "<TextureAtlas>";
    for (const SpriteSheet::Region& r : sheet.regions) {
        const auto add = [&](const char* name, int value) {
            xml += std::string(" ") + name + "=\"" + std::to_string(value) + '"';
        };
        xml += "<SubTexture";
        add("x", r.x);
        add("y", r.y);
        add("width", r.width);
        add("height", r.height);
        add("frameX", -r.left);
        add("frameY", -r.top);
        add("frameWidth", sheet.frameWidth);
        add("frameHeight", sheet.frameHeight);
        xml += "/>";
    }
    return xml + "</TextureAtlas>";
}

} // namespace

SpriteSheet::Region seenPart(const rt::Image& frame)
{
    int left = frame.width, top = frame.height, right = 0, bottom = 0;
    for (int y = 0; y < frame.height; ++y) {
        for (int x = 0; x < frame.width; ++x) {
            if (frame.pixels[4 * (static_cast<std::size_t>(y) * frame.width + x) + 3] == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = y + 1;
        }
    }
    if (right == 0) return {0, 0, 1, 1, 0, 0}; // nothing is seen: one clear pixel stands for it
    return {0, 0, right - left, bottom - top, left, top};
}

SpriteSheet packSprites(const std::vector<rt::Image>& frames)
{
    std::vector<SpriteSheet::Region> parts;
    for (const rt::Image& frame : frames) parts.push_back(seenPart(frame));
    return packSprites(frames, std::move(parts));
}

SpriteSheet packSprites(const std::vector<rt::Image>& frames, std::vector<SpriteSheet::Region> parts)
{
    if (frames.empty()) throw std::runtime_error("there are no frames");
    SpriteSheet sheet{{}, std::move(parts), frames[0].width, frames[0].height};

    std::map<std::string, std::size_t> known; // by content
    std::vector<std::size_t> same;            // for each frame its first equal
    for (std::size_t i = 0; i < frames.size(); ++i) {
        if (frames[i].width != sheet.frameWidth || frames[i].height != sheet.frameHeight)
            throw std::runtime_error("frames differ in size");
        const SpriteSheet::Region& part = sheet.regions[i];
        const std::string cut = std::to_string(part.left) + "," + std::to_string(part.top) + "," +
                                std::to_string(part.width) + "," + std::to_string(part.height) + ",";
        same.push_back(known.emplace(cut + rt::md5Hex(frames[i].pixels), i).first->second);
    }
    std::vector<std::size_t> order;
    for (std::size_t i = 0; i < frames.size(); ++i) {
        if (same[i] == i) order.push_back(i);
    }
    std::ranges::stable_sort(order, std::greater{}, [&](std::size_t i) { return sheet.regions[i].height; });

    int width = 32, height = 32;
    while (!place(sheet.regions, order, width, height)) {
        (width <= height ? width : height) *= 2;
        if (height > LARGEST_SIDE || width > LARGEST_SIDE)
            throw std::runtime_error("the frames need a sheet larger than " + std::to_string(LARGEST_SIDE) + " pixels");
    }
    sheet.picture = rt::Image(width, height);
    for (const std::size_t i : order) copyPart(frames[i], sheet.regions[i], sheet.picture);
    for (std::size_t i = 0; i < frames.size(); ++i) sheet.regions[i] = sheet.regions[same[i]];
    return sheet;
}

rt::Bytes makeSpriteBundle(const std::vector<Animation>& animations)
{
    std::string names;
    std::vector<rt::AmfValue> values;
    for (const Animation& animation : animations) {
        const SpriteSheet sheet = packSprites(animation.frames);
        names += (names.empty() ? "" : ",") + animation.name + ".atf," + animation.name + ".xml";
        values.push_back({std::make_shared<const rt::Bytes>(makeTexture(sheet.picture))});
        values.push_back({frameList(sheet)});
    }
    rt::Bytes result = rt::writeAmf3({names});
    for (const rt::AmfValue& value : values) {
        const rt::Bytes bytes = rt::writeAmf3(value);
        result.insert(result.end(), bytes.begin(), bytes.end());
    }
    return result;
}

} // namespace worldpack
