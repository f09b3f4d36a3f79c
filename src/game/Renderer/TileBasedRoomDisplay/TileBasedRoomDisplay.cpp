/*
 * Keeps the room's objects in painting order in three lists that must agree: mOrder, the
 * renderer's pointers and the children of the objects layer. While the shared flag
 * DynamicPlacementObjectBase::sorted is unset, zSortWorldObjects rebuilds all three through
 * DepthOrder and showOrder; otherwise moveToPlace shifts a single object in each of them. The
 * layer takes over the scaled position of the locator, so setBackground has to come before
 * setObjectsLayer.
 */
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <unordered_set>

namespace game {
namespace {

using Objects = TileBasedRoomDisplay::Objects;

// Puts whatever stands behind an object before it. Where two stand behind each other the one
// that comes first in the list ends up in front.
class DepthOrder {
public:
    // The footprints refer to the pointers in the given list, which therefore has to outlive the
    // sort. Null entries are dropped, and of repeated ones the first counts.
    static Objects of(const Objects& objects)
    {
        DepthOrder order;
        std::unordered_set<const void*> known; // the object being dragged is there twice
        for (const auto& object : objects)
            if (object && known.insert(object.get()).second) order.mAll.emplace_back(object);
        order.mResult.reserve(order.mAll.size());
        for (Footprint& object : order.mAll) order.place(object);
        return std::move(order.mResult);
    }

private:
    struct Footprint {
        explicit Footprint(const std::shared_ptr<DynamicPlacementObjectBase>& object_)
            : object(object_),
              stands(object_->tilePoint().has_value()),
              isCharacter(object_->isCharacter()),
              level(object_->tileLevel())
        {
            if (stands) {
                x = object->tilePoint()->x, y = object->tilePoint()->y;
                farX = x + object->numWidthTiles(), farY = y + object->numLengthTiles();
            }
        }
        // An object of a single tile at 2,2 has its far corner at 3,3, so what starts at 1,2 is
        // behind it and what starts at 4,0 is not. A character covers what is behind it whatever
        // the level; other objects cover only what isn't higher than they are.
        bool isInFrontOf(const Footprint& other) const
        {
            return other.x < farX && other.y < farY && (isCharacter || other.level <= level);
        }

        const std::shared_ptr<DynamicPlacementObjectBase>& object;
        bool stands; // on a tile
        bool isCharacter;
        bool placed = false;
        double level;
        double x = 0, y = 0, farX = 0, farY = 0;
    };

    void place(Footprint& object)
    {
        if (object.placed) return;
        // Marked before the recursion, so that two objects behind each other don't call place()
        // for ever: the second finds the first marked and goes in, and the first follows in front
        // of it.
        object.placed = true;
        if (object.stands)
            for (Footprint& other : mAll)
                if (!other.placed && other.stands && object.isInFrontOf(other)) place(other);
        mResult.push_back(object.object);
    }

