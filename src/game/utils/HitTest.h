#pragma once

#include "runtime/display/Geometry.h"

#include <cstdint>

namespace rt {
class BitmapData;
}

namespace game {

// Says what a tap hits among the things drawn on the GPU. In all tests `worldScale`, `worldX`
// and `worldY` are the renderer's camera, the touch is a point of the stage, and the object's
// top-left corner a point of the world; a width or height of 0 stands for the picture's own.
class HitTest {
public:
    static constexpr std::uint32_t TRANSPARENT_COLOR = 0xFFFFFF; // of collision pictures

    static rt::Point getWorldPointFromStagePoint(double touchX, double touchY, double worldScale, double worldX,
                                                 double worldY)
    {
        return {touchX / worldScale - worldX, touchY / worldScale - worldY};
    }

    // Rectangles, edges included.
    static bool contains(const rt::BitmapData* bd, double worldScale, double worldX, double worldY, double touchX,
                         double touchY, double objectX, double objectY, double width = 0, double height = 0);
    static bool contains2(double worldScale, double worldX, double worldY, double touchX, double touchY, double objectX,
                          double objectY, double width, double height);
    // Only the size of `rect` counts.
    static bool containInRect(const rt::Rect* rect, double worldScale, double worldX, double worldY, double touchX,
                              double touchY, double objectX, double objectY, double width = 0, double height = 0);

    // Whether the pixel under the touch isn't `missColor` (0xAARRGGBB; 0: transparent, as is
    // everything outside).
    static bool hitWithMissColor(const rt::BitmapData* bd, double worldScale, double worldX, double worldY,
                                 double touchX, double touchY, double objectX, double objectY, std::uint32_t missColor,
                                 double width = 0, double height = 0);
    // The same for collision pictures, where white is a miss; outside counts as a hit, so ask
    // `contains` first. `invertX`: the object is drawn mirrored.
    static bool hit(const rt::BitmapData* bd, double worldScale, double worldX, double worldY, double touchX,
                    double touchY, double objectX, double objectY, double width = 0, double height = 0,
                    bool invertX = false);
};

} // namespace game
