/*
 * Finds which areas of the picture differ between two painted frames. Each frame is cut into
 * pieces, one per quad and one per step of another kind, so that quads joined into steps
 * differently can still be equal. The areas of the pieces that the comparison reports, old and
 * new, are cut to the picture and collected.
 */
#include "runtime/gpu/PaintSteps.h"

#include <span>

namespace rt {
namespace {

// A quad, or a step that has none.
struct Piece {
    // Both members point into the frame, which must outlive the piece and keep its vectors as they
    // are.
    const PaintStep* step;
    std::span<const PaintVertex> corners;

    bool operator==(const Piece& other) const
    {
        return step->looksLike(*other.step) && std::ranges::equal(corners, other.corners);
    }
    Rect area() const
    {
        if (corners.empty()) return step->area;
        const auto [left, right] = std::ranges::minmax(corners, {}, &PaintVertex::x);
        const auto [top, bottom] = std::ranges::minmax(corners, {}, &PaintVertex::y);
        // Corners from 10 to 30 across and 5 to 15 down give {10, 5, 20, 10}, before the clip.
        const Rect whole{left.x, top.y, double{right.x} - left.x, double{bottom.y} - top.y};
        return step->clip ? whole.intersection(*step->clip) : whole;
    }
};

std::vector<Piece> piecesOf(const PaintedFrame& frame)
{
    std::vector<Piece> pieces;
    pieces.reserve(frame.vertices.size() / 4 + frame.steps.size());
    for (const PaintStep& step : frame.steps) {
        if (step.kind != PaintStep::Kind::quads) pieces.push_back({&step, {}});
        const auto first = static_cast<std::size_t>(step.firstQuad) * 4;
        for (std::size_t i = 0; i < static_cast<std::size_t>(step.quads); ++i)
            pieces.push_back({&step, std::span(frame.vertices).subspan(first + i * 4, 4)});
    }
    return pieces;
}

} // namespace

Areas PaintedFrame::changesSince(const PaintedFrame& before) const
{
    const Rect picture{0, 0, double(width), double(height)};
    Areas changes;
    if (width != before.width || height != before.height) {
        changes.add(picture);
        return changes;
    }
    const std::vector<Piece> old = piecesOf(before), now = piecesOf(*this);
    compareFrames(
        old.size(), now.size(), [&](std::size_t i, std::size_t j) { return old[i] == now[j]; },
        [&](std::size_t i) { changes.add(old[i].area().intersection(picture)); },
        [&](std::size_t i) { changes.add(now[i].area().intersection(picture)); });
    return changes;
}

} // namespace rt
