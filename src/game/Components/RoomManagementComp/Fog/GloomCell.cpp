#include "game/Components/RoomManagementComp/Fog/GloomCell.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/RoomManagementComp/Events/OpenGloomRequestEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomCellLiteRender.h"
#include "game/Components/RoomManagementComp/Fog/GloomCellMist.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/Renderer/HWPanel.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

GloomCell::GloomCell(GloomManager& gloom, int column, int row, int cellSize)
    : mGloom(gloom),
      mColumn(column),
      mRow(row),
      mId(std::to_string(column) + "x" + std::to_string(row)),
      mCorner(AppKernel::room()->getWorldRoomPoint({double(column * cellSize), double(row * cellSize)}))
{
}

GloomCell::~GloomCell() = default;

void GloomCell::render()
{
    constexpr int HALF_CELL = 3; // tiles
    const double left = mCorner.x - HALF_CELL * ConfigurationManager::TILE_WIDTH();
    if (EnableFeatures::GloomCellLite) return GloomCellLiteRender::instance().render(left, mCorner.y - 1);
    if (!mMist) return;
    mMist->setPos(left, mCorner.y - 1); // others may show it too
    mMist->setAlpha(mAlpha);
    mMist->render();
}

void GloomCell::updateLook()
{
    if (EnableFeatures::GloomCellLite) return;
    const auto isCovered = [this](int right, int down) { return mGloom.hasFog(mColumn + right, mRow + down); };
    mMist = mGloom.mistAmong({isCovered(0, -1), isCovered(1, 0), isCovered(0, 1), isCovered(-1, 0)},
                             {isCovered(1, -1), isCovered(1, 1), isCovered(-1, 1), isCovered(-1, -1)});
}

void GloomCell::handleMouseClick()
{
    if (AppKernel::room()->isDraggingObject() || !TutorialHelper::isTutorialComplete()) return;
    if (!mHint) return showHint();
    handleMouseOut();
    if (mGloom.canBeCleared(mColumn, mRow)) {
        const auto onBuy = [this, life = life()] {
            if (!life.expired()) uncover();
        };
        GlobalEvents::dispatchEvent(OpenGloomRequestEvent(mId, onBuy));
    } else {
        mGloom.explainCantBuy();
    }
}

void GloomCell::handleMouseOut() { mHint.reset(); }

void GloomCell::showHint()
{
    const auto clip = Symbols::getSymbol("GloomCellCollision")->find<rt::MovieClip>("exploreIndicator");
    clip->gotoAndStop(mGloom.canBeCleared(mColumn, mRow) ? "canBuy" : "cantBuy");
    mHint = std::make_unique<HWPanel>(*clip, HardwareRoomDisplay::LAYER_TOOL_TIPS,
                                      rt::Point{mCorner.x, mCorner.y + clip->localBounds().height});
    mHint->RegisterOnMouseClick([this] { handleMouseClick(); });
}

void GloomCell::uncover()
{
    QWBackend::rooms()->requestUncoverGloomedCell(QWBackend::authentication()->getUsername(),
                                                  RoomDisplayManager::currentRoom(), mId);
    mGloom.clear(mId);
}

} // namespace game
