/*
 * Gives the display tests simple things to show and a recorder for events. Block serves as a
 * clip's drawing, while rectangle() and panel() make nodes for the tree. Notes listens to nodes
 * and keeps a line for each event in the order heard, which tests fetch with take() and compare.
 */
#pragma once

#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"

#include <string>
#include <utility>
#include <vector>

namespace rt {

// A rectangle in one colour, as a drawing of a clip.
class Block : public Drawing {
public:
    explicit Block(Rect rect, std::uint32_t rgb = 0xff0000) : mRect(rect), mRgb(rgb) {}
    Rect bounds() const override { return mRect; }
    Image rasterise(double scaleX, double scaleY) const override
    {
        // Sizes are rounded up so that a part of a pixel at the edge isn't lost: a width of 10.5
        // at scale 1 gives 11 pixels.
        BitmapData pixels(int(std::ceil(mRect.width * scaleX)), int(std::ceil(mRect.height * scaleY)));
        pixels.fillRect({0, 0, double(pixels.width()), double(pixels.height())}, mRgb, 1);
        return *pixels.image();
    }

private:
    Rect mRect;
    std::uint32_t mRgb;
};

inline std::shared_ptr<Shape> rectangle(double x, double y, double width, double height, std::uint32_t rgb = 0)
{
    auto shape = std::make_shared<Shape>();
    shape->drawRect({x, y, width, height}, rgb);
    return shape;
}

// A container with a filled rectangle in it.
inline std::shared_ptr<Sprite> panel(const std::string& name, double x, double y, double width, double height)
{
    auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    sprite->setPosition(x, y);
    // The rectangle starts at 0, 0 and the sprite carries the position, so local coordinates count
    // from the panel's corner.
    sprite->addChild(rectangle(0, 0, width, height));
    return sprite;
}

// Writes down "type name" for every event it is asked to hear.
class Notes : public Owner {
public:
    void hear(DisplayObject& node, std::initializer_list<const char*> types, ListenerOptions options = {})
    {
        // The name is that of the node listened to, not of the event's target, so one bubbling
        // event gives a line for each node it passes. The node is held by reference and has to
        // outlive its listeners.
        for (const char* type : types)
            node.listen(
                type, this, [this, &node](Event& event) { lines.push_back(event.type() + " " + node.name); }, options);
    }
    // Empties the list, so the next check sees only what came later.
    std::vector<std::string> take() { return std::exchange(lines, {}); }
    std::vector<std::string> lines;
};

} // namespace rt
