/*
 * Turns paint steps into OpenGL draws: runs of textured quads, and layers, which are textures
 * drawn as a whole onto what lies beneath them. For a frame, begin uploads the vertices and notes
 * the picture and atlas; run then walks the steps. mDepth counts the open layers: useTarget sends
 * drawing to the topmost one and within cuts it to the wanted areas by scissor. Nothing checks
 * mDepth, so steps must close exactly the layers they open.
 */
#include "runtime/gpu/PaintRunner.h"

#include "runtime/gpu/Shaders.h"

#include <algorithm>
#include <array>
#include <cstddef>

namespace rt {
namespace {

// Vertices carry whole numbers in fixed fractions. A texel place of 40 means 2.5 texels, a side of
// 4 means 0.5, a multiplier of 2048 means 0.5, and an offset of 6400 means 100 of 255. Place is in
// pixels, and y is not flipped, since the top row comes first.
constexpr const char* QUAD_VERTEX = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec3 texel;
layout(location = 2) in vec4 vertexMultiplier;
layout(location = 3) in vec4 vertexOffset;
layout(location = 4) in vec4 sides;
uniform vec2 pictureSize;
uniform highp sampler2DArray atlas;
out highp vec3 uv;
out highp vec4 inside;
flat out mediump vec4 multiplier;
flat out mediump vec4 offset;
void main()
{
    gl_Position = vec4(place / pictureSize * 2.0 - 1.0, 0, 1);
    uv = vec3(texel.xy / 16.0 / vec2(textureSize(atlas, 0).xy), texel.z);
    inside = sides / 8.0;
    multiplier = vertexMultiplier / 4096.0;
    offset = vertexOffset / 64.0 / 255.0;
}
)";

// The colours are premultiplied; the transform is meant for straight ones. Clear stays clear.
const std::string TRANSFORMED = R"(
vec4 transformed(vec4 c, vec4 multiplier, vec4 offset)
{
    if (c.a == 0.0) return vec4(0);
    vec4 straight = clamp(vec4(c.rgb / c.a, c.a) * multiplier + offset, 0.0, 1.0);
    return vec4(straight.rgb * straight.a, straight.a);
}
)";

const std::string QUAD_FRAGMENT = R"(#version 300 es
precision highp float;
uniform highp sampler2DArray atlas;
in vec3 uv;
in vec4 inside;
flat in mediump vec4 multiplier;
flat in mediump vec4 offset;
out vec4 colour;
)" + TRANSFORMED + R"(
void main()
{
    vec4 near = min(inside, 1.0);
    colour = transformed(texture(atlas, uv), multiplier, offset) *
             (max(near.x + near.y - 1.0, 0.0) * max(near.z + near.w - 1.0, 0.0));
}
)";

// One triangle over everything; the scissor picks what is meant.
constexpr const char* LAYER_VERTEX = R"(#version 300 es
out highp vec2 uv;
void main()
{
    uv = vec2(gl_VertexID == 1 ? 2 : 0, gl_VertexID == 2 ? 2 : 0);
    gl_Position = vec4(uv * 2.0 - 1.0, 0, 1);
}
)";

// The mixture comes before the transform. Its result is held to the pixel's alpha, as a
// premultiplied channel may not exceed it.
const std::string LAYER_FRAGMENT = R"(#version 300 es
precision highp float;
uniform sampler2D layer;
uniform vec4 multiplier;
uniform vec4 offset;
uniform vec4 mixture[3];
in vec2 uv;
out vec4 colour;
)" + TRANSFORMED + R"(
void main()
{
    vec4 c = texture(layer, uv);
    // Premultiplied, so the constant of a row counts as much as the pixel covers.
    c.rgb = clamp(vec3(dot(c, mixture[0]), dot(c, mixture[1]), dot(c, mixture[2])), 0.0, c.a);
    colour = transformed(c, multiplier, offset);
}
)";

std::array<float, 4> toFloats(double a, double b, double c, double d)
{
    return {static_cast<float>(a), static_cast<float>(b), static_cast<float>(c), static_cast<float>(d)};
}

// Erasing adds nothing and keeps 1 - alpha of what is there: a source alpha of 0.25 leaves 0.75.
// Otherwise this is the usual blending of premultiplied colours.
void setBlending(bool erase) { glBlendFunc(erase ? GL_ZERO : GL_ONE, GL_ONE_MINUS_SRC_ALPHA); }

// A bound sampler overrides the texture's own filter, so one atlas can be read smoothly in one
// step and sharply in the next.
GLuint makeSampler(GLint filter)
{
    GLuint sampler = 0;
    glGenSamplers(1, &sampler);
    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, filter);
    glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, filter);
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return sampler;
}

} // namespace

