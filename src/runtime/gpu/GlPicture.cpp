/*
 * Makes, clears, reads and swaps a texture together with the framebuffer that draws into it; the
 * two names are made and deleted as a pair. The functions speak to OpenGL directly and can leave
 * another framebuffer bound and the scissor test off, so code that keeps its own record of the
 * driver's state must not rely on that record after calling them.
 */
#include "runtime/gpu/GlPicture.h"

#include <utility>

namespace rt {

void GlPicture::resize(int newWidth, int newHeight)
{
    if (texture && width == newWidth && height == newHeight) return;
    free();
    width = newWidth;
    height = newHeight;
    glGenTextures(1, &texture);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture);
    // The order that windows have nearly everywhere: showing a picture is a mere copy then.
    const bool hasBgra = epoxy_has_gl_extension("GL_EXT_texture_format_BGRA8888");
    // The BGRA extension wants the same order as internal and as outer format, hence its double
    // use below.
    const GLenum order = hasBgra ? GL_BGRA_EXT : GL_RGBA;
    glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(order), width, height, 0, order, GL_UNSIGNED_BYTE, nullptr);
    // There is only level 0. With the default limit a mipmap filter would find the texture
    // incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    // A scissor left on would keep part of the new picture from becoming black.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void GlPicture::free()
{
    if (texture) {
        glDeleteTextures(1, &texture);
        glDeleteFramebuffers(1, &framebuffer);
    }
    texture = framebuffer = 0;
    width = height = 0;
}

void GlPicture::clear(const Areas& areas)
{
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glClearColor(0, 0, 0, 1);
    glEnable(GL_SCISSOR_TEST);
    for (const Rect& area : areas) {
        glScissor(static_cast<GLint>(area.x), static_cast<GLint>(area.y), static_cast<GLsizei>(area.width),
                  static_cast<GLsizei>(area.height));
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glDisable(GL_SCISSOR_TEST);
}

void GlPicture::swap(GlPicture& other)
{
    // Only names and sizes change hands; no pixel is copied.
    std::swap(texture, other.texture);
    std::swap(framebuffer, other.framebuffer);
    std::swap(width, other.width);
    std::swap(height, other.height);
}

Image GlPicture::read() const
{
    Image image(width, height);
    if (!texture) return image;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    // Byte 3 of a pixel is its alpha.
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

} // namespace rt
