/*
 * Groups drawables by remembering each one's place relative to the group and writing absolute
 * positions back into them whenever the group moves. A child moved directly is therefore put back
 * at the next setX or setY.
 */
#include "game/Renderer/HWDisplayObjectContainer.h"

#include "game/Renderer/HardwareRoomDisplay.h"
#include "runtime/gpu/Context3D.h"

#include <algorithm>

namespace game {

void HWDisplayObjectContainer::add(std::shared_ptr<IDisplayObject> object)
{
    const rt::Point corner{object->x(), object->y()};
    const rt::Point end{corner.x + object->width(), corner.y + object->height()};
    // The far corner counts for the minimum as well, since a negative scale makes a child's width
    // or height negative.
    mMinPoint = {std::min({mMinPoint.x, corner.x, end.x}), std::min({mMinPoint.y, corner.y, end.y})};
    mMaxPoint = {std::max({mMaxPoint.x, corner.x, end.x}), std::max({mMaxPoint.y, corner.y, end.y})};
    mObjects.push_back({std::move(object), corner});
    // An object at x 30 added to a group at 100 moves to 130 at once.
    place(mObjects.back());
}

void HWDisplayObjectContainer::place(const HWDisplayObjectContainerObject& child) const
{
    child.originalObject->setX(mPosition.x + child.original.x);
    child.originalObject->setY(mPosition.y + child.original.y);
}

void HWDisplayObjectContainer::setX(double value)
{
    mPosition.x = value;
    for (const auto& child : mObjects) place(child);
}

void HWDisplayObjectContainer::setY(double value)
{
    mPosition.y = value;
    for (const auto& child : mObjects) place(child);
}

void HWDisplayObjectContainer::render()
{
    if (!mRenderEnabled) return;
    rt::Context3D* context = mOpening ? HardwareRoomDisplay::instance()->context3D() : nullptr;
    if (context) context->setScissor(&*mOpening);
    for (const auto& child : mObjects) child.originalObject->render();
    // Lifts the clipping again, or whatever is drawn next would be cut to this opening.
    if (context) context->setScissor(nullptr);
}

void HWDisplayObjectContainer::disposeWithContent()
{
    for (const auto& child : mObjects) child.originalObject->dispose();
    mObjects.clear();
}

} // namespace game
