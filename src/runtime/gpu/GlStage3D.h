#pragma once

#include "runtime/gpu/Context3D.h"

#include <memory>

namespace rt {

class GlContext3D;
class Loop;

// Gives out the one context. An OpenGL ES 3 context must be current until `close`.
class GlStage3D : public Stage3D {
public:
    explicit GlStage3D(Loop& loop);
    ~GlStage3D() override;

    void requestContext3D() override;
    Context3D* context3D() const override;
    GlContext3D* gl() const { return mContext.get(); }
    void loseContext() override;
    void close(); // for good: the driver goes away

private:
    void create();
    Loop& mLoop;
    bool mClosed = false;
    std::unique_ptr<GlContext3D> mContext;
};

} // namespace rt
