/*
 * Implements the buffers, textures and programs that live in the driver, and ties their lifetime
 * and content to the context. An upload first checks its input, then changeContent lets waiting
 * draws finish with the old content and takes a new number, and then the driver gets the data.
 * Objects register with the context on construction and leave it through release. If mContext is
 * null, because the context was lost, uploads return without a driver call.
 */
#include "runtime/gpu/GlContext3D.h"
#include "runtime/gpu/Shaders.h"

#include <bit>
#include <stdexcept>

namespace rt {
namespace {

// The names that every program may use. A vertex program runs for several draws at once,
// each with constants of its own; the picture's first row is its top one.
constexpr const char* VERTEX_START = R"(#version 300 es
precision highp float;
layout(location = 0) in vec4 va0;
layout(location = 1) in vec4 va1;
layout(location = 2) in vec4 va2;
layout(location = 3) in vec4 c0;
layout(location = 4) in vec4 c1;
layout(location = 5) in vec4 c2;
layout(location = 6) in vec4 c3;
layout(location = 7) in vec4 c4;
layout(location = 8) in vec4 c5;
layout(location = 9) in vec4 c6;
layout(location = 10) in vec4 c7;
layout(location = 11) in vec4 c8;
layout(location = 12) in vec4 c9;
layout(location = 13) in vec4 c10;
layout(location = 14) in vec4 c11;
vec4 vc[12];
#define main program
#line 1
)";
// The given source's main was renamed to program by the macro, so a main of our own can wrap it.
// It first gathers the attributes into vc, then flips y: a point at the top, y = 1, lands at -1,
// where the driver has its first row.
constexpr const char* VERTEX_END = R"(
#undef main
void main()
{
    vc = vec4[12](c0, c1, c2, c3, c4, c5, c6, c7, c8, c9, c10, c11);
    program();
    gl_Position.y = -gl_Position.y;
}
)";
// The 6 registers of fc must agree with FRAGMENT_FLOATS, as vc's 12 must with VERTEX_REGISTERS.
// Restarting the line count makes the driver's messages refer to lines of the given source.
constexpr const char* FRAGMENT_START = R"(#version 300 es
precision highp float;
uniform vec4 fc[6];
uniform sampler2D fs0, fs1;
out vec4 colour;
#line 1
)";

// Comparing with what is left avoids a sum that could wrap. For size 12 and first 8, a count of 5
// is more than the 4 left and throws; an empty upload at the very end passes.
void checkRange(std::size_t first, std::size_t count, std::size_t size)
{
    if (first > size || count > size - first) throw std::out_of_range("upload beyond the end of a GPU buffer");
}

// All are part of OpenGL ES 3, so every driver reads them.
GLenum glFormat(TextureFormat format)
{
    // bgra data is stored and uploaded as RGBA, with its bytes passed on in the order they have.
    switch (format) {
    case TextureFormat::bgra: return GL_RGBA8;
    case TextureFormat::compressed: return GL_COMPRESSED_RGB8_ETC2;
    case TextureFormat::compressedAlpha: return GL_COMPRESSED_RGBA8_ETC2_EAC;
    }
    return GL_RGBA8;
}

// The rest is clear.
Image inCorner(const Image& image, int width, int height)
{
    // The image must not be larger than the result, which upload checks beforehand. For 3 x 2
    // pixels in a level of 4 x 4, rows of 12 bytes go to offsets 0 and 16.
    Image result(width, height);
    const auto from = static_cast<std::size_t>(image.width) * 4, to = static_cast<std::size_t>(width) * 4;
    for (std::size_t y = 0; y < static_cast<std::size_t>(image.height); ++y)
        std::copy_n(&image.pixels[y * from], from, &result.pixels[y * to]);
    return result;
}

} // namespace

