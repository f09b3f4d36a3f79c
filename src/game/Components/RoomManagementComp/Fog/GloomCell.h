#pragma once

#include "game/Renderer/IHWRenderable.h"
#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <string>

namespace game {

class GloomCellMist;
class GloomManager;
class HWPanel;

// One square of fog on a safehouse's ground. The first tap shows whether it can be cleared yet,
// the second asks for it.
class GloomCell : public rt::Owner, public IHWRenderable {
public:
    GloomCell(GloomManager& gloom, int column, int row, int cellSize);
    ~GloomCell() override;

    const std::string& id() const { return mId; } // "3x2": column and row
    bool showsHint() const { return mHint != nullptr; }

    void handleMouseClick();
    void handleMouseOut(); // the hint goes
    void uncover();        // for good, at the player's cost
    void updateLook();     // its edges follow the neighbours

    void setAlpha(double alpha) { mAlpha = alpha; }

    void render() override;
    void dispose() override {}

private:
    void showHint();

    GloomManager& mGloom;
    const int mColumn, mRow;
    const std::string mId;
    rt::Point mCorner;                    // the upper one, in the room's world
    std::shared_ptr<GloomCellMist> mMist; // none in the plain look, and before the first update
    double mAlpha = 1;
    std::unique_ptr<HWPanel> mHint;
};

} // namespace game
