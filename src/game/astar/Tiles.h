#pragma once

#include "runtime/display/Geometry.h"

namespace game::astar {

class ICostTile;
class IWalkableTile;

// A tile of a grid that paths are searched on. The search asks for a tile's other sides too
// often for dynamic_cast.
class IPositionTile {
public:
    virtual ~IPositionTile() = default;
    virtual const rt::Point& getPosition() const = 0;
    virtual void setPosition(const rt::Point& position) = 0;
    virtual const IWalkableTile* asWalkableTile() const { return nullptr; }
    virtual const ICostTile* asCostTile() const { return nullptr; }
};

class IWalkableTile {
public:
    virtual ~IWalkableTile() = default;
    virtual bool getWalkable() const = 0;
    virtual void setWalkable(bool walkable) = 0;
};

// A tile that costs more or less to enter than others.
class ICostTile {
public:
    virtual ~ICostTile() = default;
    virtual double getCost() const = 0;
    virtual void setCost(double cost) = 0;
};

class BasicTile final : public IPositionTile, public IWalkableTile, public ICostTile {
public:
    BasicTile(double cost, const rt::Point& position, bool walkable)
        : mPosition(position), mCost(cost), mWalkable(walkable)
    {
    }
    const rt::Point& getPosition() const override { return mPosition; }
    void setPosition(const rt::Point& position) override { mPosition = position; }
    bool getWalkable() const override { return mWalkable; }
    void setWalkable(bool walkable) override { mWalkable = walkable; }
    double getCost() const override { return mCost; }
    void setCost(double cost) override { mCost = cost; }
    const IWalkableTile* asWalkableTile() const override { return this; }
    const ICostTile* asCostTile() const override { return this; }

private:
    rt::Point mPosition;
    double mCost;
    bool mWalkable;
};

} // namespace game::astar
