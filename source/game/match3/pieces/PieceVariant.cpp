/*
 * Finds the piece that a variant belongs to and decides whether a hit counts for it. AllowsHit
 * asks about the match first, then about rocket-bomb combinations, and leaves other sources to the
 * default check; what was let through is kept in the shared hit record.
 */
#include "PieceVariant.h"

#include "Piece.h"
#include "game/match3/board/Tile.h"

REGISTER_COMPONENT(Match3::PieceVariant)

namespace Match3
{
void PieceVariant::OnCreated()
{
    Piece = GetInParents<Match3::Piece>();
}

bool PieceVariant::AllowsHit(Referable* source, const SharedMatch& match)
{
    if (!_hitters.AddMatch(match))
        return false;
    if (!source)
        return true;
    const RocketBombHitStatus status = HandleRocketBombHits(source);
    if (status != RocketBombHitStatus::NOT)
        return status == RocketBombHitStatus::HIT;
    return DefaultCheckForAllowHit(source);
}

// Such a combination sends many rockets. It hits a piece once, and near its origin once more.
PieceVariant::RocketBombHitStatus PieceVariant::HandleRocketBombHits(Referable* source)
{
    const HitterInfo* combination = HitRecord::GetRocketBombCombination(source);
    if (!combination)
        return RocketBombHitStatus::NOT;
    if (_hitters.Count(*source) > 0)
        return RocketBombHitStatus::NO_HIT;
    // Recorded even if the hit is refused below, so the same rocket isn't considered again.
    _hitters.Add(*source);

    const bool isFirst = _hitters.Count(*combination) == 0;
    if (!isFirst && !IsAdjacent(combination->Origin))
        return RocketBombHitStatus::NO_HIT;
    // This extra entry uses up the second hit: the count goes from 1 to 2, the limit, and the next
    // test refuses.
    if (!isFirst && combination->HitObstacleBlocksMatching)
        _hitters.Add(*combination);
    if (_hitters.Count(*combination) >= ROCKET_BOMB_COMBO_HIT_LIMIT)
        return RocketBombHitStatus::NO_HIT;
    _hitters.Add(*combination);
    return RocketBombHitStatus::HIT;
}

bool PieceVariant::IsAdjacent(BoardPos origin) const
{
    return Piece && Piece->Tile && Piece->Tile->BoardPos.IsBeside(origin);
}
}
