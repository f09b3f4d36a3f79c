#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/Geometry.h"
#include "runtime/display/Image.h"
#include "runtime/events/EventDispatcher.h"

#include <array>
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace rt {

// 4x4, row vectors: p' = p x M; the elements row after row.
struct Matrix4 {
    std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
    static Matrix4 translation(double x, double y, double z = 0);
    static Matrix4 scaling(double x, double y, double z = 1);
    static Matrix4 rotationZ(double degrees);
    Matrix4 then(const Matrix4& next) const; // this one first
    std::array<double, 3> apply(double x, double y, double z = 0) const;
    bool operator==(const Matrix4&) const = default;
};

enum class TextureFormat { bgra, compressed, compressedAlpha };
enum class BlendFactor { zero, one, sourceAlpha, oneMinusSourceAlpha };
enum class VertexFormat { none, float1, float2, float3, float4 };
enum class MipMode { none, nearest, linear };

// Objects made by a context are unusable once it is lost; calls on them then do nothing.
class VertexBuffer {
public:
    virtual ~VertexBuffer() = default;
    virtual void upload(std::span<const float> data, int firstVertex = 0) = 0;
    virtual void dispose() = 0;
};

class IndexBuffer {
public:
    virtual ~IndexBuffer() = default;
    virtual void upload(std::span<const std::uint16_t> data, int firstIndex = 0) = 0;
    virtual void dispose() = 0;
};

class Texture {
public:
    virtual ~Texture() = default;
    virtual int width() const = 0;
    virtual int height() const = 0;
    // The mip levels, largest first. Straight alpha; a picture smaller than its level fills the top-left
    // corner, and the rest is clear.
    virtual void upload(std::span<const Image> levels) = 0;
    void upload(const Image& image) { upload({&image, 1}); }
    // All levels one after another, from `offset` on: for bgra 4 bytes a pixel in the order
    // R G B A; `compressed` is ETC2 RGB8 (8 bytes a 4x4 block), `compressedAlpha` ETC2 RGBA8
    // (16 bytes a block). Throws when the bytes don't hold `levels` levels.
    virtual void uploadLevels(BytesView data, std::size_t offset, int levels) = 0;
    virtual void dispose() = 0;
};

class Program {
public:
    virtual ~Program() = default;
    virtual void dispose() = 0;
};

// What a program's texture sampler does; fixed with the program. Always clamped.
struct Sampler {
    bool linear = true;
    MipMode mip = MipMode::none;
};

// One GPU context. It draws into a picture of its own; `present` publishes that picture,
// over which the display tree is then drawn. Constants and streams stay until they are
// set again, across programs and draws.
class Context3D {
public:
    virtual ~Context3D() = default;

    virtual std::string driverInfo() const = 0;
    virtual bool isLost() const = 0;
    // A draw that lacks a program, texture or stream throws; without checking it draws nothing.
    bool enableErrorChecking = true;
    // False while nobody looks: the back buffer stays as it is. Textures are still drawn into.
    bool isWatched = true;

    virtual void configureBackBuffer(int width, int height) = 0;
    virtual std::shared_ptr<VertexBuffer> createVertexBuffer(int vertices, int floatsPerVertex) = 0;
    virtual std::shared_ptr<IndexBuffer> createIndexBuffer(int indices) = 0;
    virtual std::shared_ptr<Texture> createTexture(int width, int height, TextureFormat format,
                                                   bool renderTarget = false) = 0;

    // GLSL ES 3.00 bodies without version line. The vertex part reads
    //   in vec4 va0, va1, va2;        (stream 0 to 2; absent components are 0, 0, 1)
    //   uniform vec4 vc[12];          (vertex constants)
    // and writes gl_Position; the fragment part reads
    //   uniform vec4 fc[6];           (fragment constants)
    //   uniform sampler2D fs0, fs1;   (texture samplers)
    // and writes `out vec4 colour`. Declarations of these names are supplied; varyings are
    // the program's own. Compiled here, never at a draw. Throws with the compiler's words.
    virtual std::shared_ptr<Program> createProgram(std::string_view vertex, std::string_view fragment,
                                                   Sampler sampler0 = {}, Sampler sampler1 = {}) = 0;

    virtual void setProgram(const Program* program) = 0;
    virtual void setVertexConstants(int firstRegister, std::span<const float> values) = 0;   // 4 a register
    virtual void setFragmentConstants(int firstRegister, std::span<const float> values) = 0; // 4 a register
    // Four registers. Transposed, so that `dot(position, vc[n + i])` gives component i of p x M.
    void setVertexMatrix(int firstRegister, const Matrix4& matrix);
    virtual void setStream(int index, const VertexBuffer* buffer, int offsetFloats = 0,
                           VertexFormat format = VertexFormat::none) = 0; // null buffer: none
    virtual void setTexture(int sampler, const Texture* texture) = 0;     // null: none
    virtual void setBlendFactors(BlendFactor source, BlendFactor destination) = 0;
    virtual void setScissor(const Rect* rect) = 0; // null: whole target

    // The whole target, whatever the scissor.
    virtual void clear(double red, double green, double blue, double alpha = 1) = 0;
    // `area`: what the draw certainly stays within, in clip space; null: anywhere. Draws that don't
    // meet may be carried out in another order, so that alike ones come together.
    virtual void drawTriangles(const IndexBuffer* indices, int firstIndex = 0, int triangles = -1,
                               const Rect* area = nullptr) = 0;

    // The projection stays as set; the viewport becomes the target's. Back to the back buffer
    // with setRenderToBackBuffer, whose content is kept. Row 0 of a rendered texture is its
    // top row, as in an uploaded one.
    virtual void setRenderToTexture(const Texture* texture) = 0;
    virtual void setRenderToBackBuffer() = 0;

    virtual void present() = 0;
    // The last published picture, for screenshots and tests.
    virtual Image readPresented() = 0;
    // The back buffer as it stands (not yet presented).
    virtual Image readBackBuffer() = 0;
};

// Where a context comes from. Raises "context3DCreate" when one is there, also after each
// loss, and "error" when none can be had.
class Stage3D : public EventDispatcher {
public:
    static constexpr const char* CONTEXT3D_CREATE = "context3DCreate";

    virtual void requestContext3D() = 0; // answers on a later turn
    virtual Context3D* context3D() const = 0;
    // As a driver would: everything made before is gone, and a new context follows on a later
    // turn (under the same address, so that a late user of the old one does no harm).
    virtual void loseContext() = 0;
};

} // namespace rt
