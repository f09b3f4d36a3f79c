/*
 * Collects draws and sorts them into runs of equal state, and finds the pixels in which two queues
 * differ. The draws stay in the order they were added; a run links its own through `next`, from
 * `first` to `last`. `add` looks for a run that can take the draw, and `changesSince` compares the
 * draws of both queues along with the state of their runs.
 */
#include "runtime/gpu/DrawQueue.h"

#include "runtime/gpu/GlObjects.h"

#include <cstring>

namespace rt {
namespace {

// Copied when a run is made, so later comparisons see what the objects held then. A missing object
// counts as 0.
std::array<std::uint64_t, 7> contentsOf(const DrawState& state)
{
    const auto content = [](const GlObject* object) { return object ? object->content() : 0; };
    return {content(state.program),          content(state.indices),           content(state.textures[0]),
            content(state.textures[1]),      content(state.streams[0].buffer), content(state.streams[1].buffer),
            content(state.streams[2].buffer)};
}

} // namespace

// Equal contents are those of the same objects.
bool DrawQueue::Run::looksLike(const Run& other) const
{
    // The states are compared before the constants, so one program's count of floats holds for
    // both sides.
    return contents == other.contents && state == other.state &&
           std::equal(fragment.begin(), fragment.begin() + static_cast<std::ptrdiff_t>(state.program->fragmentFloats()),
                      other.fragment.begin());
}

void DrawQueue::add(const DrawState& state, const VertexConstants& vertex, const FragmentConstants& fragment,
                    const Area& area)
{
    const std::size_t number = mDraws.size();
    Run* run = runFor(state, fragment, area);
    if (run) {
        mDraws[run->last].next = number;
        run->last = number;
        ++run->draws;
    } else {
        run = &mRuns.emplace_back(Run{state, fragment, contentsOf(state), number, number, 1});
    }
    // The last draw of a run points to itself, so a walk has to end at `last`. The run is kept as
    // an index because the vector may move when it grows.
    mDraws.push_back({vertex, area, number, static_cast<std::size_t>(run - mRuns.data())});
}

DrawQueue::Run* DrawQueue::runFor(const DrawState& state, const FragmentConstants& fragment, const Area& area)
{
    const auto fragmentFloats = static_cast<std::ptrdiff_t>(state.program->fragmentFloats());
    int farthest = 100; // draws; looking further costs more than it saves
    // Joining an older run means being drawn before all the runs after it, so the draw must not
    // meet any of theirs. With runs of 60 and 50 draws passed over, the allowance of 100 is used
    // up and the search ends.
    for (auto run = mRuns.rbegin(); run != mRuns.rend(); ++run) {
        if (run->state == state &&
            std::equal(fragment.begin(), fragment.begin() + fragmentFloats, run->fragment.begin()))
            return &*run;
        // What is drawn into a texture may be read by what follows.
        if (run->state.target != state.target || (farthest -= run->draws) < 0) return nullptr;
        for (std::size_t i = run->first;; i = mDraws[i].next) {
            if (mDraws[i].area.meets(area)) return nullptr;
            if (i == run->last) break;
        }
    }
    return nullptr;
}

void DrawQueue::clear()
{
    mRuns.clear();
    mDraws.clear();
}

bool DrawQueue::uses(const GlObject& object) const
{
    return std::ranges::any_of(mRuns, [&object](const Run& run) {
        const DrawState& s = run.state;
        const std::initializer_list<const GlObject*> used = {
            s.program,           s.indices,           s.target,           s.textures[0], s.textures[1],
            s.streams[0].buffer, s.streams[1].buffer, s.streams[2].buffer};
        return std::ranges::find(used, &object) != used.end();
    });
}

bool DrawQueue::isSame(std::size_t draw, const DrawQueue& before, std::size_t other) const
{
    const Draw &now = mDraws[draw], &old = before.mDraws[other];
    const Run& run = mRuns[now.run];
    if (!run.looksLike(before.mRuns[old.run])) return false;
    // Compares bits, so 0 and -0 count as different, which costs no more than a redraw.
    if (std::memcmp(&now.constants, &old.constants, sizeof now.constants) == 0) return true;
    // A register the program doesn't read can't change the picture; 16 bytes are its four floats.
    for (std::size_t i = 0; i < VERTEX_REGISTERS; ++i)
        if (run.state.program->readsVertexConstant(i) && std::memcmp(&now.constants[i * 4], &old.constants[i * 4], 16))
            return false;
    return true;
}

Rect DrawQueue::pixelsOf(const Draw& draw, int width, int height) const
{
    // Clip space runs from -1 to 1: at a width of 800, -0.5 to 0.5 becomes 200 to 600. Its y
    // points up while rows count down, hence the subtraction.
    const double left = (draw.area.left + 1.0) / 2 * width, right = (draw.area.right + 1.0) / 2 * width;
    const double top = (1.0 - draw.area.bottom) / 2 * height, bottom = (1.0 - draw.area.top) / 2 * height;
    const Rect area = Rect{left, top, right - left, bottom - top}.intersection({0, 0, double(width), double(height)});
    const auto& scissor = mRuns[draw.run].state.scissor;
    return scissor ? area.intersection(*scissor) : area;
}

Areas DrawQueue::changesSince(const DrawQueue& before, int width, int height) const
{
    Areas changes;
    // A draw that changed adds both its old and its new place. `isSame` takes the later draw
    // first, so the indices are swapped.
    compareFrames(
        before.mDraws.size(), mDraws.size(), [&](std::size_t i, std::size_t j) { return isSame(j, before, i); },
        [&](std::size_t i) { changes.add(before.pixelsOf(before.mDraws[i], width, height)); },
        [&](std::size_t i) { changes.add(pixelsOf(mDraws[i], width, height)); });
    return changes;
}

} // namespace rt
