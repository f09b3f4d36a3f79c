#pragma once

#include "runtime/display/Image.h"
#include "runtime/gpu/Changes.h"

#include <epoxy/gl.h>

namespace rt {

// A picture that the GPU draws into.
struct GlPicture {
    GLuint texture = 0, framebuffer = 0;
    int width = 0, height = 0;

    GlPicture() = default;
    ~GlPicture() { free(); }
    GlPicture(const GlPicture&) = delete;
    GlPicture& operator=(const GlPicture&) = delete;

    void resize(int newWidth, int newHeight); // makes it black when the size is new
    void free();
    void clear(const Areas& areas); // black; the framebuffer's last row is the picture's top one
    Image read() const; // opaque, the framebuffer's first row on top
    void swap(GlPicture& other);
};

} // namespace rt
