/*
 * Draws still pictures of clothes and characters seen from the front. Both picture functions open
 * the art, let hang() give its joints fixed places around the hips, and pass the pieces to paint()
 * with a view that turns hip coordinates into pixels. The pieces point into the opened art, so the
 * list of clothes has to live until the painting is done.
 */
#include "Mannequin.h"

#include "CharacterFiles.h"
#include "Clothes.h"

#include "game/Vantrel/Data/SkinToneParams.h"
#include "runtime/clips/CpuPainter.h"

#include <algorithm>
#include <array>
#include <string_view>

namespace worldpack {
namespace {

using rt::Matrix2D;

// Where joints hang, counted from the hips; the furthest behind first.
struct Spot {
    std::string_view joint;
    double x, y;
    double turned = 0; // degrees, counterclockwise
};
// The order is the painting order: back hair first, the prop over everything else. y grows
// downwards, so the head at -37 is above the hips and the feet at 36 are below.
constexpr std::array PLACES = {Spot{"Bip01 HairBack", 0, -37},
                               Spot{"Bip01 R Thigh", -8, 0},
                               Spot{"Bip01 L Thigh", 8, 0},
                               Spot{"Bip01 R Calf", -8, 18},
                               Spot{"Bip01 L Calf", 8, 18},
                               Spot{"Bip01 R Foot", -8, 36},
                               Spot{"Bip01 L Foot", 8, 36},
                               Spot{"Bip01 Pelvis", 0, 0},
                               Spot{"Bip01 Skirt", 0, 0},
                               Spot{"Bip01 Spine", 0, 0},
                               Spot{"Bip01 R UpperArm", -15, -32, -8},
                               Spot{"Bip01 L UpperArm", 15, -32, 8},
                               Spot{"Bip01 Head", 0, -37},
                               Spot{"Bip01 Hair", 0, -37},
                               Spot{"Bip01 Ponytail", 0, -60},
                               Spot{"Bip01 Prop", 0, 0}};

struct Piece {
    rt::MovieClip* joint;
    Matrix2D place;
};

// What the drawings have on each joint, in the order in which it is painted.
std::vector<Piece> hang(const std::vector<std::unique_ptr<Art>>& clothes)
{
    std::vector<Piece> pieces;
    // Going by place first and by clothes second keeps the layers right across garments: a coat's
    // arm comes after the trousers' thighs, whichever was opened first. Within one place the later
    // garment lies on top. A joint that has no place here isn't painted.
    for (const Spot& place : PLACES) {
        for (const auto& art : clothes) {
            forEachJoint(*art, [&](rt::MovieClip& joint) {
                if (joint.name == place.joint)
                    pieces.push_back(
                        {&joint, rt::Placement{.x = place.x, .y = place.y, .rotation = -place.turned}.matrix()});
            });
        }
    }
    return pieces;
}

rt::Image paint(const std::vector<Piece>& pieces, int width, int height, const Matrix2D& view)
{
    rt::Image picture(width, height);
    rt::CpuPainter painter(picture);
    for (const Piece& piece : pieces) piece.joint->paint(painter, piece.place.then(view), {});
    return picture;
}

std::unique_ptr<Art> openFromTheFront(const World& world, const std::string& name)
{
    auto art = openClothes(world, name);
    showDirection(*art, "DOWN");
    return art;
}

void removeSkin(rt::MovieClip& joint)
{
    for (const char* part : {"skin", "skinLines"})
        if (const auto skin = joint.getChildByName(part)) joint.removeChild(skin);
}

} // namespace

rt::Image pictureOfClothes(const World& world, const std::string& name, int side)
{
    std::vector<std::unique_ptr<Art>> clothes;
    clothes.push_back(openFromTheFront(world, name));
    const std::vector<Piece> pieces = hang(clothes);
    // Has to come before the bounds are taken, or the skin would count towards the size. Heads
    // keep theirs.
    if (!name.starts_with("HEAD/"))
        for (const Piece& piece : pieces) removeSkin(*piece.joint);
    rt::Rect bounds;
    for (const Piece& piece : pieces) bounds = bounds.united(piece.place.apply(piece.joint->localBounds()));
    constexpr double MARGIN = 3;
    // The longer side fills the picture up to the margin: with side 64 and bounds of 29 by 20 the
    // scale is 58 / 29 = 2. The 1.0 keeps an empty drawing from dividing by zero.
    const double scale = (side - 2 * MARGIN) / std::max({bounds.width, bounds.height, 1.0});
    const double x = bounds.x + bounds.width / 2, y = bounds.y + bounds.height / 2;
    return paint(pieces, side, side,
                 Matrix2D::translation(-x, -y)
                     .then(Matrix2D::scaling(scale, scale))
                     .then(Matrix2D::translation(side / 2.0, side / 2.0)));
}

std::vector<std::string> clothesOf(const rt::Json& look)
{
    const std::string& gender = look["gender"].asText();
    std::vector<std::string> names;
    // Whatever isn't "male" counts as /F/. The order of the list is kept, since it decides what
    // lies on top within a joint.
    for (const rt::Json& item : look[gender]["itemList"].items())
        names.push_back(item["itemType"].asText() + (gender == "male" ? "/M/" : "/F/") + item["itemId"].asText());
    return names;
}

rt::Image pictureOfCharacter(const World& world, const rt::Json& look)
{
    constexpr int WIDTH = 128, HEIGHT = 256;
    constexpr double FEET = 205, SOLE = 43; // on the picture; under the hips
    const auto tone = game::SkinToneParams::fromString(look[look["gender"].asText()]["skinColor"].asText());
    std::vector<std::unique_ptr<Art>> clothes;
    for (const std::string& name : clothesOf(look)) {
        clothes.push_back(openFromTheFront(world, name));
        forEachJoint(*clothes.back(), [&](rt::MovieClip& joint) {
            const auto skin = joint.getChildByName("skin");
            // Without a known tone the skin stays as it was drawn.
            if (!skin || !tone) return;
            const auto& offset = tone->colorOffset();
            skin->setColorTransform(
                {.redOffset = offset[0] * 255.0, .greenOffset = offset[1] * 255.0, .blueOffset = offset[2] * 255.0});
        });
    }
    // The hips go to FEET - SOLE * GROWN, so a sole 43 below them lands at 43 * GROWN + 205 - 43 *
    // GROWN = 205, however large GROWN is.
    return paint(hang(clothes), WIDTH, HEIGHT,
                 Matrix2D::scaling(GROWN, GROWN).then(Matrix2D::translation(WIDTH / 2.0, FEET - SOLE * GROWN)));
}

} // namespace worldpack
