#pragma once

#include "game/Animations/Tween.h"
#include "game/Components/RoomManagementComp/Fog/GloomCellMist.h"
#include "runtime/display/Geometry.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

class CantBuyExpansionModal;
class GloomCell;
class IHWRenderable;
class RoomData;

// The fog over the unexplored ground of a room, in square cells. All are there until the server
// has said which ones are open.
class GloomManager {
public:
    GloomManager();
    ~GloomManager();

    void newRoom(const RoomData& room, int width, int length); // in tiles
    void onOpenCellsNotification(const std::vector<rt::Point>& openCells);

    bool isTileUnderGloom(double x, double y) const;
    std::string cellAt(rt::Point tile) const;     // open ones too; only in rooms with gloom
    bool hasFog(int column, int row) const;       // false outside the room
    bool canBeCleared(int column, int row) const; // next to open ground
    // One picture for all cells with the same neighbours.
    std::shared_ptr<GloomCellMist> mistAmong(const GloomCellMist::CoveredNeighbours& isCovered,
                                             const GloomCellMist::CoveredNeighbours& beyondCorners);
    // Beyond those open from the start; each makes the next one dearer.
    int getBoughtCellsCount() const { return mOpenCellsCount - mDefaultOpenCellsCount; }

    void processClick(rt::Point tile); // of the player, in his own safehouse
    void hideHints();
    void clear(const std::string& cellId);
    void explainCantBuy();

    using Cells = std::map<std::string, std::unique_ptr<GloomCell>>;
    const Cells& cells() const { return mGloomCellsMap; } // those still covered
    void addTo(std::vector<IHWRenderable*>& shown) const;

private:
    static std::string idOf(int column, int row);
    bool isOpen(int column, int row) const;
    void updateLooks(); // of the cells, and of the objects under them
    void claimFoundBuildings() const;

    int mCurrentCellSize = 0; // tiles; 0: no gloom
    int mColumns = 0, mRows = 0;
    int mOpenCellsCount = 0, mDefaultOpenCellsCount = 0;
    Cells mGloomCellsMap;
    using Look = std::pair<GloomCellMist::CoveredNeighbours, GloomCellMist::CoveredNeighbours>;
    std::map<Look, std::shared_ptr<GloomCellMist>> mMists;
    std::unique_ptr<GloomCell> mLifting; // cleared a moment ago; its fog still fades
    Tween mLift;
    std::unique_ptr<CantBuyExpansionModal> mCantBuyWindow; // while it is open
};

} // namespace game
