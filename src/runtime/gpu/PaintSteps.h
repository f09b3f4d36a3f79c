#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/gpu/Changes.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace rt {

// A corner of a quad from the atlas.
struct PaintVertex {
    float x = 0, y = 0;                                // pixels of the picture
    std::uint16_t u = 0, v = 0, page = 0, content = 0; // sixteenths of a texel
    std::int16_t multiplier[4]{};                      // 4096 is 1
    std::int16_t offset[4]{};                          // 64 is 1 (of 255)
    std::int16_t inside[4]{};                          // pixels from the four sides, plus a half; 8 is 1
    bool operator==(const PaintVertex&) const = default;
};

enum class Sampling { any, smooth, nearest };

// What the GPU does to show a painted frame, one step after another.
struct PaintStep {
    enum class Kind {
        quads,
        openLayer,  // what follows goes into a layer of its own,
        closeLayer, // until it is drawn on the one below
        closeMasked // the top layer is drawn where the one below it, the mask, lets it; both end
    };
    Kind kind = Kind::quads;
    bool erase = false;       // takes away instead of covering
    std::optional<Rect> clip; // whole pixels

    int firstQuad = 0, quads = 0;
    Sampling sampling = Sampling::any;
    bool isBox = false; // one opaque, upright quad

    // Takes the next step in when both are one draw.
    bool join(const PaintStep& next)
    {
        const bool sameSampling =
            sampling == next.sampling || sampling == Sampling::any || next.sampling == Sampling::any;
        if (kind != Kind::quads || next.kind != Kind::quads || erase != next.erase || clip != next.clip ||
            !sameSampling || firstQuad + quads != next.firstQuad)
            return false;
        if (sampling == Sampling::any) sampling = next.sampling;
        quads += next.quads;
        isBox = false;
        return true;
    }

    Rect area; // of a layer: what was drawn on, in whole pixels
    ColorTransform color;
    ColorMatrix adjustment;

    // Whether both treat what they draw alike.
    bool looksLike(const PaintStep& other) const
    {
        return kind == other.kind && erase == other.erase && clip == other.clip && sampling == other.sampling &&
               color == other.color && adjustment == other.adjustment;
    }
};

// All that one picture is made of.
struct PaintedFrame {
    int width = 0, height = 0;
    std::vector<PaintStep> steps;
    std::vector<PaintVertex> vertices;

    Areas changesSince(const PaintedFrame& before) const;
};

} // namespace rt
