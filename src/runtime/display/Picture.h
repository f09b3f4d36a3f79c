#pragma once

#include "runtime/display/DisplayObjectContainer.h"

namespace rt {

// A node that is only something to look at. Where the pointer meets it, it meets the
// container that holds it.
class Picture : public DisplayObject {
protected:
    DisplayObject* pick(Point local) override
    {
        return mouseEnabled && parent() && parent()->mouseEnabled && hitTest(local) ? parent() : nullptr;
    }
};

} // namespace rt
