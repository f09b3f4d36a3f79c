#pragma once

#include "runtime/display/Image.h"
#include "runtime/gpu/Changes.h"

#include <epoxy/gl.h>

namespace rt {

// A picture that the GPU draws into. Its top row is the first.
struct GlPicture {
    GLuint texture = 0, framebuffer = 0;
    int width = 0, height = 0;

    GlPicture() = default;
    ~GlPicture() { free(); }
    GlPicture(const GlPicture&) = delete;
    GlPicture& operator=(const GlPicture&) = delete;

    void resize(int newWidth, int newHeight); // makes it black when the size is new
    void free();
    void clear(const Areas& areas); // makes them black
    Image read() const;             // opaque
    void swap(GlPicture& other);
};

} // namespace rt
