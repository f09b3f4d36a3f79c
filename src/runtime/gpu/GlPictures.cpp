// The context's back buffer and published picture.
#include "runtime/gpu/GlContext3D.h"

#include <utility>

namespace rt {

void GlContext3D::Picture::resize(int newWidth, int newHeight)
{
    if (texture && width == newWidth && height == newHeight) return;
    free();
    width = newWidth;
    height = newHeight;
    glGenTextures(1, &texture);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void GlContext3D::Picture::free()
{
    if (texture) {
        glDeleteTextures(1, &texture);
        glDeleteFramebuffers(1, &framebuffer);
    }
    *this = {};
}

Image GlContext3D::Picture::read() const
{
    Image image(width, height);
    if (!texture) return image;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255; // shown opaque
    return image;
}

void GlContext3D::configureBackBuffer(int width, int height)
{
    if (mLost) return;
    leaveDriver();
    mWidth = std::max(1, width);
    mHeight = std::max(1, height);
    mBack.resize(mWidth, mHeight);
    mBackIsCurrent = true;
}

void GlContext3D::bindTarget(const GlTexture* target, bool keepContent)
{
    if (!target && !mBackIsCurrent) prepareBack(keepContent);
    enterDriver();
    const GLuint framebuffer = target ? target->mFramebuffer : mBack.framebuffer;
    if (framebuffer == mBoundFramebuffer) return;
    mBoundFramebuffer = framebuffer;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, target ? target->mWidth : mBack.width, target ? target->mHeight : mBack.height);
}

// After a present the back buffer goes on from the published picture; most frames clear it
// first and spare the copy.
void GlContext3D::prepareBack(bool keepContent)
{
    mDriverIsOurs = false;
    mBackIsCurrent = true;
    mBack.resize(mWidth, mHeight);
    if (!keepContent || !mPublished.texture) return;
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, mPublished.framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, mBack.framebuffer);
    glBlitFramebuffer(0, 0, mPublished.width, mPublished.height, 0, 0, mPublished.width, mPublished.height,
                      GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void GlContext3D::clear(double red, double green, double blue, double alpha)
{
    if (mLost || (!mState.target && !isWatched)) return;
    flush();
    bindTarget(mState.target, false);
    if (mApplied.scissor) glDisable(GL_SCISSOR_TEST);
    mApplied.scissor.reset();
    glClearColor(static_cast<float>(red), static_cast<float>(green), static_cast<float>(blue),
                 static_cast<float>(alpha));
    glClear(GL_COLOR_BUFFER_BIT);
}

void GlContext3D::present()
{
    if (mLost) return;
    leaveDriver();
    if (!mBackIsCurrent) return; // nothing was drawn since the last time
    std::swap(mBack, mPublished);
    mBackIsCurrent = false;
}

Image GlContext3D::readPresented()
{
    if (mLost) return {};
    leaveDriver();
    return mPublished.read();
}

Image GlContext3D::readBackBuffer()
{
    if (mLost) return {};
    leaveDriver();
    return mBackIsCurrent ? mBack.read() : mPublished.read();
}

void GlContext3D::showPresented(const Rect& area, int windowHeight)
{
    if (mLost) return;
    leaveDriver();
    if (!mPublished.texture) return;
    const auto left = static_cast<GLint>(area.x), right = static_cast<GLint>(area.right());
    const auto top = windowHeight - static_cast<GLint>(area.y),
               bottom = windowHeight - static_cast<GLint>(area.bottom());
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, mPublished.framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const bool sameSize = right - left == mPublished.width && top - bottom == mPublished.height;
    glBlitFramebuffer(0, 0, mPublished.width, mPublished.height, left, top, right, bottom, GL_COLOR_BUFFER_BIT,
                      sameSize ? GL_NEAREST : GL_LINEAR);
}

} // namespace rt
