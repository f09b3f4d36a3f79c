#pragma once

#include "runtime/gpu/Context3D.h"

#include <epoxy/gl.h>

namespace rt {

class GlContext3D;

// What a context made and frees with itself. Without its context it does nothing any more.
class GlObject {
public:
    GlObject(const GlObject&) = delete;
    GlObject& operator=(const GlObject&) = delete;
    std::uint64_t content() const { return mContent; } // no other object, and no other content, has this number

protected:
    friend class GlContext3D;
    explicit GlObject(GlContext3D* context);
    virtual ~GlObject() = default;
    void release(); // called by dispose and by the destructors of the final classes
    virtual void deleteNames() = 0;
    static std::uint64_t newContent();
    void changeContent(); // before it is changed: draws that wait are carried out

    GlContext3D* mContext; // null once disposed or lost

    mutable std::uint64_t mContent; // drawing into a texture changes it too
};

class GlVertexBuffer final : public VertexBuffer, public GlObject {
public:
    GlVertexBuffer(GlContext3D* context, int vertices, int floatsPerVertex);
    ~GlVertexBuffer() override { release(); }
    void upload(std::span<const float> data, int firstVertex) override;
    void dispose() override { release(); }

private:
    friend class GlContext3D;
    void deleteNames() override { glDeleteBuffers(1, &mName); }
    GLuint mName = 0;
    std::size_t mFloats, mFloatsPerVertex;
};

class GlIndexBuffer final : public IndexBuffer, public GlObject {
public:
    GlIndexBuffer(GlContext3D* context, int indices);
    ~GlIndexBuffer() override { release(); }
    void upload(std::span<const std::uint16_t> data, int firstIndex) override;
    void dispose() override { release(); }

private:
    friend class GlContext3D;
    void deleteNames() override { glDeleteBuffers(1, &mName); }
    GLuint mName = 0;
    std::size_t mIndices;
};

class GlTexture final : public Texture, public GlObject {
public:
    GlTexture(GlContext3D* context, int width, int height, TextureFormat format, bool renderTarget);
    ~GlTexture() override { release(); }
    int width() const override { return mWidth; }
    int height() const override { return mHeight; }
    void upload(std::span<const Image> levels) override;
    void uploadLevels(BytesView data, std::size_t offset, int levels) override;
    void dispose() override { release(); }

private:
    friend class GlContext3D;
    void deleteNames() override;
    void bindForUpload(int levels);
    int levelWidth(int level) const { return std::max(1, mWidth >> level); }
    int levelHeight(int level) const { return std::max(1, mHeight >> level); }
    void checkLevels(std::size_t levels) const;

    GLuint mName = 0, mFramebuffer = 0;
    int mWidth, mHeight;
    TextureFormat mFormat;
    int mLevels = 0; // there is a picture of
};

class GlProgram final : public Program, public GlObject {
public:
    GlProgram(GlContext3D* context, std::string_view vertex, std::string_view fragment,
              std::array<Sampler, 2> samplers);
    ~GlProgram() override { release(); }
    void dispose() override { release(); }
    std::size_t fragmentFloats() const { return mFragmentFloats; } // how much of the fragment constants it reads
    bool readsVertexConstant(std::size_t index) const { return mReadsVertexConstant[index]; }

private:
    friend class GlContext3D;
    void deleteNames() override { glDeleteProgram(mName); }
    GLuint mName = 0;
    std::array<Sampler, 2> mSamplers;
    std::array<bool, 3> mReadsStream{};
    std::array<bool, 2> mReadsTexture{};
    GLint mFragmentConstants = -1;
    std::size_t mFragmentFloats = 0;
    std::array<bool, 12> mReadsVertexConstant{};
    mutable std::array<float, 24> mFragmentUploaded{};
};

} // namespace rt