// Numbers are shared by all objects and start at 1, so equal numbers mean the same content of the
// same object. That still holds when an object is gone and another has its address.
std::uint64_t GlObject::newContent()
{
    static std::uint64_t last = 0;
    return ++last;
}

// The context must not be null. If it is lost, the object is made without one and isn't
// registered, which the derived constructors notice by a null mContext.
GlObject::GlObject(GlContext3D* context) : mContext(context->isLost() ? nullptr : context), mContent(newContent())
{
    if (mContext) mContext->add(*this);
}

// Call it before the driver gets the new data, and only with a context. Draws that wait were noted
// with the old content, so they are carried out before the number changes.
void GlObject::changeContent()
{
    mContext->finishUses(*this);
    mContent = newContent();
}

// Harmless to call again. forget goes first, as it may still carry out draws that need the names
// deleted after it.
void GlObject::release()
{
    if (!mContext) return;
    mContext->forget(*this);
    deleteNames();
    mContext = nullptr;
}

GlVertexBuffer::GlVertexBuffer(GlContext3D* context, int vertices, int floatsPerVertex)
    : GlObject(context),
      mFloats(static_cast<std::size_t>(vertices) * static_cast<std::size_t>(floatsPerVertex)),
      mFloatsPerVertex(static_cast<std::size_t>(floatsPerVertex))
{
    // The size is set before this test, so it can be asked even of an object without a context.
    if (!mContext) return;
    glGenBuffers(1, &mName);
    glBindBuffer(GL_ARRAY_BUFFER, mName);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(mFloats * sizeof(float)), nullptr, GL_DYNAMIC_DRAW);
}

void GlVertexBuffer::upload(std::span<const float> data, int firstVertex)
{
    if (!mContext) return;
    // In floats, not bytes: firstVertex 2 with 5 floats per vertex starts at float 10, which is
    // byte 40 for the driver.
    const std::size_t first = static_cast<std::size_t>(firstVertex) * mFloatsPerVertex;
    checkRange(first, data.size(), mFloats);
    changeContent();
    // No leaveDriver is needed. The array buffer binding isn't noted in mApplied, and streams
    // already set up keep the buffer they were given.
    glBindBuffer(GL_ARRAY_BUFFER, mName);
    glBufferSubData(GL_ARRAY_BUFFER, static_cast<GLintptr>(first * sizeof(float)),
                    static_cast<GLsizeiptr>(data.size_bytes()), data.data());
}

// Index buffers are filled through the copy target: the element target belongs to the vertex array in use.
GlIndexBuffer::GlIndexBuffer(GlContext3D* context, int indices)
    : GlObject(context), mIndices(static_cast<std::size_t>(indices))
{
    if (!mContext) return;
    glGenBuffers(1, &mName);
    glBindBuffer(GL_COPY_WRITE_BUFFER, mName);
    glBufferData(GL_COPY_WRITE_BUFFER, static_cast<GLsizeiptr>(mIndices * 2), nullptr, GL_DYNAMIC_DRAW);
}

void GlIndexBuffer::upload(std::span<const std::uint16_t> data, int firstIndex)
{
    if (!mContext) return;
    // A negative firstIndex turns into a huge unsigned number here and is refused.
    checkRange(static_cast<std::size_t>(firstIndex), data.size(), mIndices);
    changeContent();
    glBindBuffer(GL_COPY_WRITE_BUFFER, mName);
    glBufferSubData(GL_COPY_WRITE_BUFFER, GLintptr{firstIndex} * 2, static_cast<GLsizeiptr>(data.size_bytes()),
                    data.data());
}

