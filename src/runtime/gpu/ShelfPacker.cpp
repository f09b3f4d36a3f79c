/*
 * Packs rectangles into shelves, strips across the whole page with a sorted list of free gaps
 * each. take picks a shelf and cuts the spot from the left end of a gap; giveBack returns the
 * width and joins gaps and empty shelves that touch. Nothing records what is taken, so a spot must
 * come back with the width it was taken with.
 */
#include "runtime/gpu/ShelfPacker.h"

#include <algorithm>

namespace rt {

std::optional<ShelfPacker::Spot> ShelfPacker::take(int width, int height)
{
    // The lowest shelf that holds it. An empty one can be cut to measure, so it comes last
    // unless the others would waste much of their height.
    const auto cost = [&](const Shelf& shelf) { return shelf.isEmpty(mSize) ? height / 2 + 8 : shelf.height - height; };
    Shelf* best = nullptr;
    std::size_t bestGap = 0;
    for (Shelf& shelf : mShelves) {
        // For a height of 20 an empty shelf costs 18, so a used one of height 37, which wastes 17,
        // still wins. On equal cost the upper one stays.
        if (shelf.height < height || (best && cost(shelf) >= cost(*best))) continue;
        const auto gap = std::ranges::find_if(shelf.gaps, [width](const Gap& g) { return g.width >= width; });
        if (gap == shelf.gaps.end()) continue;
        best = &shelf;
        bestGap = static_cast<std::size_t>(gap - shelf.gaps.begin());
    }
    if (!best) return std::nullopt;

    if (best->isEmpty(mSize)) {
        // Rounded up to a multiple of 8: 20 cuts 24, and the rest becomes an empty shelf below.
        const int cut = std::min(best->height, (height + 7) / 8 * 8);
        if (const int rest = best->height - cut; rest > 0) {
            // The insertion may move all shelves in memory, so the index is kept and the pointer
            // fetched again.
            const auto index = best - mShelves.data();
            best->height = cut;
            mShelves.insert(mShelves.begin() + index + 1, Shelf{best->y + cut, rest, {{0, mSize}}});
            best = &mShelves[static_cast<std::size_t>(index)];
        }
    }
    Gap& gap = best->gaps[bestGap];
    const Spot spot{gap.x, best->y};
    gap.x += width;
    gap.width -= width;
    if (gap.width == 0) best->gaps.erase(best->gaps.begin() + static_cast<std::ptrdiff_t>(bestGap));
    return spot;
}

void ShelfPacker::giveBack(Spot spot, int width)
{
    // Only empty shelves are cut or joined, so the y of a taken spot still finds its shelf.
    const auto shelf = std::ranges::find(mShelves, spot.y, &Shelf::y);
    auto& gaps = shelf->gaps;
    auto next = gaps.insert(std::ranges::lower_bound(gaps, spot.x, {}, &Gap::x), Gap{spot.x, width});
    const auto joinNext = [&gaps](auto gap) { // with the one to the right, when they touch
        if (gap + 1 == gaps.end() || gap->x + gap->width != (gap + 1)->x) return;
        gap->width += (gap + 1)->width;
        gaps.erase(gap + 1);
    };
    // The right side goes first: erasing there leaves the iterator to this gap good for the second
    // join.
    joinNext(next);
    if (next != gaps.begin()) joinNext(next - 1);

    const auto joinEmpty = [this](auto upper) {
        if (upper + 1 == mShelves.end() || !upper->isEmpty(mSize) || !(upper + 1)->isEmpty(mSize)) return;
        upper->height += (upper + 1)->height;
        mShelves.erase(upper + 1);
    };
    joinEmpty(shelf);
    if (shelf != mShelves.begin()) joinEmpty(shelf - 1);
}

} // namespace rt