    std::vector<Footprint> mAll;
    Objects mResult;
};

// The same order for the layer's children; only those out of place are touched.
void showOrder(rt::Sprite& layer, const Objects& order)
{
    // After step i the children up to i are right, so those that aren't in the order collect at
    // the end, where the second loop removes them.
    for (int i = 0; i < static_cast<int>(order.size()); ++i)
        if (layer.getChildAt(i) != order[i]) layer.addChildAt(order[i], i);
    while (layer.numChildren() > static_cast<int>(order.size())) layer.removeChildAt(layer.numChildren() - 1);
}

// Takes one element to another index and closes the gap: in A B C D, 0 to 2 gives B C A D and 3 to
// 1 gives A D B C.
template <class List>
void move(List& list, std::size_t from, std::size_t to)
{
    const auto first = list.begin();
    if (from < to)
        std::rotate(first + from, first + from + 1, first + to + 1);
    else
        std::rotate(first + to, first + from, first + from + 1);
}

} // namespace

TileBasedRoomDisplay::TileBasedRoomDisplay(std::shared_ptr<TileMap> tileMap) : mTileMap(std::move(tileMap)) {}

void TileBasedRoomDisplay::setBackground(const rt::Sprite& roomClip)
{
    const double scale = ConfigurationManager::deviceScaleFactor();
    mTileMapLocator = roomClip.find("mainSymbol.tileMapStartingPoint");
    mTileMapLocator->setPosition(mTileMapLocator->x() * scale, mTileMapLocator->y() * scale);
}

void TileBasedRoomDisplay::setObjectsLayer(std::shared_ptr<rt::Sprite> layer)
{
    mObjectsLayer = std::move(layer);
    mObjectsLayer->setPosition(mTileMapLocator->x(), mTileMapLocator->y());
}

void TileBasedRoomDisplay::buildRoom() { mTileMap->worldZeroPosition = mTileMapLocator; }

std::span<IHWRenderable* const>
TileBasedRoomDisplay::zSortWorldObjects(const std::shared_ptr<DynamicPlacementObjectBase>& priorityObject,
                                        const Objects& avatars, const Objects& heights, const Objects& floors)
{
    const DynamicPlacementObjectBase* mover = priorityObject.get();
    if (!mover) {
        const auto view = std::ranges::find_if(avatars, [](const auto& avatar) { return avatar->isCharacterView(); });
        if (view != avatars.end()) mover = view->get();
    }
    if (DynamicPlacementObjectBase::sorted && (!mover || moveToPlace(*mover))) return mObjectsLayerStage3D;

    Objects all;
    all.reserve(1 + avatars.size() + heights.size() + floors.size());
    // The lists go in by precedence: where two objects are behind each other, the dragged one
    // comes before avatars, then heights, then floors.
    if (priorityObject) all.push_back(priorityObject);
    for (const Objects* list : {&avatars, &heights, &floors}) all.insert(all.end(), list->begin(), list->end());
    mOrder = DepthOrder::of(all);
    showOrder(*mObjectsLayer, mOrder);
    mObjectsLayerStage3D.resize(mOrder.size());
    // Plain pointers, kept alive by mOrder. The returned span looks into this list, so it is good
    // until the next call or terminate().
    std::ranges::transform(mOrder, mObjectsLayerStage3D.begin(), [](const auto& object) { return object.get(); });
    DynamicPlacementObjectBase::sorted = true;
    return mObjectsLayerStage3D;
}

bool TileBasedRoomDisplay::moveToPlace(const DynamicPlacementObjectBase& object)
{
    if (!object.tilePoint()) return true;
    const double farX = object.tilePoint()->x + object.numWidthTiles();
    const double farY = object.tilePoint()->y + object.numLengthTiles();
    std::ptrdiff_t own = -1, lastBehind = -1;
    for (std::size_t i = 0; i < mOrder.size(); ++i) {
        const auto& other = *mOrder[i];
        if (&other == &object)
            own = static_cast<std::ptrdiff_t>(i);
        else if (const auto& tile = other.tilePoint(); tile && tile->x < farX && tile->y < farY)
            lastBehind = static_cast<std::ptrdiff_t>(i);
    }
    if (own < 0) return false;
    // The place is right after the last object behind this one. Coming from further back, it
    // leaves a gap that moves that object down by one, so the index is lastBehind itself: own 0
    // and lastBehind 2 give 2, while own 3 and lastBehind 0 give 1. With nothing behind it, it
    // goes to 0.
    const std::ptrdiff_t place = own > lastBehind ? lastBehind + 1 : lastBehind;
    if (place == own) return true;
    move(mOrder, own, place);
    move(mObjectsLayerStage3D, own, place);
    mObjectsLayer->setChildIndex(&object, static_cast<int>(place));
    return true;
}

void TileBasedRoomDisplay::terminate()
{
    if (mObjectsLayer) mObjectsLayer->removeChildren();
    mObjectsLayer.reset();
    mTileMapLocator.reset();
    mTileMap.reset();
    mOrder.clear();
    mObjectsLayerStage3D.clear();
}

void TileBasedRoomDisplay::addDebugText(int i, int j, double x, double y)
{
    const double tile = ConfigurationManager::TILE_WIDTH();
    const auto text = std::make_shared<rt::TextField>();
    text->setText("(" + std::to_string(i) + "," + std::to_string(j) + ")");
    text->setPosition(x - tile / 4, y + tile / 8);
    // As a child of the locator, the text is placed relative to the tile map's origin.
    if (const auto locator = std::dynamic_pointer_cast<rt::Sprite>(mTileMapLocator)) locator->addChild(text);
}

} // namespace game
