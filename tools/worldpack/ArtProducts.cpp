/*
 * Lists what has to be made from the drawings of loader screens, rooms, objects and other
 * pictures, and knows how to make it. artProducts pairs source files with a maker that runs later,
 * when the product's function is called: it reads the SVG through World, draws parts of it with
 * Art and returns the files by name. These functions hold a reference to the World, so it has to
 * outlive the products. Where places or frames are still needed, a clip file goes along with the
 * textures, stripped of what they show. The order in artProducts matters, because a source that is
 * already listed is skipped.
 */
#include "Art.h"
#include "ArtFiles.h"
#include "Gif.h"
#include "QuestIcons.h"
#include "RoomThing.h"
#include "SpriteSheet.h"
#include "Texture.h"
#include "World.h"

#include "runtime/data/Xml.h"

#include <algorithm>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <stdexcept>

namespace worldpack {
namespace {

constexpr const char* TEXTURE = "_etc.atf";

// ---- things in rooms

void addTexture(Files& files, const std::string& path, const rt::Image& picture)
{
    addWithArchive(files, path, makeTexture(picture));
}

// The file's picture area, in the coordinates of a part that may have been moved.
rt::Rect seenArea(const Art& art, const rt::DisplayObject& part)
{
    // A part at (30, 40) in a view of 200 by 100 gives {-30, -40, 200, 100}, the same area as the
    // part sees it. Without the shift its texture would be off by the part's position.
    return {-part.x(), -part.y(), art.view().width, art.view().height};
}

// One picture for each labelled state, or a single one, and beside it which pixels can be hit.
void addStates(Files& files, const std::string& path, const Art& art, rt::MovieClip& image)
{
    const rt::Rect area = seenArea(art, image);
    const auto add = [&](const std::string& name) {
        const rt::Image picture = render(image, area, 1);
        addTexture(files, name + TEXTURE, picture);
        // Made from the same rendering as the texture, so that the two agree pixel for pixel.
        files[name + ".gif"] = makeCollisionGif(picture);
    };
    const auto& labels = image.currentLabels();
    if (labels.empty()) add(path);
    // The files are numbered by the label's place in the list, not by its name: with the labels
    // "off" and "on", the second state becomes path.1_etc.atf and path.1.gif. Reordering the
    // labels in a drawing therefore swaps its files.
    for (std::size_t i = 0; i < labels.size(); ++i) {
        art.show(image, labels[i].frame);
        add(path + "." + std::to_string(i));
    }
}

// Each label begins an animation that ends before the next.
void addAnimations(Files& files, const std::string& path, const Art& art, rt::MovieClip& clip)
{
    constexpr double MARGIN = 75; // the game draws the frames so much further up and left
    const rt::Rect seen = seenArea(art, clip);
    // A view of 200 by 100 becomes 350 by 250. The margin has to be the same on both sides and for
    // all frames, or the animation would shift against its place in the room.
    const rt::Rect area{seen.x - MARGIN, seen.y - MARGIN, seen.width + 2 * MARGIN, seen.height + 2 * MARGIN};
    const auto& labels = clip.currentLabels();
    if (labels.empty()) throw std::runtime_error("\"anim\" has no labels, expected one an animation, as \"idle\"");
    std::vector<Animation> animations;
    for (std::size_t i = 0; i < labels.size(); ++i) {
        // Frames count from 1 and `end` is the first one that no longer belongs. Labels at 1 and
        // 11 in a clip of 20 frames give 1 to 10 and 11 to 20. Of two labels on the same frame,
        // the earlier gets an animation without frames.
        const int end = i + 1 < labels.size() ? labels[i + 1].frame : clip.totalFrames() + 1;
        Animation& animation = animations.emplace_back(Animation{labels[i].name, {}});
        for (int frame = labels[i].frame; frame < end; ++frame) {
            art.showDeep(clip, frame);
            animation.frames.push_back(render(clip, area, 1));
        }
    }
    addWithArchive(files, path + "_etc.amf", makeSpriteBundle(animations));
}

// The store shows buildings by a small picture.
void addThumbnail(Files& files, const std::string& path, const Art& art, const rt::DisplayObject& image)
{
    constexpr double SIDE = 100;
    const rt::Rect area = seenArea(art, image);
    // The longer side decides, so the shape is kept: 400 by 200 is drawn at 0.25 and becomes 100
    // by 50, and 200 by 100 in the HD file.
    const double scale = SIDE / std::max(area.width, area.height);
    files[path + ".thumbnail.png"] = rt::encodePng(render(image, area, scale));
    files[path + ".thumbnail.HD.png"] = rt::encodePng(render(image, area, scale * 2));
}

// A drawing needs a footprint and either an image or an animation; otherwise this throws before
// anything is drawn. If it has both, the image wins, and "anim" is still taken out of the clip
// file. The names in the result start with `path`, which lets sharedObjects put a room's folder in
// front of them.
Files roomObject(const World& world, const std::string& source, const std::string& path)
{
    const std::string svg = world.text(source);
    const Art art(world.folder() / "symbols", svg, source);
    Files files;
    const auto image = art.clip("mainSymbol.image");
    const auto animation = art.clip("mainSymbol.anim");
    if (!image && !animation)
        throw std::runtime_error("has neither \"mainSymbol.image\" nor \"mainSymbol.anim\" to draw");
    if (!art.part("mainSymbol.footprint")) throw std::runtime_error("has no \"mainSymbol.footprint\" to stand on");
    if (image) {
        // Comes before addStates, which moves the image on to its last labelled state; the
        // thumbnail shows the state it starts with.
        if (source.starts_with("objects/Store/") && path.ends_with("_e")) addThumbnail(files, path, art, *image);
        addStates(files, path, art, *image);
    } else {
        addAnimations(files, path, art, *animation);
    }
    if (const auto shadow = art.part("mainSymbol.shadow")) {
        const rt::Rect bounds = shadow->localBounds();
        // Begins at the shadow's own origin, not at its bounds, so the texture can be placed where
        // the shadow part is. A shadow that reaches from 10 to 60 gives a picture 60 wide with 10
        // clear columns. What lies left of or above the origin is cut off.
        addTexture(files, path + ".shadow" + TEXTURE, render(*shadow, {0, 0, bounds.right(), bounds.bottom()}, 1));
    }
    files[path + ".svg"] = rt::toBytes(withoutDrawings(svg, {"image", "anim", "shadow"}));
    return files;
}

// Things that stand in several rooms are drawn once, in objects/Shared. A room's own drawing of
// the same name comes first.
std::vector<Product> sharedObjects(const World& world)
{
    const std::vector<std::string> files = world.files("objects/Shared/", ".svg");
    if (files.empty()) return {};
    std::map<std::string, std::set<std::string>> roomsOf; // by "cat_s"
    const auto rooms = rt::parseXml(world.text("content/rooms/rooms.xml"), "rooms/rooms.xml");
    const auto add = [&](const std::string& room, const RoomThing& thing) {
        const std::string name = thing.drawing(), own = "objects/" + room + "/" + name + ".svg";
        // A room that has its own file isn't listed as a user, so the shared copy can't overwrite
        // what roomObject makes from that file under the same name.
        if (!std::filesystem::exists(world.folder() / own)) roomsOf[name].insert(room);
    };
    for (const pugi::xml_node room : rooms->document_element().children("room"))
        for (const pugi::xml_node object : room.child("interactiveObjects").children("object"))
            add(room.attribute("name").value(), {object});
    // The ending leaves out the first letter to match both "Quests.xml" and "quests.xml".
    for (const std::string& file : world.files("content", "uests.xml")) {
        const auto quests = rt::parseXml(world.text("content/" + file), file);
        // A quest may change how a thing looks, so a drawing can be needed in a room whose own
        // description doesn't mention it.
        for (const QuestState& state : statesOf(quests->document_element()))
            add(state.room, {findThing(rooms->document_element(), state.room, state.thing), state.change});
    }
    std::vector<Product> products;
    for (const std::string& file : files) {
        const std::string source = "objects/Shared/" + file, name = file.substr(0, file.size() - 4);
        std::string recipe;
        // The set is sorted, so the same rooms give the same text whatever order they were found
        // in, while a room more or less changes it although the drawing stayed as it was. A
        // drawing that no room uses has an empty recipe and makes no files.
        for (const std::string& room : roomsOf[name]) recipe += room + " ";
        // Takes its own copy of the rooms, since roomsOf is gone when this runs. The drawing is
        // rendered once and its files are then copied into the folders of the rooms.
        products.push_back({source, world.withSymbols(source), recipe, [&world, source, name, users = roomsOf[name]] {
                                Files all;
                                const Files drawn = roomObject(world, source, name);
                                for (const std::string& room : users)
                                    for (const auto& [path, bytes] : drawn)
                                        all[world.assets() + "Items/Room/" + room + "/" + path] = bytes;
                                return all;
                            }});
    }
    return products;
}

// ---- rooms

// The tiles of the picture, and of a margin around it, that the drawing leaves out.
std::vector<std::pair<int, int>> blockedTiles(const rt::DisplayObject& walkable, rt::Point start, const rt::Rect& area)
{
    constexpr double MARGIN = TILE_WIDTH;
    constexpr int MOST_TILES = 60; // each way
    // The pixel lookup below takes positions in the room as pixels, which holds because this is
    // drawn at scale 1 and the areas that room() passes begin at 0, 0.
    const rt::Image floor = render(walkable, area, 1);
    std::vector<std::pair<int, int>> blocked;
    for (int x = 0; x < MOST_TILES; ++x) {
        for (int y = 0; y < MOST_TILES; ++y) {
            // The middle of the tile, despite the names. A step in x goes 42 right and 21 down, a
            // step in y 42 left and 21 down, and the + 1 leads from the tile's top corner to its
            // middle. With the start at (500, 100), tile (2, 1) lies at (542, 184).
            const double left = start.x + (x - y) * TILE_WIDTH / 2.0, top = start.y + (x + y + 1) * TILE_WIDTH / 4.0;
            if (left < -MARGIN || top < -MARGIN || left > area.width + MARGIN || top > area.height + MARGIN) continue;
            // Tiles in the margin have no pixel to look at and count as blocked, which closes the
            // room off at its edges. Inside, a tile is free if its middle is at least half opaque
            // in the drawing.
            if (area.contains({left, top})) {
                const auto pixel = static_cast<std::size_t>(top) * floor.width + static_cast<std::size_t>(left);
                if (floor.pixels[4 * pixel + 3] >= 128) continue;
            }
            blocked.emplace_back(x, y);
        }
    }
    return blocked;
}

// On white, as the game shows it; an opaque texture takes half the memory.
rt::Image opaque(rt::Image picture)
{
    // The colours aren't multiplied by alpha beforehand, so this does it: 200 at alpha 128 becomes
    // (200 * 128 + 255 * 127) / 255 = 227. Fully clear pixels turn white.
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
        const unsigned alpha = picture.pixels[i + 3];
        for (std::size_t channel = i; channel < i + 3; ++channel)
            picture.pixels[channel] =
                static_cast<std::uint8_t>((picture.pixels[channel] * alpha + 255 * (255 - alpha)) / 255);
        picture.pixels[i + 3] = 255;
    }
    return picture;
}

// Background and starting point are required; foreground, walkable and bgImageSize may be missing.
// The parts are drawn from the unchanged SVG, while `clip` is edited step by step and written
// last, so taking a drawing out of it doesn't affect the textures.
Files room(const World& world, const std::string& source, const std::string& path)
{
    const std::string svg = world.text(source);
    const Art art(world.folder() / "symbols", svg, source);
    const auto background = art.part("mainSymbol.background");
    if (!background) throw std::runtime_error("has no \"mainSymbol.background\"");
    const auto start = art.part("mainSymbol.tileMapStartingPoint");
    if (!start) throw std::runtime_error("has no \"mainSymbol.tileMapStartingPoint\"");

    rt::Rect area{0, 0, 1500, 1100};
    if (path.ends_with("/Private")) area = {0, 0, 2048, 1750};
    // This marker's position is the size: put at (1800, 1200), it makes the room 1800 by 1200. It
    // goes before both sizes above.
    if (const auto size = art.part("mainSymbol.bgImageSize")) area = {0, 0, size->x(), size->y()};

    Files files;
    std::string clip = withoutDrawings(svg, {"background", "foreground"});
    rt::Rect front; // what there is of the foreground
    const auto foreground = art.part("mainSymbol.foreground");
    if (foreground) {
        const rt::Rect bounds = foreground->localBounds();
        // Rounded down to whole units because withMovedPart takes integers, and the texture has to
        // begin exactly where the part is put. Bounds from 12.7 to 300 give 12 and a width of 288.
        // Anything left of or above the room's corner is cut off.
        const double left = std::max(0.0, std::floor(bounds.x)), top = std::max(0.0, std::floor(bounds.y));
        front = {left, top, bounds.right() - left, bounds.bottom() - top};
        clip = withMovedPart(clip, "foreground", static_cast<int>(left), static_cast<int>(top));
    }
    constexpr std::pair<const char*, double> QUALITIES[] = {{TEXTURE, 1}, {"_etc.HD.atf", 2}};
    // Both qualities share the one clip file, so its positions stay in units of the drawing and
    // aren't scaled.
    for (const auto& [ending, scale] : QUALITIES) {
        addTexture(files, path + ending, opaque(render(*background, area, scale)));
        if (foreground) addTexture(files, path + ".FG" + ending, render(*foreground, front, scale));
    }
    if (const auto walkable = art.part("mainSymbol.walkable"))
        clip = withCollision(clip, blockedTiles(*walkable, {start->x(), start->y()}, area));
    files[path + ".svg"] = rt::toBytes(clip);
    return files;
}

// ---- pictures

Files picture(const World& world, const std::string& source, const std::string& target)
{
    const Art art(world.folder() / "symbols", world.text(source), source);
    Files files{{target + ".png", rt::encodePng(render(*art.root(), art.view(), 1))}};
    if (source.starts_with("assets/Rooms/")) // the game asks for them by device
        files[target + ".HD.png"] = rt::encodePng(render(*art.root(), art.view(), 2));
    return files;
}

Files loader(const World& world, const std::string& source, const std::string& path)
{
    const Art art(world.folder() / "symbols", world.text(source), source);
    constexpr std::pair<const char*, double> HEIGHTS[] = {{".jpg", 768}, {".HD.jpg", 1080}, {".phone.jpg", 640}};
    Files files;
    for (const auto& [ending, height] : HEIGHTS) {
        files[path + ending] = encodeJpeg(render(*art.root(), art.view(), height / art.view().height));
    }
    return files;
}

// Clips that the game asks for by device; they are the same drawing unless there is a file of that name.
constexpr const char* LARGE_ON_HD[] = {"Icons/Chapters/", "Icons/MapThumbs/", "Icons/Quests/", "Narrators/", "Prize/"};
constexpr const char* OWN_ON_PHONES[] = {"Icons/MapThumbs/"};
constexpr const char* LARGER_ON_PHONES[] = {"Icons/Chapters/"}; // like the windows that show them

Files clip(const World& world, const std::string& source, const std::string& path)
{
    const std::string svg = world.text(source);
    Art(world.folder() / "symbols", svg, source); // throws when it can't be read
    Files files{{path + ".svg", rt::toBytes(svg)}};
    const auto add = [&](const auto& folders, const std::string& ending, const std::string& content) {
        const bool wanted = std::ranges::any_of(
            folders, [&](const char* folder) { return source.starts_with(std::string("assets/") + folder); });
        const std::string own = source.substr(0, source.size() - 4) + ending;
        // If there is a file of that name, it is a source of its own and becomes a product that
        // writes this very path; adding it here too would have two products make the same file.
        if (wanted && !std::filesystem::exists(world.folder() / own)) files[path + ending] = rt::toBytes(content);
    };
    // A file that is itself such a variant is passed on as it is, or "a.HD.svg" would bring forth
    // "a.HD.HD.svg".
    if (source.ends_with(".HD.svg") || source.ends_with(".phone.svg")) return files;
    add(LARGE_ON_HD, ".HD.svg", enlarged(svg, 2));
    add(OWN_ON_PHONES, ".phone.svg", svg);
    add(LARGER_ON_PHONES, ".phone.svg", enlarged(svg, 1.25));
    return files;
}

std::vector<Product> borrowedIcons(const World& world)
{
    std::vector<Product> products;
    const QuestIcons icons(world);
    for (const std::string& name : icons.names()) {
        const std::string source = icons.source(name);
        // Names without a source have nothing to be made from.
        if (source.empty() || QuestIcons::isOwn(source)) continue;
        const std::string path = world.assets() + "Icons/Quests/" + name;
        products.push_back(
            {"icon " + name, world.withSymbols(source), path, [&world, source, path] {
                 const std::string icon = QuestIcons::drawn(world.text(source));
                 return Files{{path + ".svg", rt::toBytes(icon)}, {path + ".HD.svg", rt::toBytes(enlarged(icon, 2))}};
             }});
    }
    return products;
}

using Maker = Files (*)(const World&, const std::string& source, const std::string& path);

} // namespace

