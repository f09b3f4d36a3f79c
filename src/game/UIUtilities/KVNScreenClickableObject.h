#pragma once

#include "game/UIUtilities/KVNScreenClickable.h"

namespace game {

class IDisplayObject;

// Shows an object on a screen layer and takes the pointer over it, wherever it is moved.
class KVNScreenClickableObject : public KVNScreenClickable {
public:
    explicit KVNScreenClickableObject(std::shared_ptr<IDisplayObject> displayObject, int layer = 0);
    ~KVNScreenClickableObject() override;

    void activate(const std::shared_ptr<rt::Sprite>& container) override;
    void deactivate() override;
    const std::shared_ptr<IDisplayObject>& displayObject() const { return mDisplayObject; }

protected:
    rt::Rect area() const override;

private:
    std::shared_ptr<IDisplayObject> mDisplayObject;
    int mLayer;
};

} // namespace game
