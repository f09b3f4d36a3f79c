#pragma once

#include "game/Renderer/IDisplayObject.h"
#include "runtime/display/Geometry.h"

#include <memory>
#include <optional>
#include <vector>

namespace game {

// A child of a group, with its place in it.
struct HWDisplayObjectContainerObject {
    std::shared_ptr<IDisplayObject> originalObject;
    rt::Point original;
};

// Drawables that are moved and drawn together.
class HWDisplayObjectContainer : public IDisplayObject {
public:
    // Where the object stands now becomes its place in the group.
    void add(std::shared_ptr<IDisplayObject> object);
    const std::vector<HWDisplayObjectContainerObject>& objects() const { return mObjects; }

    double x() const override { return mPosition.x; }
    double y() const override { return mPosition.y; }
    void setX(double value) override;
    void setY(double value) override;
    // Of all that was ever added and of the group's origin.
    double width() const override { return mMaxPoint.x - mMinPoint.x; }
    double height() const override { return mMaxPoint.y - mMinPoint.y; }
    void setRenderEnabled(bool enabled) { mRenderEnabled = enabled; }
    void setOpening(const rt::Rect& area) { mOpening = area; } // of the screen: nothing shows outside

    void render() override;
    void dispose() override { mObjects.clear(); } // only lets go of the children
    void disposeWithContent();

private:
    void place(const HWDisplayObjectContainerObject& child) const;

    std::vector<HWDisplayObjectContainerObject> mObjects;
    rt::Point mPosition, mMinPoint, mMaxPoint;
    bool mRenderEnabled = true;
    std::optional<rt::Rect> mOpening;
};

} // namespace game
