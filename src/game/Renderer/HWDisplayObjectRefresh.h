/*
 * Holds one HWDispayObject and passes position, size, drawing and disposal straight to it, so
 * callers keep the same object while refresh swaps the copy inside.
 */
#pragma once

#include "game/Renderer/HWDispayObject.h"

namespace game {

// A copy that can be made anew where it stands.
class HWDisplayObjectRefresh : public IDisplayObject {
public:
    explicit HWDisplayObjectRefresh(const rt::DisplayObject& mc, bool autoScale = false);
    void refresh(const rt::DisplayObject& mc, bool autoScale = false);

    double x() const override { return displayIcon->x(); }
    double y() const override { return displayIcon->y(); }
    void setX(double value) override { displayIcon->setX(value); }
    void setY(double value) override { displayIcon->setY(value); }
    double width() const override { return displayIcon->width(); }
    double height() const override { return displayIcon->height(); }
    void render() override { displayIcon->render(); }
    void dispose() override { displayIcon->dispose(); }

private:
    // Filled by the constructor and replaced only by refresh, so the forwarding methods use it
    // without a null check.
    std::unique_ptr<HWDispayObject> displayIcon;
};

} // namespace game
