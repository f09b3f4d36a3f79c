#pragma once

#include <memory>

namespace rt {

// A current OpenGL ES 3 context with a picture of its own and no display: for tests and journeys.
class OffscreenGl {
public:
    OffscreenGl(int width, int height); // throws std::runtime_error when there is no driver
    ~OffscreenGl();
    OffscreenGl(const OffscreenGl&) = delete;
    OffscreenGl& operator=(const OffscreenGl&) = delete;

private:
    struct Handles;
    std::unique_ptr<Handles> mHandles;
};

} // namespace rt
