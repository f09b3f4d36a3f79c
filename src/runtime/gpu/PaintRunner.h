#pragma once

#include "runtime/gpu/PaintSteps.h"

#include <epoxy/gl.h>

#include <span>
#include <vector>

namespace rt {

// Runs the steps of a painted frame on OpenGL ES 3.
class PaintRunner {
public:
    PaintRunner();
    ~PaintRunner();
    PaintRunner(const PaintRunner&) = delete;
    PaintRunner& operator=(const PaintRunner&) = delete;

    struct Place {
        int width, height; // of the picture, which fills the framebuffer
        GLuint framebuffer;
    };
    void begin(std::span<const PaintVertex> vertices, GLuint atlas, const Place& place);
    // Draws within `areas` only, in pixels of the picture. Returns the number of draw calls.
    int run(std::span<const PaintStep> steps, const Areas& areas);

private:
    struct Layer {
        GLuint texture = 0, framebuffer = 0;
        Rect area;
    };

    void upload(std::span<const PaintVertex> vertices);
    void drawQuads(const PaintStep& step);
    void openLayer(const Rect& area);
    void drawLayer(const Layer& layer, const PaintStep& look);
    void useTarget(); // the topmost open layer or the window
    // Draws on the target, once for each area that it meets.
    template <class Draw>
    void within(std::optional<Rect> clip, const Draw& draw);
    void freeLayers();

    GLuint mQuadProgram, mLayerProgram;
    GLint mPictureSize, mMultiplier, mOffset, mMixture;
    GLuint mVertexArray = 0, mNoArray = 0, mVertices = 0, mIndices = 0;
    GLuint mSmooth = 0, mNearest = 0;
    std::size_t mIndexedQuads = 0;

    std::vector<Layer> mLayers; // kept from frame to frame
    std::size_t mDepth = 0;     // open layers
    Place mPlace{};
    Areas mAreas;
    GLuint mAtlas = 0;
    int mDrawCalls = 0;
};

} // namespace rt
