#pragma once

#include "game/astar/Map.h"

#include <string_view>

namespace game::astar {

// One rule about which tiles may be entered. Rules form a chain, and each sees what the ones
// before it have left.
class Analyzer {
public:
    virtual ~Analyzer() = default;

    void setSubAnalyzer(std::shared_ptr<const Analyzer> next) { mNext = std::move(next); }
    const std::shared_ptr<const Analyzer>& getSubAnalyzer() const { return mNext; }

    // Whether a path may start or end here, by this rule and all after it.
    bool subAnalyzeTile(const IPositionTile& tile) const;
    // What the tile would have to be for the rules, but isn't; empty when all is well.
    std::string_view implementsInterface(const IPositionTile& tile) const;
    // Takes out of `left` what may not be entered from `mainTile`.
    void subAnalyze(const IPositionTile& mainTile, const Neighbours& all, Neighbours& left, const IMap& map) const;

protected:
    virtual bool analyzeTile(const IPositionTile& tile) const { return true; }
    virtual std::string_view missingInterface(const IPositionTile& tile) const { return {}; }
    virtual void analyze(const IPositionTile& mainTile, const Neighbours& all, Neighbours& left, const IMap& map) const
    {
    }

private:
    std::shared_ptr<const Analyzer> mNext;
};

class WalkableAnalyzer : public Analyzer {
protected:
    bool analyzeTile(const IPositionTile& tile) const override
    {
        const IWalkableTile* side = tile.asWalkableTile();
        return !side || side->getWalkable(); // one that isn't such a tile is refused for that
    }
    std::string_view missingInterface(const IPositionTile& tile) const override
    {
        return tile.asWalkableTile() ? "" : "IWalkableTile";
    }
    void analyze(const IPositionTile& mainTile, const Neighbours& all, Neighbours& left, const IMap& map) const override
    {
        left.keep([this](const IPositionTile& tile) { return WalkableAnalyzer::analyzeTile(tile); });
    }
};

} // namespace game::astar
