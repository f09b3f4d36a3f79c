/*
 * Opens clip files and renders their parts to pictures, with several threads at work. One mutex,
 * shared by all objects, guards making, changing and destroying display nodes, while parsing and
 * painting go on without it.
 */
#include "Art.h"

#include "runtime/clips/ClipLibrary.h"
#include "runtime/clips/CpuPainter.h"

#include <cmath>
#include <mutex>

namespace worldpack {
namespace {

// Display nodes are made for one thread: making and changing them takes turns. Drawing them,
// which takes the time, doesn't.
std::mutex& nodes()
{
    static std::mutex mutex;
    return mutex;
}

template <class Use>
void forEachClip(rt::MovieClip& clip, const Use& use)
{
    use(clip);
    // Walks over a copy of the children, because changing a clip's frame may change the list.
    for (const auto& child : rt::DisplayObject::Nodes(clip.children())) {
        if (auto* inner = dynamic_cast<rt::MovieClip*>(child.get())) forEachClip(*inner, use);
    }
}

} // namespace

Art::Art(const rt::Path& symbols, std::string_view svg, const std::string& name)
{
    const auto definition = rt::ClipLibrary(symbols).parse(rt::asBytes(svg), name);
    const std::lock_guard lock(nodes());
    mRoot = std::make_shared<rt::MovieClip>(definition);
}

Art::~Art()
{
    // The root is released here, under the lock; left to the member's own destructor, it would go
    // after the lock had been given up.
    const std::lock_guard lock(nodes());
    mRoot.reset();
}

std::shared_ptr<rt::DisplayObject> Art::part(std::string_view path) const { return mRoot->find(path); }
std::shared_ptr<rt::MovieClip> Art::clip(std::string_view path) const { return mRoot->find<rt::MovieClip>(path); }

void Art::show(rt::MovieClip& clip, int frame) const
{
    const std::lock_guard lock(nodes());
    clip.gotoAndStop(frame);
}

void Art::showDeep(rt::MovieClip& clip, int frame) const
{
    const std::lock_guard lock(nodes());
    // Shorter clips start over: frame 12 of a clip with 5 frames is its frame 2. This can't call
    // show(), which would wait for the lock already held here.
    forEachClip(clip, [&](rt::MovieClip& one) { one.gotoAndStop((frame - 1) % one.totalFrames() + 1); });
}

rt::Image render(const rt::DisplayObject& node, const rt::Rect& area, double scale)
{
    rt::Image picture(static_cast<int>(std::ceil(area.width * scale)),
                      static_cast<int>(std::ceil(area.height * scale)));
    rt::CpuPainter painter(picture);
    // The area's corner moves to the origin before scaling: with x = 10 and scale 2, a point at 15
    // lands on pixel 10.
    node.paint(painter, rt::Matrix2D::translation(-area.x, -area.y).then(rt::Matrix2D::scaling(scale, scale)), {});
    return picture;
}

} // namespace worldpack
