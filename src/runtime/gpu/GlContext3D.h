#pragma once

#include "runtime/gpu/GlObjects.h"

#include <optional>
#include <unordered_set>
#include <vector>

namespace rt {

// The context on OpenGL ES 3. Setters only note what they are told, and draws wait until the
// picture is needed: those that differ only in their vertex constants, and have nothing between
// them that they cover, are one call to the driver. All constants go to it at once. All pictures are drawn top row
// first.
class GlContext3D : public Context3D {
public:
    static constexpr std::size_t kVertexRegisters = 12, kVertexFloats = kVertexRegisters * 4, kFragmentFloats = 6 * 4;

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

    // Fills a rectangle of the window (pixels from its top left) with the published picture.
    // Afterwards others may use the driver until the next call on this context.
    void showPresented(const Rect& area, int windowHeight);
    int driverDraws() const { return mDriverDraws; } // since the context was made

private:
    friend class GlObject;
    friend class GlTexture;
    friend class GlVertexBuffer;
    friend class GlIndexBuffer;
    friend class GlProgram;

    struct Stream {
        const GlVertexBuffer* buffer = nullptr;
        int offsetFloats = 0;
        VertexFormat format = VertexFormat::none;
        bool operator==(const Stream&) const = default;
    };
    struct State {
        const GlProgram* program = nullptr;
        const GlIndexBuffer* indices = nullptr;
        const GlTexture* target = nullptr; // null: the back buffer
        std::array<const GlTexture*, 2> textures{};
        std::array<Stream, 3> streams;
        BlendFactor source = BlendFactor::one, destination = BlendFactor::zero;
        std::optional<Rect> scissor;
        int firstIndex = 0, indexCount = 0;
        bool operator==(const State&) const = default;
    };
    using VertexConstants = std::array<float, kVertexFloats>;
    using FragmentConstants = std::array<float, kFragmentFloats>;
    struct Area {
        float left, top, right, bottom;
        bool meets(const Area& o) const { return left < o.right && o.left < right && top < o.bottom && o.top < bottom; }
    };
    struct Draw {
        VertexConstants constants;
        Area area;
        std::size_t next; // of the same run
    };
    struct Run { // draws that go to the driver as one
        State state;
        FragmentConstants fragment;
        std::size_t first, last;
        GLsizei draws;
    };
    struct Picture {
        GLuint texture = 0, framebuffer = 0;
        int width = 0, height = 0;
        void resize(int newWidth, int newHeight); // clears it when the size is new
        void free();
        Image read() const;
    };

    void add(GlObject& object) { mObjects.insert(&object); }
    void forget(GlObject& object);
    template <class Gl, class Object>
    const Gl* own(const Object* object) const; // null for an object of another or a lost context
    const char* missing(const State& state) const;

    void enterDriver();
    void leaveDriver(); // before anything but a draw
    void flush();
    Area areaOf(const Rect* clipSpace) const;
    Run* runFor(const Area& area); // a waiting one that a draw of the current state may join
    void apply(const Run& run);
    void pointToInstances(std::size_t first);
    void bindTarget(const GlTexture* target, bool keepContent);
    void prepareBack(bool keepContent);

    bool mLost = false;
    std::unordered_set<GlObject*> mObjects;

    State mState;   // as set
    State mApplied; // as the driver has it
    bool mDriverIsOurs = false;
    GLuint mBoundFramebuffer = 0;
    VertexConstants mVertexConstants{};
    FragmentConstants mFragmentConstants{};
    std::vector<Run> mRuns; // what waits
    std::vector<Draw> mDraws;
    std::vector<VertexConstants> mInstances; // of the draws, run after run
    int mDriverDraws = 0;

    GLint mLargestTexture = 0;
    GLuint mVertexArray = 0, mInstanceBuffer = 0;
    bool mHasBaseInstance = false;
    std::array<GLuint, 6> mSamplers{};
    Picture mBack, mPublished;
    int mWidth = 1, mHeight = 1;
    bool mBackIsCurrent = false; // false after present: the picture then still lies in mPublished
};

} // namespace rt
