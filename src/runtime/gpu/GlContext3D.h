#pragma once

#include "runtime/gpu/DrawQueue.h"
#include "runtime/gpu/GlObjects.h"
#include "runtime/gpu/GlPicture.h"

#include <optional>
#include <unordered_set>
#include <vector>

namespace rt {

// The context on OpenGL ES 3. Setters only note what they are told, and draws wait until the picture
// is published. Then it is known where it differs from the one before, and only there it is drawn.
// All pictures are drawn top row first.
class GlContext3D : public Context3D {
public:
    GlContext3D();
    ~GlContext3D() override;

    std::string driverInfo() const override;
    bool isLost() const override { return mLost; }
    void lose();    // the driver isn't called any more
    void restore(); // as a new context

    void configureBackBuffer(int width, int height) override;
    std::shared_ptr<VertexBuffer> createVertexBuffer(int vertices, int floatsPerVertex) override;
    std::shared_ptr<IndexBuffer> createIndexBuffer(int indices) override;
    std::shared_ptr<Texture> createTexture(int width, int height, TextureFormat format, bool renderTarget) override;
    std::shared_ptr<Program> createProgram(std::string_view vertex, std::string_view fragment, Sampler sampler0,
                                           Sampler sampler1) override;

    void setProgram(const Program* program) override;
    void setVertexConstants(int firstRegister, std::span<const float> values) override;
    void setFragmentConstants(int firstRegister, std::span<const float> values) override;
    void setStream(int index, const VertexBuffer* buffer, int offsetFloats, VertexFormat format) override;
    void setTexture(int sampler, const Texture* texture) override;
    void setBlendFactors(BlendFactor source, BlendFactor destination) override;
    void setScissor(const Rect* rect) override;

    void clear(double red, double green, double blue, double alpha) override;
    void drawTriangles(const IndexBuffer* indices, int firstIndex, int triangles, const Rect* area = nullptr) override;
    void setRenderToTexture(const Texture* texture) override;
    void setRenderToBackBuffer() override;

    void present() override;
    Image readPresented() override;
    Image readBackBuffer() override;

    // Fills the target with the published picture, within `areas` only.
    // Afterwards others may use the driver until the next call on this context.
    void showPresented(const GlPicture& target, const Areas& areas);
    // Where that differs from what was there at the last call.
    Areas takeChanges(int width, int height);
    int driverDraws() const { return mDriverDraws; } // since the context was made

private:
    friend class GlObject;
    friend class GlTexture;
    friend class GlVertexBuffer;
    friend class GlIndexBuffer;
    friend class GlProgram;

    struct Frame {
        std::optional<std::array<float, 4>> cleared; // what it begins with; else it goes on from the one before
        DrawQueue draws;
        void clear() { cleared.reset(), draws.clear(); }
    };

    void add(GlObject& object) { mObjects.insert(&object); }
    void forget(GlObject& object);
    template <class Gl, class Object>
    const Gl* own(const Object* object) const; // null for an object of another or a lost context
    const char* missing(const DrawState& state) const;

    void enterDriver();
    void leaveDriver() { mDriverIsOurs = false; } // before others use it
    void finishUses(const GlObject& object);      // before it changes or goes
    void drawTextures();
    void drawBack();    // what waits for it
    void drawNext();    // the same, and it is kept
    bool drawChanges(); // of the next picture, into the published one
    DrawQueue::Area areaOf(const Rect* clipSpace) const;
    void carryOut(const DrawQueue& queue, const GlPicture* back, const std::optional<Rect>& limit = {});
    void apply(const DrawQueue::Run& run, const std::optional<Rect>& scissor);
    void setDriverScissor(const std::optional<Rect>& scissor);
    void pointToInstances(std::size_t first);
    void bind(GLuint framebuffer, int width, int height);
    void clearBound(const std::array<float, 4>& colour, const std::optional<Rect>& limit = {});

    bool mLost = false;
    std::unordered_set<GlObject*> mObjects;

    DrawState mState;   // as set
    DrawState mApplied; // as the driver has it
    bool mDriverIsOurs = false;
    GLuint mBoundFramebuffer = 0;
    VertexConstants mVertexConstants{};
    FragmentConstants mFragmentConstants{};
    DrawQueue mTextureDraws;                 // those wait for a short time
    Frame mNext, mShown;                     // the one that is being drawn, and the published one
    Areas mChanges;                          // of the published picture
    std::vector<VertexConstants> mInstances; // of the draws, run after run
    std::vector<GLsizei> mRunLengths;
    int mDriverDraws = 0;

    GLint mLargestTexture = 0;
    GLuint mVertexArray = 0, mInstanceBuffer = 0;
    bool mHasBaseInstance = false;
    std::array<GLuint, 6> mSamplers{};
    GlPicture mBack, mPublished;
    int mWidth = 1, mHeight = 1;
    bool mBackIsCurrent = false; // holds what was drawn since the last present
};

} // namespace rt
