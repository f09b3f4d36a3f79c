#pragma once

#include "runtime/gpu/Context3D.h"

#include <memory>

namespace rt {

class GlContext3D;
class Loop;

// Gives out the one context. A current OpenGL ES 3 context must exist as long as this does.
class GlStage3D : public Stage3D {
public:
    explicit GlStage3D(Loop& loop);
    ~GlStage3D() override;

    void requestContext3D() override;
    Context3D* context3D() const override;
    GlContext3D* gl() const { return mContext.get(); }
    void loseContext() override;

private:
    void create();
    Loop& mLoop;
    std::unique_ptr<GlContext3D> mContext;
};

} // namespace rt