// The locations are asked from the programs, so the programs must stay declared before them in the
// class.
PaintRunner::PaintRunner()
    : mQuadProgram(makeProgram(QUAD_VERTEX, QUAD_FRAGMENT)),
      mLayerProgram(makeProgram(LAYER_VERTEX, LAYER_FRAGMENT)),
      mPictureSize(glGetUniformLocation(mQuadProgram, "pictureSize")),
      mMultiplier(glGetUniformLocation(mLayerProgram, "multiplier")),
      mOffset(glGetUniformLocation(mLayerProgram, "offset")),
      mMixture(glGetUniformLocation(mLayerProgram, "mixture")),
      mSmooth(makeSampler(GL_LINEAR)),
      mNearest(makeSampler(GL_NEAREST))
{
    // The layer triangle takes its corners from gl_VertexID and so uses an array without
    // attributes.
    glGenVertexArrays(1, &mNoArray);
    glGenVertexArrays(1, &mVertexArray);
    glGenBuffers(1, &mVertices);
    glGenBuffers(1, &mIndices);
    glBindVertexArray(mVertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, mVertices);
    const auto attribute = [](GLuint index, GLint count, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(index);
        // Not normalized: the shader gets the whole numbers as they are and divides them itself.
        glVertexAttribPointer(index, count, type, GL_FALSE, sizeof(PaintVertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(PaintVertex, x));
    attribute(1, 3, GL_UNSIGNED_SHORT, offsetof(PaintVertex, u));
    attribute(2, 4, GL_SHORT, offsetof(PaintVertex, multiplier));
    attribute(3, 4, GL_SHORT, offsetof(PaintVertex, offset));
    attribute(4, 4, GL_SHORT, offsetof(PaintVertex, inside));
    // The vertex array remembers this binding, so it must be bound here; upload and drawQuads then
    // bind the array alone to reach the indices.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mIndices);
}

PaintRunner::~PaintRunner()
{
    freeLayers();
    glDeleteProgram(mQuadProgram);
    glDeleteProgram(mLayerProgram);
    for (const GLuint sampler : {mSmooth, mNearest}) glDeleteSamplers(1, &sampler);
    for (const GLuint buffer : {mVertices, mIndices}) glDeleteBuffers(1, &buffer);
    for (const GLuint array : {mNoArray, mVertexArray}) glDeleteVertexArrays(1, &array);
}

void PaintRunner::begin(std::span<const PaintVertex> vertices, GLuint atlas, const Place& place)
{
    // Layers are as large as the picture, so they fit no other size. A new framebuffer of the same
    // size keeps them.
    if (place.width != mPlace.width || place.height != mPlace.height) freeLayers();
    mPlace = place;
    mAtlas = atlas;
    upload(vertices);
    glUseProgram(mQuadProgram);
    glUniform2f(mPictureSize, static_cast<float>(place.width), static_cast<float>(place.height));
}

int PaintRunner::run(std::span<const PaintStep> steps, const Areas& areas)
{
    mAreas = areas;
    mDrawCalls = 0;
    mDepth = 0;
    glActiveTexture(GL_TEXTURE0);
    glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
    useTarget();

    for (const PaintStep& step : steps) {
        switch (step.kind) {
        case PaintStep::Kind::quads: drawQuads(step); break;
        case PaintStep::Kind::openLayer: openLayer(step.area); break;
        case PaintStep::Kind::closeLayer:
            // With two layers open, mDepth becomes 1: the target is layer 0, and the layer just
            // closed is still found at index 1.
            --mDepth;
            useTarget();
            setBlending(step.erase);
            drawLayer(mLayers[mDepth], step);
            break;
        case PaintStep::Kind::closeMasked:
            // The two topmost layers are the mask and, above it, the content. With mDepth at 2 the
            // target is still layer 1, whose pixels are multiplied by the alpha of layer 0. Then
            // layer 1 is drawn onto what lies beneath both. Colours, clip and erasing of the step
            // belong to that second draw only.
            glBlendFunc(GL_ZERO, GL_SRC_ALPHA);
            drawLayer(mLayers[mDepth - 2], {.kind = step.kind, .area = step.area});
            mDepth -= 2;
            useTarget();
            setBlending(step.erase);
            drawLayer(mLayers[mDepth + 1], step);
            break;
        }
    }
    glDisable(GL_SCISSOR_TEST);
    // A sampler left bound would override the filters of textures that others use on this unit.
    glBindSampler(0, 0);
    return mDrawCalls;
}

void PaintRunner::upload(std::span<const PaintVertex> vertices)
{
    glBindVertexArray(mVertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, mVertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(), GL_STREAM_DRAW);

    const std::size_t quads = vertices.size() / 4;
    // The indices are the same for any quads, so the buffer is filled again only when it is too
    // short.
    if (quads <= mIndexedQuads) return;
    // Room for twice the need, so that slow growth does not refill it each time: 1500 quads make
    // 3000, 100 make 1024.
    mIndexedQuads = std::max<std::size_t>(quads * 2, 1024);
    std::vector<std::uint32_t> indices;
    indices.reserve(mIndexedQuads * 6);
    // Four vertices give two triangles; the second quad gets 4, 5, 6 and 6, 5, 7.
    for (std::uint32_t first = 0; first < mIndexedQuads * 4; first += 4)
        for (const std::uint32_t corner : {0, 1, 2, 2, 1, 3}) indices.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(std::uint32_t)),
                 indices.data(), GL_STATIC_DRAW);
}

