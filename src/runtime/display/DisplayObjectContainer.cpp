/*
 * Holds the ordered children of a node, bottom to top, and keeps parent links, stage links and
 * frame-task counts in step with that list. Adding and removing raise stage events whose listeners
 * may change the tree again, so both work on their own shared pointers and check the state after
 * the listeners return. Pointer search runs from the top child down, painting from the bottom up.
 */
#include "runtime/display/DisplayObjectContainer.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

namespace rt {

DisplayObjectContainer::~DisplayObjectContainer()
{
    for (const auto& child : mChildren) {
        // Children may be held elsewhere and live on, so their links to this parent and its stage
        // are cleared. No event is raised.
        child->mParent = nullptr;
        if (child->stage()) child->setStage(nullptr);
    }
}

// ---- children

DisplayObjectContainer::Child DisplayObjectContainer::getChildAt(int index) const
{
    return index >= 0 && index < numChildren() ? mChildren[index] : nullptr;
}

DisplayObjectContainer::Child DisplayObjectContainer::getChildByName(std::string_view name) const
{
    const auto found = std::ranges::find(
        mChildren, name, [](const auto& child) -> auto& { return child->name; });
    return found != mChildren.end() ? *found : nullptr;
}

int DisplayObjectContainer::getChildIndex(const DisplayObject* child) const
{
    const auto found = std::ranges::find(mChildren, child, &Child::get);
    return found != mChildren.end() ? static_cast<int>(found - mChildren.begin()) : -1;
}

bool DisplayObjectContainer::contains(const DisplayObject* node) const
{
    while (node && node != this) node = node->mParent;
    // A node counts as containing itself; null gives false.
    return node != nullptr;
}

DisplayObjectContainer::Child DisplayObjectContainer::findPath(std::string_view path) const
{
    const auto dot = path.find('.');
    // For "panel.icon" this finds "panel" and searches it for "icon". Only the first child of a
    // name is followed, even if a later namesake would match the rest.
    Child child = getChildByName(path.substr(0, dot));
    if (!child || dot == path.npos) return child;
    const auto* inner = dynamic_cast<const DisplayObjectContainer*>(child.get());
    return inner ? inner->findPath(path.substr(dot + 1)) : nullptr;
}

void DisplayObjectContainer::addChildAt(const Child& added, int index)
{
    const Child child = added; // the caller's may be the old parent's own
    if (!child) throw std::invalid_argument("no child to add to '" + name + "'");
    if (child->mParent == this) {
        setChildIndex(child.get(), index);
        return;
    }
    // Adding an ancestor, or this node itself, would close a loop that the walks up the tree never
    // leave.
    for (const DisplayObject* node = this; node; node = node->mParent)
        if (node == child.get()) throw std::invalid_argument("'" + name + "' can't hold what it is part of");

    if (child->mParent) child->mParent->removeChild(child.get());
    if (child->mParent) child->mParent->detach(child); // a listener put it elsewhere meanwhile
    // The index is clamped after the child has left its old parent: too large means on top,
    // negative means at the bottom.
    mChildren.insert(mChildren.begin() + std::clamp(index, 0, numChildren()), child);
    child->mParent = this;
    // The child's count already covers its whole branch, so one addition serves this node and its
    // ancestors.
    if (child->mFrameTasks) countFrameTask(child->mFrameTasks);
    if (!stage()) return;
    child->setStage(stage());
    // Comes last, so that listeners find the parent, counts and stage already set.
    child->tellAll("addedToStage");
}

void DisplayObjectContainer::removeChild(const DisplayObject* removed)
{
    // Null or a node that isn't a child here gives index -1, hence no child, and the call does
    // nothing.
    const Child child = getChildAt(getChildIndex(removed));
    if (!child) return;
    if (child->stage() && !child->mLeaving) {
        const auto self = weak_from_this().lock();
        // If a listener removes the same child again, this mark sends that call straight to detach
        // instead of raising the event a second time. Detaching clears the mark, which tells the
        // outer call that the work is done.
        child->mLeaving = true;
        child->tellAll("removedFromStage");
        if (!child->mLeaving) return; // a listener has taken it out already
    }
    detach(child);
}

void DisplayObjectContainer::detach(const Child& child)
{
    // The argument must not refer to an element of this list, which the erasing would move or
    // destroy; callers pass their own copy.
    std::erase(mChildren, child);
    if (child->mFrameTasks) countFrameTask(-child->mFrameTasks);
    child->mParent = nullptr;
    child->mLeaving = false;
    if (child->stage()) child->setStage(nullptr);
}

DisplayObjectContainer::Child DisplayObjectContainer::removeChildAt(int index)
{
    Child child = getChildAt(index);
    removeChild(child.get());
    return child;
}

void DisplayObjectContainer::removeChildren()
{
    // Walks a copy, because each removal and its listeners change the real list.
    for (const auto& child : Nodes(mChildren)) removeChild(child.get());
}

void DisplayObjectContainer::setChildIndex(const DisplayObject* child, int index)
{
    const int from = getChildIndex(child);
    if (from < 0) return;
    const auto first = mChildren.begin();
    // The others keep their order: in A, B, C, D, moving A to 2 gives B, C, A, D, and moving D to
    // 1 gives A, D, B, C.
    const int to = std::clamp(index, 0, numChildren() - 1);
    if (from < to)
        std::rotate(first + from, first + from + 1, first + to + 1);
    else
        std::rotate(first + to, first + from, first + from + 1);
}

// ---- bounds, pointer, drawing

Rect DisplayObjectContainer::boundsThrough(const Matrix2D& matrix) const
{
    Rect all;
    // Each child gets the full matrix, so a rotated container isn't boxed twice.
    for (const auto& child : mChildren) all = all.united(child->boundsThrough(child->matrix().then(matrix)));
    return all;
}

bool DisplayObjectContainer::hitTest(Point local) const
{
    return std::ranges::any_of(mChildren, [local](const auto& child) {
        const auto inside = child->underPointer(local);
        return inside && child->hitTest(*inside);
    });
}

DisplayObject* DisplayObjectContainer::pick(Point local)
{
    // With mouseChildren off, the container itself takes the pointer for whatever its children
    // cover.
    if (!mouseChildren) return DisplayObject::pick(local);
    for (const auto& child : mChildren | std::views::reverse)
        if (const auto inside = child->underPointer(local))
            if (DisplayObject* found = child->pick(*inside)) return found;
    // Otherwise the container never takes the pointer itself, so gaps between children let it
    // through.
    return nullptr;
}

void DisplayObjectContainer::paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const
{
    const DisplayObject* openMask = nullptr; // neighbours often share one
    for (const auto& child : mChildren) {
        if (!child->isShown()) continue;
        if (const DisplayObject* mask = child->mask().get(); mask != openMask) {
            if (openMask) painter.endMasked();
            // The mask is placed relative to the shared parent, so one opening fits neighbouring
            // siblings: three in a row with the same mask paint it once.
            if (mask) child->beginMask(painter, matrix);
            openMask = mask;
        }
        child->drawUnmasked(painter, matrix, color);
    }
    if (openMask) painter.endMasked();
}

} // namespace rt
