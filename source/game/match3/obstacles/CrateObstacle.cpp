#include "CrateObstacle.h"

#include "BreakablePhysicsPiece.h"

#include "engine/core/Log.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/board/Tile.h"
#include "game/match3/effects/PieceTypeParticleRecolorer.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::CrateObstacle)

namespace Match3
{
namespace
{
// A disco ball's colour is the one it was swapped with.
PieceType GetMatchColor(const SharedMatch& match)
{
    if (match)
        for (const Ref<Tile>& tile : match->Tiles)
            if (const Piece* piece = tile ? tile->Piece.Get() : nullptr)
                return piece->GetPieceType() == PieceType::DISCO ? piece->GetColorType() : piece->GetPieceType();
    return PieceType::NONE;
}
}

void CrateObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    switch (obstacle)
    {
    case ObstacleType::CRATE: HitsRemaining = 1; break;
    case ObstacleType::CRATE_2: HitsRemaining = 2; break;
    case ObstacleType::CRATE_3: HitsRemaining = 3; break;
    case ObstacleType::CRATE_4: HitsRemaining = 4; break;
    default: break;
    }
    HideSpareLayers();
}

void CrateObstacle::HideSpareLayers()
{
    const auto needed = static_cast<std::size_t>(HitsRemaining - 1);
    if (_pieces.size() < needed)
    {
        Log::Error("Missing sprite for crate {}", HitsRemaining);
        return;
    }
    for (std::size_t layer = needed; layer < _pieces.size(); ++layer)
        _pieces[layer]->Hide();
}

void CrateObstacle::SetColorType(PieceType color)
{
    Obstacle::SetColorType(color);
    if (const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _crateSpriteLib))
        _spriteRenderer->Sprite = pair->_sprite;
    for (const Ref<BreakablePhysicsPiece>& layer : _pieces)
        layer->SetVisuals(color);
}

void CrateObstacle::OnTileMatched(Referable* source, int numHits)
{
    if (!HandleRocketBombHits(source) && DefaultCheckForAllowHit(source))
        OnHit(numHits);
}

void CrateObstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    const bool isRightColor = GetColorType() == PieceType::NONE || GetMatchColor(match) == GetColorType();
    if (isRightColor && IsNewMatch(match))
        OnHit(numHits);
}

void CrateObstacle::OnHit(int numHits)
{
    HitsRemaining -= numHits;
    if (HitsRemaining <= 0)
    {
        PlaySingleInstanceSfx(_matchSFX);
        OnMatch();
        return;
    }
    PlaySingleInstanceSfx(_hitSFX);
    const auto layer = static_cast<std::size_t>(HitsRemaining - 1);
    if (layer < _pieces.size())
        _pieces[layer]->Break();
}

void CrateObstacle::OnMatch()
{
    GoalsManager::Instance->Increment(_goalType, GetColorType(), 1);
    PieceTypeParticleRecolorer::Create(_onMatchedEffectPrefab, GetColorType(), GetObject().GetPosition());
    RemoveFromBoard();
}
}
