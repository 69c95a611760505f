#include "PieceVariant.h"

#include "Piece.h"
#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/HitterInfo.h"

REGISTER_COMPONENT(Match3::PieceVariant)

namespace Match3
{
void PieceVariant::OnCreated()
{
    Piece = GetInParents<Match3::Piece>();
}

bool PieceVariant::AllowsHit(Referable* source, const SharedMatch& match)
{
    if (match)
    {
        if (std::ranges::find(_matches, match->Id()) != _matches.end())
            return false;
        _matches.push_back(match->Id());
    }
    if (!source)
        return true;
    const RocketBombHitStatus status = HandleRocketBombHits(source);
    if (status != RocketBombHitStatus::NOT)
        return status == RocketBombHitStatus::HIT;
    if (!DefaultCheckForAllowHit(source))
        return false;
    TryAddToHitters(source);
    return true;
}

// Such a combination sends many rockets. It hits a piece once, and near its origin once more.
PieceVariant::RocketBombHitStatus PieceVariant::HandleRocketBombHits(Referable* source)
{
    const Hitter* rocket = dynamic_cast<Hitter*>(source);
    HitterInfo* combination = rocket ? rocket->GetRocketBombCombination() : nullptr;
    if (!combination)
        return RocketBombHitStatus::NOT;
    if (!_hitters.emplace(source->Id(), 1).second)
        return RocketBombHitStatus::NO_HIT;

    const auto [origin, isFirst] = _hitters.emplace(combination->Id(), 1);
    if (isFirst)
        return RocketBombHitStatus::HIT;
    if (!IsAdjacent(combination->Origin))
        return RocketBombHitStatus::NO_HIT;
    if (combination->HitObstacleBlocksMatching)
        ++origin->second;
    if (origin->second >= ROCKET_BOMB_COMBO_HIT_LIMIT)
        return RocketBombHitStatus::NO_HIT;
    ++origin->second;
    return RocketBombHitStatus::HIT;
}

bool PieceVariant::DefaultCheckForAllowHit(Referable* source)
{
    if (!_hitters.contains(source->Id()))
        return true;
    const Hitter* hitter = dynamic_cast<Hitter*>(source);
    return hitter && hitter->HitsAgain();
}

void PieceVariant::TryAddToHitters(Referable* source)
{
    ++_hitters[source->Id()];
}

bool PieceVariant::IsAdjacent(BoardPos origin) const
{
    if (!Piece || !Piece->Tile)
        return false;
    const BoardPos way = Piece->Tile->BoardPos - origin;
    return std::abs(way.X) <= 1 && std::abs(way.Y) <= 1;
}
}
