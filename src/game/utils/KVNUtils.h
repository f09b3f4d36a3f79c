#pragma once

#include "runtime/display/Geometry.h"

namespace rt {
class DisplayObject;
}

namespace game {

// Small measurements that many parts of the interface share.
class KVNUtils {
public:
    static double clamp(double n, double min = 0, double max = 1) { return n < min ? min : n > max ? max : n; }
    // The scale at which an object is finally shown; that of the tree's topmost container isn't counted.
    static rt::Point findTotalScale(const rt::DisplayObject* object);
    // Of what can be seen of a clip, in the coordinates of `space`; its own visibility doesn't count.
    static rt::Rect shownBounds(const rt::DisplayObject& clip, const rt::DisplayObject& space,
                                const rt::DisplayObject* except = nullptr);
    static bool isInView(const rt::DisplayObject* object); // on the stage, with nothing above it hidden
};

} // namespace game
