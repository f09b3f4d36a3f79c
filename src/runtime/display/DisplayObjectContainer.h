#pragma once

#include "runtime/display/DisplayObject.h"

namespace rt {

class DisplayObjectContainer : public DisplayObject {
public:
    using Child = std::shared_ptr<DisplayObject>;

    ~DisplayObjectContainer() override;

    // False: the pointer meets this container in place of anything in it.
    bool mouseChildren = true;

    int numChildren() const { return static_cast<int>(mChildren.size()); }
    const Nodes& children() const override { return mChildren; }
    Child getChildAt(int index) const;                   // null outside
    Child getChildByName(std::string_view name) const;   // first match, null if none
    int getChildIndex(const DisplayObject* child) const; // -1 if none
    bool contains(const DisplayObject* node) const;      // itself or any descendant

    // Takes the child out of its old parent; adding again raises it to the top. On the stage, the
    // child and everything beneath it get "addedToStage" before this returns, and, when they
    // leave, "removedFromStage" while they are still in place.
    void addChild(const Child& child) { addChildAt(child, numChildren()); }
    void addChildAt(const Child& child, int index);
    void removeChild(const DisplayObject* child);
    void removeChild(const Child& child) { removeChild(child.get()); }
    Child removeChildAt(int index);
    void removeChildren();
    void setChildIndex(const DisplayObject* child, int index);

    // A descendant by dotted path ("panel.buttons.okButton"), of the asked type; null when absent.
    template <class T = DisplayObject>
    std::shared_ptr<T> find(std::string_view path) const
    {
        return std::dynamic_pointer_cast<T>(findPath(path));
    }

    Rect localBounds() const override { return boundsThrough({}); }
    bool hitTest(Point local) const override;
    DisplayObject* pick(Point local) override;
    void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const override;

protected:
    Rect boundsThrough(const Matrix2D& matrix) const override;

private:
    Child findPath(std::string_view path) const;
    void detach(const Child& child); // without a word to anyone

    Nodes mChildren;
};

using Sprite = DisplayObjectContainer;

} // namespace rt
