#include "CabinetObstacle.h"

#include "engine/core/Log.h"
#include "game/match3/board/Match.h"

namespace Match3
{
void CabinetObstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    // A piece that broke outside of a match has no colour to offer.
    if (!match || DamageState == DamageStates::MATCH || !_hitters.AddMatch(match))
        return;
    if (const auto color = match->GetColor())
        OnHit(numHits, *color);
    else
        Log::Error("no valid tiles in match");
}
}
