#include "game/Components/RoomManagementComp/Fog/GloomManager.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Fog/GloomCell.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/CantBuyExpansionModal.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/Runtime.h"

#include <algorithm>

namespace game {
namespace {

constexpr double LIFT_SECONDS = 2;

} // namespace

GloomManager::GloomManager() = default;
GloomManager::~GloomManager() = default;

std::string GloomManager::idOf(int column, int row) { return std::to_string(column) + "x" + std::to_string(row); }

void GloomManager::newRoom(const RoomData& room, int width, int length)
{
    mGloomCellsMap.clear();
    mLift.stop();
    mLifting.reset();
    mMists.clear();
    mCurrentCellSize = static_cast<int>(room.cellSize());
    mColumns = mRows = 0;
    if (mCurrentCellSize == 0) return;
    mDefaultOpenCellsCount = std::max(1, static_cast<int>(room.openCells().size())); // an empty list is one entry
    mColumns = width / mCurrentCellSize;
    mRows = length / mCurrentCellSize;
    for (int column = 0; column < mColumns; ++column)
        for (int row = 0; row < mRows; ++row)
            mGloomCellsMap[idOf(column, row)] = std::make_unique<GloomCell>(*this, column, row, mCurrentCellSize);
}

void GloomManager::onOpenCellsNotification(const std::vector<rt::Point>& openCells)
{
    mOpenCellsCount = static_cast<int>(openCells.size());
    for (const rt::Point cell : openCells)
        mGloomCellsMap.erase(idOf(static_cast<int>(cell.x), static_cast<int>(cell.y)));
    updateLooks();
}

bool GloomManager::isTileUnderGloom(double x, double y) const
{
    if (mCurrentCellSize == 0) return false;
    return hasFog(static_cast<int>(x / mCurrentCellSize), static_cast<int>(y / mCurrentCellSize));
}

std::string GloomManager::cellAt(rt::Point tile) const
{
    return idOf(static_cast<int>(tile.x / mCurrentCellSize), static_cast<int>(tile.y / mCurrentCellSize));
}

bool GloomManager::hasFog(int column, int row) const { return mGloomCellsMap.contains(idOf(column, row)); }

bool GloomManager::isOpen(int column, int row) const
{
    return column >= 0 && row >= 0 && column < mColumns && row < mRows && !hasFog(column, row);
}

std::shared_ptr<GloomCellMist> GloomManager::mistAmong(const GloomCellMist::CoveredNeighbours& isCovered,
                                                       const GloomCellMist::CoveredNeighbours& beyondCorners)
{
    auto& mist = mMists[{isCovered, beyondCorners}];
    if (!mist) mist = std::make_shared<GloomCellMist>(isCovered, beyondCorners);
    return mist;
}

bool GloomManager::canBeCleared(int column, int row) const
{
    return isOpen(column - 1, row) || isOpen(column, row - 1) || isOpen(column, row + 1) || isOpen(column + 1, row);
}

void GloomManager::processClick(rt::Point tile)
{
    if (mCurrentCellSize == 0 || !AppKernel::room()->isLocalPlayerPrivateRoom()) return;
    const std::string tapped = cellAt(tile);
    for (const auto& [id, cell] : mGloomCellsMap)
        if (id != tapped) cell->handleMouseOut();
    if (const auto cell = mGloomCellsMap.find(tapped); cell != mGloomCellsMap.end()) cell->second->handleMouseClick();
}

void GloomManager::hideHints()
{
    for (const auto& [id, cell] : mGloomCellsMap) cell->handleMouseOut();
}

void GloomManager::addTo(std::vector<IHWRenderable*>& shown) const
{
    for (const auto& [id, cell] : mGloomCellsMap) shown.push_back(cell.get());
    if (mLifting) shown.push_back(mLifting.get());
}

void GloomManager::clear(const std::string& cellId)
{
    const auto cell = mGloomCellsMap.find(cellId);
    if (cell == mGloomCellsMap.end()) return;
    mLifting = std::move(cell->second);
    mGloomCellsMap.erase(cell);
    // The plain fog is gone at once.
    mLift.start(EnableFeatures::GloomCellLite ? 0 : LIFT_SECONDS, Tween::QUADRATIC_OUT, [this](double part) {
        mLifting->setAlpha(1 - part);
        if (part == 1) mLifting.reset();
    });
    updateLooks();
    claimFoundBuildings();
}

// The player owns them now; what the server knows of them makes them usable.
void GloomManager::claimFoundBuildings() const
{
    for (const auto& [id, object] : AppKernel::room()->getCurrentRoomObjects()) {
        const auto building = std::dynamic_pointer_cast<PrivateRoomObject>(object);
        if (building && !building->createdOnServer() &&
            !isTileUnderGloom(object->tilePoint()->x, object->tilePoint()->y))
            QWBackend::rooms()->requestUpdateObject(RoomDisplayManager::currentRoom(), id);
    }
}

void GloomManager::explainCantBuy()
{
    mCantBuyWindow = std::make_unique<CantBuyExpansionModal>();
    mCantBuyWindow->activate();
}

void GloomManager::updateLooks()
{
    for (const auto& [id, cell] : mGloomCellsMap) cell->updateLook();
    for (const auto& [id, object] : AppKernel::room()->getCurrentRoomObjects())
        if (const auto roomObject = std::dynamic_pointer_cast<BaseRoomObject>(object)) roomObject->updateGloomLook();
}

} // namespace game
