/*
 * Makes the context on request and answers with an event: an error below OpenGL ES 3, otherwise
 * the created one, even when a working context was there already. A lost context is restored in
 * place, so pointers to it stay good.
 */
#include "runtime/gpu/GlStage3D.h"

#include "runtime/gpu/GlContext3D.h"
#include "runtime/loop/Loop.h"

namespace rt {

GlStage3D::GlStage3D(Loop& loop) : mLoop(loop) {}
GlStage3D::~GlStage3D() { close(); }

Context3D* GlStage3D::context3D() const { return mContext.get(); }

void GlStage3D::requestContext3D()
{
    mLoop.post(this, [this] { create(); });
}

void GlStage3D::create()
{
    if (mClosed) return;
    if (epoxy_gl_version() < 30) {
        dispatchEvent(Event("error"));
        return;
    }
    if (!mContext)
        mContext = std::make_unique<GlContext3D>();
    else if (mContext->isLost())
        mContext->restore();
    dispatchEvent(Event(CONTEXT3D_CREATE));
}

void GlStage3D::loseContext()
{
    if (!mContext || mContext->isLost()) return;
    mContext->lose();
    requestContext3D();
}

void GlStage3D::close()
{
    // A request still waiting in the loop then does nothing.
    mClosed = true;
    if (mContext) mContext->lose();
}

} // namespace rt
