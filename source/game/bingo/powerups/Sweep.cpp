/*
 * Makes a flying burst match the squares it touches. The contact mask limits contacts to the tile
 * layers, OnTouch finds the square that owns the collider and lets it through once per burst, and
 * OnHit takes its number out of the draw and matches it.
 */
#include "Sweep.h"

#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/bingo/session/Utils.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::HorizontalBurst)
REGISTER_COMPONENT(Bingo::VerticalBurst)
REGISTER_COMPONENT(Bingo::HorizontalSweepConsumable)
REGISTER_COMPONENT(Bingo::VerticalSweepConsumable)

namespace Bingo
{
namespace
{
using Common::AnimatorStateHandler;
using Rows = HorizontalSweepConsumable::AnimationStates;
using Columns = VerticalSweepConsumable::AnimationStates;
AT_START(AnimatorStateHandler::Await<HorizontalSweepConsumable>(Rows::SWEEPING, Rows::DONE));
AT_START(AnimatorStateHandler::Await<VerticalSweepConsumable>(Columns::SWEEPING, Columns::DONE));
}

std::uint32_t Burst::GetContactMask() const
{
    return Utils::Instance->GetTileMask();
}

void Burst::OnTouch(const Collider& what)
{
    Tile* tile = what.GetInParents<Tile>();
    if (!tile || std::ranges::find(_tilesHit, Ref<Tile>(tile)) != _tilesHit.end())
        return;
    // Without this record a second contact in the same flight could break a crate and then match
    // the square beneath it.
    _tilesHit.emplace_back(tile);
    OnHit(*tile);
}

void Burst::OnHit(Tile& tile)
{
    if (tile.IsMatched())
        return;
    // Comes before Match, so that a number given back by a crate stays in the draw.
    BallNumberGenerator::Instance->ConsumeNumber(tile.Number);
    tile.Match(false); // or breaks its crate, which gives the number back
}
}
