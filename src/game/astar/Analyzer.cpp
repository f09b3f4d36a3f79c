/*
 * Passes each question down the chain of rules: a tile must satisfy them all, while the first rule
 * that misses an interface answers alone.
 */
#include "game/astar/Analyzer.h"

namespace game::astar {

bool Analyzer::subAnalyzeTile(const IPositionTile& tile) const
{
    return analyzeTile(tile) && (!mNext || mNext->subAnalyzeTile(tile));
}

std::string_view Analyzer::implementsInterface(const IPositionTile& tile) const
{
    const std::string_view missing = missingInterface(tile);
    return missing.empty() && mNext ? mNext->implementsInterface(tile) : missing;
}

void Analyzer::subAnalyze(const IPositionTile& mainTile, const Neighbours& all, Neighbours& left, const IMap& map) const
{
    analyze(mainTile, all, left, map);
    // `all` goes on unchanged; `left` has already been thinned.
    if (mNext) mNext->subAnalyze(mainTile, all, left, map);
}

} // namespace game::astar
