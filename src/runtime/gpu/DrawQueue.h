#pragma once

#include "runtime/gpu/Changes.h"
#include "runtime/gpu/Context3D.h"

#include <cstdint>
#include <optional>

namespace rt {

class GlIndexBuffer;
class GlObject;
class GlProgram;
class GlTexture;
class GlVertexBuffer;

constexpr std::size_t VERTEX_REGISTERS = 12, VERTEX_FLOATS = VERTEX_REGISTERS * 4, FRAGMENT_FLOATS = 6 * 4;
using VertexConstants = std::array<float, VERTEX_FLOATS>;
using FragmentConstants = std::array<float, FRAGMENT_FLOATS>;

struct DrawStream {
    const GlVertexBuffer* buffer = nullptr;
    int offsetFloats = 0;
    VertexFormat format = VertexFormat::none;
    bool operator==(const DrawStream&) const = default;
};

// What the driver is told before a draw, constants apart.
struct DrawState {
    const GlProgram* program = nullptr;
    const GlIndexBuffer* indices = nullptr;
    const GlTexture* target = nullptr; // null: the back buffer
    std::array<const GlTexture*, 2> textures{};
    std::array<DrawStream, 3> streams;
    BlendFactor source = BlendFactor::one, destination = BlendFactor::zero;
    std::optional<Rect> scissor;
    int firstIndex = 0, indexCount = 0;
    bool operator==(const DrawState&) const = default;
};

// Draws that wait. Those that differ only in their vertex constants, and have nothing between them
// that they cover, form a run: one call to the driver.
class DrawQueue {
public:
    struct Area { // in clip space
        float left, top, right, bottom;
        bool meets(const Area& o) const { return left < o.right && o.left < right && top < o.bottom && o.top < bottom; }
    };
    struct Draw {
        VertexConstants constants;
        Area area;
        std::size_t next; // of the same run
        std::size_t run;
    };
    struct Run {
        DrawState state;
        FragmentConstants fragment;
        std::array<std::uint64_t, 7> contents; // of all that it reads
        std::size_t first, last;
        int draws;
        bool looksLike(const Run& other) const; // of a frame before; what that one read may be gone
    };

    void add(const DrawState& state, const VertexConstants& vertex, const FragmentConstants& fragment,
             const Area& area);
    void clear();
    bool isEmpty() const { return mRuns.empty(); }
    bool uses(const GlObject& object) const;
    const std::vector<Run>& runs() const { return mRuns; }
    const std::vector<Draw>& draws() const { return mDraws; }

    // In pixels of a target of this size.
    Rect pixelsOf(const Draw& draw, int width, int height) const;
    Areas changesSince(const DrawQueue& before, int width, int height) const;

private:
    Run* runFor(const DrawState& state, const FragmentConstants& fragment, const Area& area);
    bool isSame(std::size_t draw, const DrawQueue& before, std::size_t other) const;

    std::vector<Run> mRuns;
    std::vector<Draw> mDraws; // as they came
};

} // namespace rt