GlTexture::GlTexture(GlContext3D* context, int width, int height, TextureFormat format, bool renderTarget)
    : GlObject(context), mWidth(width), mHeight(height), mFormat(format)
{
    if (!mContext) return;
    // An ordinary texture gets no memory yet. Until its first upload it has no levels, and a draw
    // that reads it is refused.
    if (!renderTarget) return;
    // A framebuffer needs an image to attach, so a render target gets its single level now. This
    // also leaves the driver, which allows the bindings below to bypass mApplied.
    bindForUpload(1);
    glGenFramebuffers(1, &mFramebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, mFramebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, mName, 0);
    // New texture memory has no defined content, so it is cleared. A scissor left over from a draw
    // would restrict the clear, hence it is switched off first.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void GlTexture::deleteNames()
{
    glDeleteTextures(1, &mName);
    if (mFramebuffer) glDeleteFramebuffers(1, &mFramebuffer);
}

void GlTexture::checkLevels(std::size_t levels) const
{
    // The longer side decides: 256 x 64 allows bit_width(256) = 9 levels, and 5 x 3 allows 3, with
    // long sides 5, 2 and 1.
    const auto most = std::bit_width(static_cast<unsigned>(std::max(mWidth, mHeight))); // down to 1 x 1
    if (levels < 1 || levels > static_cast<std::size_t>(most))
        throw std::runtime_error("a texture of " + std::to_string(mWidth) + " x " + std::to_string(mHeight) +
                                 " can't have " + std::to_string(levels) + " levels");
}

// All levels get their memory at once: a driver that learns of them one by one moves the texture each time.
void GlTexture::bindForUpload(int levels)
{
    // Waiting draws may need the old texture, so they have to be finished before its name can be
    // deleted below.
    changeContent();
    // The binding on unit 0 and perhaps the name change here, and mApplied would know of neither.
    mContext->leaveDriver();
    glActiveTexture(GL_TEXTURE0);
    if (levels == mLevels) return glBindTexture(GL_TEXTURE_2D, mName);
    // Memory from glTexStorage2D can't be resized or given other levels, so another level count
    // takes a new texture. The first time the name is still 0, which the driver ignores.
    glDeleteTextures(1, &mName);
    glGenTextures(1, &mName);
    glBindTexture(GL_TEXTURE_2D, mName);
    glTexStorage2D(GL_TEXTURE_2D, levels, glFormat(mFormat), mWidth, mHeight);
    mLevels = levels;
}

// Takes one image per level, the largest first. All are checked before the driver is touched, so a
// bad level leaves the old content whole.
void GlTexture::upload(std::span<const Image> levels)
{
    if (!mContext) return;
    if (mFormat != TextureFormat::bgra) throw std::invalid_argument("a picture can't go into a compressed texture");
    checkLevels(levels.size());
    for (int level = 0; const Image& image : levels) {
        const int width = levelWidth(level), height = levelHeight(level);
        if (image.width > width || image.height > height)
            throw std::invalid_argument("a picture of " + std::to_string(image.width) + " x " +
                                        std::to_string(image.height) + " doesn't fit into a texture level of " +
                                        std::to_string(width) + " x " + std::to_string(height));
        ++level;
    }
    bindForUpload(static_cast<int>(levels.size()));
    for (int level = 0; const Image& image : levels) {
        const int width = levelWidth(level), height = levelHeight(level);
        const bool fits = image.width == width && image.height == height;
        // A smaller image is padded to the full level, so that nothing of an earlier upload
        // remains around it. The padded copy is a temporary that lives until the call returns, by
        // which time the driver has read it.
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE,
                        fits ? image.pixels.data() : inCorner(image, width, height).pixels.data());
        ++level;
    }
}