// Calls draw once for each area left after cutting it to the topmost open layer and the clip, and
// not at all where nothing is left. A pixel lying in two areas would be blended twice.
template <class Draw>
void PaintRunner::within(std::optional<Rect> clip, const Draw& draw)
{
    for (Rect area : mAreas) {
        if (mDepth > 0) area = area.intersection(mLayers[mDepth - 1].area);
        if (clip) area = area.intersection(*clip);
        if (area.isEmpty()) continue;
        glScissor(static_cast<GLint>(area.x), static_cast<GLint>(area.y), static_cast<GLsizei>(area.width),
                  static_cast<GLsizei>(area.height));
        draw();
    }
}

void PaintRunner::drawQuads(const PaintStep& step)
{
    glUseProgram(mQuadProgram);
    glBindVertexArray(mVertexArray);
    glBindTexture(GL_TEXTURE_2D_ARRAY, mAtlas);
    glBindSampler(0, step.sampling == Sampling::nearest ? mNearest : mSmooth);
    setBlending(step.erase);
    // With an index buffer bound, the pointer is an offset in bytes: quad 3 starts at 3 * 6 * 4 =
    // 72.
    const auto start = static_cast<std::uintptr_t>(step.firstQuad) * 6 * sizeof(std::uint32_t);
    within(step.clip, [&] {
        ++mDrawCalls;
        glDrawElements(GL_TRIANGLES, step.quads * 6, GL_UNSIGNED_INT, reinterpret_cast<const void*>(start));
    });
}

void PaintRunner::openLayer(const Rect& area)
{
    // A texture is made only when layers nest deeper than before; later layers at the same depth
    // use it again. It has the picture's full size, so places need no shift.
    if (mDepth == mLayers.size()) {
        Layer& layer = mLayers.emplace_back();
        glGenTextures(1, &layer.texture);
        glBindTexture(GL_TEXTURE_2D, layer.texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, mPlace.width, mPlace.height);
        glGenFramebuffers(1, &layer.framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, layer.framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, layer.texture, 0);
    }
    // The area has to be set before the clear, because within reads it.
    mLayers[mDepth++].area = area;
    useTarget();
    glClearColor(0, 0, 0, 0);
    // A texture used again still holds old pixels. Clearing the wanted part is enough, as later
    // draws are cut to the same part.
    within({}, [] { glClear(GL_COLOR_BUFFER_BIT); });
}

void PaintRunner::drawLayer(const Layer& layer, const PaintStep& look)
{
    glUseProgram(mLayerProgram);
    glBindVertexArray(mNoArray);
    glBindTexture(GL_TEXTURE_2D, layer.texture);
    // Layer and target have the same size, so a pixel takes exactly one texel and needs no
    // smoothing.
    glBindSampler(0, mNearest);
    const ColorTransform& c = look.color;
    glUniform4fv(mMultiplier, 1,
                 toFloats(c.redMultiplier, c.greenMultiplier, c.blueMultiplier, c.alphaMultiplier).data());
    // Offsets count in steps of 255 and the shader works from 0 to 1: 51 becomes 0.2. The constant
    // at the end of a mixture row is divided likewise.
    glUniform4fv(mOffset, 1,
                 toFloats(c.redOffset / 255, c.greenOffset / 255, c.blueOffset / 255, c.alphaOffset / 255).data());
    std::array<std::array<float, 4>, 3> mixture;
    for (std::size_t i = 0; i < mixture.size(); ++i) {
        const auto& row = look.adjustment.rows[i];
        mixture[i] = toFloats(row[0], row[1], row[2], row[3] / 255);
    }
    glUniform4fv(mMixture, 3, mixture[0].data());
    within(look.clip ? look.area.intersection(*look.clip) : look.area, [this] {
        ++mDrawCalls;
        glDrawArrays(GL_TRIANGLES, 0, 3);
    });
}

void PaintRunner::useTarget()
{
    glBindFramebuffer(GL_FRAMEBUFFER, mDepth > 0 ? mLayers[mDepth - 1].framebuffer : mPlace.framebuffer);
    glViewport(0, 0, mPlace.width, mPlace.height);
}

void PaintRunner::freeLayers()
{
    // begin and the destructor call this between runs, when no step still needs a layer.
    for (const Layer& layer : mLayers) {
        glDeleteTextures(1, &layer.texture);
        glDeleteFramebuffers(1, &layer.framebuffer);
    }
    mLayers.clear();
}

} // namespace rt
