// The context's back buffer and published picture.
#include "runtime/gpu/GlContext3D.h"

#include <utility>

namespace rt {
namespace {

// For 1000 x 500 pixels the limit is 300000 changed pixels; exactly that many are still mended.
constexpr double MOST_TO_MEND = 0.6; // of the picture; beyond that it is drawn anew

Rect whole(int width, int height) { return {0, 0, double(width), double(height)}; }

} // namespace

void GlContext3D::configureBackBuffer(int width, int height)
{
    if (mLost) return;
    // Waiting draws are carried out while mWidth and mHeight still hold the old size they were
    // made for.
    drawBack();
    leaveDriver();
    mShown.clear(); // the next picture is drawn whole
    mWidth = std::max(1, width);
    mHeight = std::max(1, height);
    mBack.resize(mWidth, mHeight);
    // The next draw without a clear builds on this buffer, not on a copy of the published picture.
    mBackIsCurrent = true;
}

void GlContext3D::bind(GLuint framebuffer, int width, int height)
{
    enterDriver();
    // The viewport is set only together with a new binding, so one framebuffer must come with the
    // same size for as long as it stays bound.
    if (framebuffer == mBoundFramebuffer) return;
    mBoundFramebuffer = framebuffer;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
}

void GlContext3D::clearBound(const std::array<float, 4>& colour, const std::optional<Rect>& limit)
{
    setDriverScissor(limit);
    glClearColor(colour[0], colour[1], colour[2], colour[3]);
    glClear(GL_COLOR_BUFFER_BIT);
}

void GlContext3D::clear(double red, double green, double blue, double alpha)
{
    if (mLost || (!mState.target && !isWatched)) return;
    const std::array colour{static_cast<float>(red), static_cast<float>(green), static_cast<float>(blue),
                            static_cast<float>(alpha)};
    if (!mState.target) {
        // The clear itself is only noted here; drawNext or drawChanges carries it out later,
        // before the draws that follow it.
        mNext.draws.clear(); // covered
        mNext.cleared = colour;
        return;
    }
    // Waiting back buffer draws still need the texture as it was, so they must run before it is
    // cleared. Waiting texture draws come next, as they were asked for before this clear.
    if (mNext.draws.uses(*mState.target)) drawBack();
    drawTextures();
    mState.target->mContent = GlObject::newContent();
    bind(mState.target->mFramebuffer, mState.target->mWidth, mState.target->mHeight);
    clearBound(colour);
}

void GlContext3D::finishUses(const GlObject& object)
{
    if (mTextureDraws.uses(object)) drawTextures();
    if (mNext.draws.uses(object)) drawBack();
}

void GlContext3D::drawTextures()
{
    carryOut(mTextureDraws, nullptr);
    mTextureDraws.clear();
}

void GlContext3D::drawBack()
{
    drawNext();
    mNext.clear();
}

// Without a clear the back buffer goes on from the published picture.
void GlContext3D::drawNext()
{
    // Waiting back buffer draws may read textures that are themselves still to be drawn.
    drawTextures();
    // This leaves mBackIsCurrent as it was, from which present tells that there is nothing new.
    if (!mNext.cleared && mNext.draws.isEmpty()) return;
    // After a swap the back buffer is the formerly published picture, which may have another size.
    if (mBack.width != mWidth || mBack.height != mHeight) {
        leaveDriver();
        mBack.resize(mWidth, mHeight);
    }
    if (mNext.cleared) {
        bind(mBack.framebuffer, mWidth, mHeight);
        clearBound(*mNext.cleared);
    } else if (!mBackIsCurrent && mPublished.texture) {
        // After a swap mBack holds an older picture, so the latest one is copied over first. A
        // scissor would cut the copy, and the bindings made here go past mBoundFramebuffer, hence
        // leaveDriver.
        leaveDriver();
        glDisable(GL_SCISSOR_TEST);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, mPublished.framebuffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, mBack.framebuffer);
        glBlitFramebuffer(0, 0, mPublished.width, mPublished.height, 0, 0, mPublished.width, mPublished.height,
                          GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    carryOut(mNext.draws, &mBack);
    mBackIsCurrent = true;
}

// Possible when both pictures are known from their first draw on.
bool GlContext3D::drawChanges()
{
    if (!mNext.cleared || mNext.cleared != mShown.cleared || mPublished.width != mWidth || mPublished.height != mHeight)
        return false;
    const Areas changes = mNext.draws.changesSince(mShown.draws, mWidth, mHeight);
    if (changes.size() > MOST_TO_MEND * mWidth * mHeight) return false;
    // The published picture is mended in place: an area is cleared and the whole list of draws
    // runs again within it, because blended draws need everything beneath them too.
    for (const Rect& area : changes) {
        bind(mPublished.framebuffer, mWidth, mHeight);
        clearBound(*mNext.cleared, area);
        carryOut(mNext.draws, &mPublished, area);
    }
    mChanges.add(changes);
    return true;
}

// Tries to mend the published picture first; failing that, draws the back buffer in full and swaps
// the two. Either way mShown then describes what is published, for the next comparison.
void GlContext3D::present()
{
    if (mLost) return;
    drawTextures();
    glFlush(); // while nothing is shown nobody else does it, and the driver would keep all draws
    if (!drawChanges()) {
        drawNext();
        if (!mBackIsCurrent) return; // nothing was drawn since the last time
        mBack.swap(mPublished);
        mChanges.add(whole(mWidth, mHeight));
    }
    // The back buffer is now behind the published picture, whether it was swapped or left aside.
    mBackIsCurrent = false;
    std::swap(mShown, mNext);
    mNext.clear();
    leaveDriver();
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
    drawBack();
    leaveDriver();
    // Right after a present without new draws the published picture is what the back buffer stands
    // for.
    return mBackIsCurrent ? mBack.read() : mPublished.read();
}

Areas GlContext3D::takeChanges(int width, int height)
{
    // Changes are handed out once and gather anew until the next call.
    const Areas changes = std::exchange(mChanges, {});
    if (width == mPublished.width && height == mPublished.height) return changes;
    Areas shown;
    if (!changes.isEmpty()) shown.add(whole(width, height)); // smooth scaling spreads them
    return shown;
}

void GlContext3D::showPresented(const GlPicture& target, const Areas& areas)
{
    if (mLost || !mPublished.texture) return;
    leaveDriver();
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, mPublished.framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target.framebuffer);
    const bool sameSize = target.width == mPublished.width && target.height == mPublished.height;
    for (const Rect& area : areas) {
        const auto left = static_cast<GLint>(area.x), right = static_cast<GLint>(area.right());
        const auto top = static_cast<GLint>(area.y), bottom = static_cast<GLint>(area.bottom());
        if (sameSize) { // a mere copy, as long as there is no scissor
            glBlitFramebuffer(left, top, right, bottom, left, top, right, bottom, GL_COLOR_BUFFER_BIT, GL_NEAREST);
            continue;
        }
        // The whole picture is scaled for one area and the scissor picks the part. Scaling the
        // areas by themselves would round their edges differently and could show seams.
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, top, right - left, bottom - top);
        glBlitFramebuffer(0, 0, mPublished.width, mPublished.height, 0, 0, target.width, target.height,
                          GL_COLOR_BUFFER_BIT, GL_LINEAR);
        glDisable(GL_SCISSOR_TEST);
    }
}

} // namespace rt