// The levels lie one after another from offset on, without gaps. Unlike upload it takes compressed
// data too.
void GlTexture::uploadLevels(BytesView data, std::size_t offset, int levels)
{
    if (!mContext) return;
    // A negative count is turned into 0, which checkLevels refuses; cast directly it would show up
    // in the message as a huge number.
    checkLevels(static_cast<std::size_t>(std::max(levels, 0)));
    const auto levelBytes = [this](int level) {
        const auto width = static_cast<std::size_t>(levelWidth(level));
        const auto height = static_cast<std::size_t>(levelHeight(level));
        if (mFormat == TextureFormat::bgra) return width * height * 4;
        // Compressed formats store blocks of 4 x 4 pixels, and part of a block takes a whole one.
        // A level of 10 x 6 has 3 * 2 blocks, so 48 bytes without alpha and 96 with it.
        return ((width + 3) / 4) * ((height + 3) / 4) * (mFormat == TextureFormat::compressed ? 8 : 16);
    };
    std::size_t needed = 0;
    for (int level = 0; level < levels; ++level) needed += levelBytes(level);
    // The offset is tested first, so the subtraction can't wrap. All levels must be there before
    // the old content is given up.
    if (offset > data.size() || data.size() - offset < needed)
        throw std::runtime_error("texture data is cut off: " + std::to_string(needed) + " bytes expected, " +
                                 std::to_string(data.size() - std::min(offset, data.size())) + " found");
    bindForUpload(levels);
    for (int level = 0; level < levels; ++level) {
        const auto bytes = data.subspan(offset, levelBytes(level));
        if (mFormat == TextureFormat::bgra)
            glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, levelWidth(level), levelHeight(level), GL_RGBA,
                            GL_UNSIGNED_BYTE, bytes.data());
        else
            glCompressedTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, levelWidth(level), levelHeight(level),
                                      glFormat(mFormat), static_cast<GLsizei>(bytes.size()), bytes.data());
        offset += bytes.size();
    }
}

GlProgram::GlProgram(GlContext3D* context, std::string_view vertex, std::string_view fragment,
                     std::array<Sampler, 2> samplers)
    : GlObject(context), mSamplers(samplers)
{
    if (!mContext) return;
    try {
        mName = makeProgram(VERTEX_START + std::string(vertex) + VERTEX_END, FRAGMENT_START + std::string(fragment));
    } catch (...) {
        // The destructor of an object whose constructor throws isn't run, so the object has to
        // leave the context here, or the context would keep a dangling pointer.
        release();
        throw;
    }
    // glUseProgram changes what mApplied notes, and the uniforms below are set on the program in
    // use.
    mContext->leaveDriver();
    glUseProgram(mName);
    // The location is -1 if the program doesn't use fc. mFragmentFloats then isn't set here and
    // apply has nothing to upload.
    mFragmentConstants = glGetUniformLocation(mName, "fc");
    if (mFragmentConstants >= 0) {
        GLuint index = 0;
        GLint registers = 0;
        const char* name = "fc[0]";
        glGetUniformIndices(mName, 1, &name, &index);
        // Asks for the array's active size, which may be less than the 6 declared. 3 registers
        // make 12 floats, and apply compares and uploads just those.
        glGetActiveUniformsiv(mName, 1, &index, GL_UNIFORM_SIZE, &registers);
        mFragmentFloats = static_cast<std::size_t>(registers) * 4;
    }
    for (std::size_t i = 0; i < mReadsTexture.size(); ++i) {
        const GLint location = glGetUniformLocation(mName, i == 0 ? "fs0" : "fs1");
        mReadsTexture[i] = location >= 0;
        // Ties fs0 to unit 0 and fs1 to unit 1 for good, the units on which apply binds textures
        // and samplers.
        if (location >= 0) glUniform1i(location, static_cast<GLint>(i));
    }
    constexpr const char* STREAMS[] = {"va0", "va1", "va2"};
    // Inputs that the driver dropped as unused have no location. missing relies on this to demand
    // only the streams that matter.
    for (std::size_t i = 0; i < mReadsStream.size(); ++i) mReadsStream[i] = glGetAttribLocation(mName, STREAMS[i]) >= 0;
    for (std::size_t i = 0; i < mReadsVertexConstant.size(); ++i)
        mReadsVertexConstant[i] = glGetAttribLocation(mName, ("c" + std::to_string(i)).c_str()) >= 0;
}

} // namespace rt