std::vector<Product> artProducts(const World& world)
{
    // These come first, and their sources are passed over below: roomObject would otherwise write
    // them to a room folder called "Shared".
    std::vector<Product> products = sharedObjects(world);
    const auto add = [&](const std::string& folder, const std::string& ending, const std::string& target, Maker make) {
        for (const std::string& file : world.files(folder, ending)) {
            const std::string source = folder + file;
            if (source.starts_with("objects/Shared/")) continue;
            const std::string path = target + file.substr(0, file.size() - ending.size());
            if (std::ranges::any_of(products, [&](const Product& known) { return known.name == source; })) continue;
            products.push_back({source, world.withSymbols(source), path,
                                [&world, make, source, path] { return make(world, source, path); }});
        }
    };
    add("loader/", ".svg", "package/loader/", loader);
    add("rooms/", ".svg", world.assets() + "Rooms/", room);
    add("objects/", ".svg", world.assets() + "Items/Room/", roomObject);
    // Has to come before the plain ".svg" line: names that end in ".png.svg" match both, and the
    // check of known names leaves them to whichever is added first.
    add("assets/", ".png.svg", world.assets(), picture);
    add("assets/", ".svg", world.assets(), clip);
    std::ranges::move(borrowedIcons(world), std::back_inserter(products));
    return products;
}

} // namespace worldpack
