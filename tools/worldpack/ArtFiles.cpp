/*
 * Rewrites clip files as text and prepares files for delivery. Each SVG function parses the text,
 * changes the tree and writes it out again, so the results can be fed from one into the next and
 * the given text stays as it was. Parts are found by name within "mainSymbol". The other functions
 * encode pictures and put files beside their zipped copies.
 */
#include "ArtFiles.h"

#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"
#include "runtime/data/Zip.h"

#include <SDL_image.h>
#include <pugixml.hpp>

#include <memory>
#include <sstream>
#include <stdexcept>

namespace worldpack {
namespace {

constexpr std::string_view DEVICE_FORMAT = "_etc"; // runs off a device ask for "_debug", and get the same

pugi::xml_node named(pugi::xml_node inside, const std::string& name)
{
    return inside.find_node([&](pugi::xml_node node) {
        // "data-name" goes before "id" when a node has both. The search covers all descendants,
        // and an empty node comes back when nothing matches.
        return (node.attribute("data-name") ? node.attribute("data-name") : node.attribute("id")).value() == name;
    });
}

std::string written(const pugi::xml_document& document)
{
    std::ostringstream text;
    // Raw format adds no indentation, which could otherwise show up as blanks in text.
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
    return text.str();
}

// Frames and labels that the drawn groups have brought, as one line for all.
void keepFrames(pugi::xml_node part)
{
    std::string labels = part.attribute("data-labels").value();
    int frames = part.attribute("data-frames").as_int(1);
    int next = 1;
    for (const pugi::xml_node child : part.children()) {
        if (!child.attribute("data-label") && !child.attribute("data-frame")) continue;
        // A child without a frame of its own follows the one before. Children "3-7" labelled a,
        // then an unnumbered one labelled b, give the labels "3 a, 4 b" and 4 frames.
        const int frame = child.attribute("data-frame").as_int(next); // "3-7" reads as 3
        const std::string label = child.attribute("data-label").value();
        if (!label.empty()) labels += (labels.empty() ? "" : ", ") + std::to_string(frame) + ' ' + label;
        next = frame + 1;
        frames = std::max(frames, frame);
    }
    const auto set = [&](const char* name, const std::string& value) {
        part.remove_attribute(name);
        // Empty values leave the attribute out altogether, so a part with a single frame carries
        // no "data-frames".
        if (!value.empty()) part.append_attribute(name) = value.c_str();
    };
    set("data-labels", labels);
    set("data-frames", frames > 1 ? std::to_string(frames) : "");
}

} // namespace

void addWithArchive(Files& files, const std::string& path, rt::Bytes content)
{
    // The archive holds one entry, named without its folders.
    const std::string name = path.substr(path.rfind('/') + 1);
    rt::Bytes archive = rt::writeZip({{name, std::make_shared<const rt::Bytes>(content)}});
    // The last "_etc" in the path is replaced: "x/hat_etc.png" is also stored as
    // "x/hat_debug.png.zip". The entry inside keeps its "_etc" name.
    if (const std::size_t format = path.rfind(DEVICE_FORMAT); format != std::string::npos)
        files[std::string(path).replace(format, DEVICE_FORMAT.size(), "_debug") + ".zip"] = archive;
    // The moves come last, since the archive and the content are both still copied above.
    files[path + ".zip"] = std::move(archive);
    files[path] = std::move(content);
}

rt::Bytes encodeJpeg(const rt::Image& picture)
{
    constexpr int QUALITY = 90;
    // A memory stream can't grow, so the buffer has the size of the raw pixels and 64 KiB more for
    // headers and tiny pictures.
    rt::Bytes out(picture.pixels.size() + 65536);
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(picture.pixels.data()), picture.width,
                                           picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    SDL_RWops* memory = SDL_RWFromMem(out.data(), static_cast<int>(out.size()));
    // The 0 keeps SDL_image from closing the stream, which is still asked for its position, the
    // number of bytes written.
    const bool saved = surface && memory && IMG_SaveJPG_RW(surface.get(), memory, 0, QUALITY) == 0;
    const Sint64 size = memory ? SDL_RWtell(memory) : 0;
    if (memory) SDL_RWclose(memory);
    if (!saved) throw std::runtime_error(std::string("can't write a JPEG: ") + SDL_GetError());
    out.resize(static_cast<std::size_t>(size));
    return out;
}

std::string withoutDrawings(const std::string& svg, const std::vector<std::string>& parts)
{
    const auto document = rt::parseXml(svg, "clip");
    const pugi::xml_node main = named(document->document_element(), "mainSymbol");
    for (const std::string& name : parts) {
        pugi::xml_node part = named(main, name);
        // Names that the clip doesn't have are passed over.
        if (!part) continue;
        // Has to come before the children are removed, because it gathers the frames and labels
        // from them.
        keepFrames(part);
        part.remove_children();
    }
    return written(*document);
}

std::string withMovedPart(const std::string& svg, const std::string& part, int x, int y)
{
    const auto document = rt::parseXml(svg, "clip");
    pugi::xml_node moved = named(named(document->document_element(), "mainSymbol"), part);
    if (!moved.attribute("transform")) moved.append_attribute("transform");
    const std::string place = "translate(" + std::to_string(x) + " " + std::to_string(y) + ")";
    // Put behind an existing transform, the shift counts in the part's own units: after
    // "scale(2)", a shift of 10 moves it by 20 outside.
    moved.attribute("transform") = (moved.attribute("transform").value() + place).c_str();
    return written(*document);
}

std::string withCollision(const std::string& svg, const std::vector<std::pair<int, int>>& tiles)
{
    const auto document = rt::parseXml(svg, "clip");
    pugi::xml_node main = named(document->document_element(), "mainSymbol");
    // The "walkable" part gives way to the markers; when there is none, nothing is removed.
    main.remove_child(named(main, "walkable"));
    pugi::xml_node collision = main.append_child("g");
    collision.append_attribute("id") = "collision";
    for (const auto& [x, y] : tiles) {
        pugi::xml_node marker = collision.append_child("g");
        marker.append_attribute("id") = ("t" + std::to_string(x) + "_" + std::to_string(y)).c_str();
        // A step in x goes right and down, a step in y left and down, each by half a tile's width
        // across and a quarter down. Tile 3, 1 lies half a width right and one width down.
        // Multiplying before dividing loses less to whole numbers.
        const std::string place =
            std::to_string((x - y - 1) * TILE_WIDTH / 2) + " " + std::to_string((x + y) * TILE_WIDTH / 4);
        marker.append_attribute("transform") = ("translate(" + place + ")").c_str();
    }
    return written(*document);
}

std::string enlarged(const std::string& svg, double times)
{
    const auto document = rt::parseXml(svg, "clip");
    pugi::xml_node root = document->document_element();
    std::string view = root.attribute("viewBox").value();
    // Without a viewBox, the area starts at 0, 0 and has the given width and height.
    if (view.empty())
        view = std::string("0 0 ") + root.attribute("width").value() + ' ' + root.attribute("height").value();
    std::istringstream numbers(view);
    std::string box;
    for (double number; numbers >> number;) box += (box.empty() ? "" : " ") + rt::numberToText(number * times);
    // The old width and height would contradict the new viewBox. Twice "0 0 100 50" becomes "0 0
    // 200 100", with the drawing scaled by 2 in a group.
    for (const char* attribute : {"width", "height", "viewBox"}) root.remove_attribute(attribute);
    root.append_attribute("viewBox") = box.c_str();

    pugi::xml_node group = root.append_child("g");
    group.append_attribute("transform") = ("scale(" + rt::numberToText(times) + ")").c_str();
    // The new group is the last child, so the loop ends there and never moves it into itself. The
    // next sibling is fetched first, because moving a child takes it out of this row.
    for (pugi::xml_node child = root.first_child(); child != group;) {
        const pugi::xml_node next = child.next_sibling();
        group.append_move(child);
        child = next;
    }
    return written(*document);
}

} // namespace worldpack
