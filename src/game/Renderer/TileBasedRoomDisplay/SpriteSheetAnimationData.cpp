/*
 * Turns one bundle of sprite sheets into animations that can be drawn. readBundle pairs pictures
 * with their frame lists by name, readFrames turns a list into sizes, offsets and texture
 * coordinates, and the constructor refuses an animation that lacks either. The first animation
 * goes to the GPU at once, while the others keep their picture in memory until animation() is
 * asked for them. upload() gives the picture up, so it can run only once for an animation.
 */
#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimationData.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/Stage3DUtils.h"
#include "runtime/data/Amf3.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <pugixml.hpp>

#include <algorithm>
#include <optional>
#include <stdexcept>

namespace game {
namespace {

// What a file holds of an animation, before any of it goes to the GPU.
struct Source {
    std::string name;
    std::optional<ATFData> picture;
    std::string frames; // XML
};

// The bundle starts with a comma-separated list of names, followed by one value for each name in
// the same order. Sources keep the order in which their names first appear, which decides what the
// first animation is.
std::vector<Source> readBundle(const rt::SharedBytes& bytes, const std::string& url)
{
    rt::Amf3Reader reader(*bytes, url);
    const std::string names(reader.read().text());
    std::vector<Source> sources;
    for (const std::string& entry : rt::split(names, ",")) {
        if (entry.empty()) continue; // the list may end with a comma
        // Read before the kind is looked at, since leaving a value unread would shift the names
        // against the values.
        const rt::AmfValue value = reader.read();
        // The name ends at the first dot and the kind begins after the last: "Walk.v2.ATF" gives
        // "Walk" and "atf".
        const std::string name = entry.substr(0, entry.find('.'));
        const std::string kind = rt::lowerCase(entry.substr(entry.rfind('.') + 1));
        if (kind != "atf" && kind != "xml") continue;
        auto source = std::ranges::find(sources, name, &Source::name);
        if (source == sources.end()) source = sources.insert(source, {name, {}, {}});
        if (kind == "atf")
            source->picture.emplace(value.bytes());
        else
            source->frames = value.text();
    }
    return sources;
}

// Needs a source with a picture. On a sheet of 512 by 256, with a scale of 2 and a margin of 10, a
// region at 128,64 of 64 by 32 with frameX -5 is drawn 128 by 64 at an x offset of 5 * 2 - 10 = 0.
// Its texture position is 0.25,0.25 and its texture size 0.125,0.125.
std::vector<SpriteConstants> readFrames(const Source& source, rt::Point& firstSize)
{
    const double scale = ConfigurationManager::scaleUpAnimations();
    const double margin = ConfigurationManager::animationOffest();
    const int sheetWidth = source.picture->width(), sheetHeight = source.picture->height();
    const auto pixels = [](double value) { return static_cast<float>(value); };
    std::vector<SpriteConstants> frames;
    const auto document = rt::parseXml(source.frames, source.name + ".xml");
    for (const pugi::xml_node frame : document->document_element().children("SubTexture")) {
        const auto number = [frame](const char* name) { return frame.attribute(name).as_double(); };
        const rt::Rect region{number("x"), number("y"), number("width"), number("height")};
        if (region.isEmpty() || region.x < 0 || region.y < 0 || region.right() > sheetWidth ||
            region.bottom() > sheetHeight)
            throw std::runtime_error("frame " + std::to_string(frames.size()) + " isn't on its picture");
        if (frames.empty()) firstSize = {region.width * scale, region.height * scale};
        // Regions are cut from larger frames, whose corner lies the margin up and left of the object.
        frames.push_back({pixels(region.width * scale), pixels(region.height * scale),
                          pixels(region.width / sheetWidth), pixels(region.height / sheetHeight),
                          pixels(-number("frameX") * scale - margin), pixels(-number("frameY") * scale - margin),
                          pixels(region.x / sheetWidth), pixels(region.y / sheetHeight)});
    }
    return frames;
}

} // namespace

SpriteSheetAnimationData::SpriteSheetAnimationData(const rt::SharedBytes& bytes, const std::string& url)
{
    for (const Source& source : readBundle(bytes, url)) {
        const auto wrong = [&](const std::string& what) {
            return std::runtime_error(url + ", animation '" + source.name + "': " + what);
        };
        if (!source.picture) throw wrong("there is no picture");
        rt::Point firstSize;
        AnimationData animation{source.name, readFrames(source, firstSize), *source.picture, nullptr};
        if (animation.frames.empty()) throw wrong("there are no frames");
        if (mAnimations.empty()) mRealSize = firstSize;
        mAnimations.push_back(std::move(animation));
    }
    if (mAnimations.empty()) throw std::runtime_error(url + ": there are no animations");
    mAnimations.front().upload();
}

void AnimationData::upload()
{
    // The member is set last: should createTexture throw, it stays null and the picture is still
    // there for another try.
    auto made = std::make_unique<Stage3DResrouce>(picture.width(), picture.height(), picture.width(), picture.height());
    made->stage3DTexture = Stage3DUtils::createTexture(picture, "SpriteSheetAnimation");
    picture.disposeData();
    texture = std::move(made);
}

// The pointers stay set, so animation() doesn't upload these again afterwards; their pictures are
// gone by then.
void SpriteSheetAnimationData::dispose()
{
    for (AnimationData& animation : mAnimations)
        if (animation.texture) animation.texture->dispose();
}

const AnimationData& SpriteSheetAnimationData::animation(std::string_view name)
{
    auto found = std::ranges::find(mAnimations, name, &AnimationData::animationName);
    if (found == mAnimations.end()) found = mAnimations.begin();
    if (!found->texture) found->upload();
    return *found;
}

} // namespace game
