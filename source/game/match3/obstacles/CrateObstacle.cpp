/*
 * The type sets the number of hits and the colour sets the sprites and which matches count. The
 * crate takes the last hit itself, so it has one layer fewer than hits. Each lost hit before that
 * breaks a layer, and the last one counts for the goal and removes the crate.
 */
#include "CrateObstacle.h"

#include "BreakablePhysicsPiece.h"

#include "engine/core/Log.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/effects/PieceTypeParticleRecolorer.h"
#include "game/match3/goals/GoalsManager.h"

REGISTER_COMPONENT(Match3::CrateObstacle)

namespace Match3
{
void CrateObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    switch (obstacle)
    {
    case ObstacleType::CRATE: HitsRemaining = 1; break;
    case ObstacleType::CRATE_2: HitsRemaining = 2; break;
    case ObstacleType::CRATE_3: HitsRemaining = 3; break;
    case ObstacleType::CRATE_4: HitsRemaining = 4; break;
    // Other types keep the hits that stand after the base call.
    default: break;
    }
    HideSpareLayers();
}

void CrateObstacle::HideSpareLayers()
{
    // CRATE_3 needs two layers, so with three in the list the one at index 2 is hidden. With too
    // few, the log says so and all stay as they are.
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

void CrateObstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    const PieceType color = GetColorType();
    // A missing match has no colour to compare, so only a colourless crate minds it.
    if (color == PieceType::NONE || (match && match->GetColor() == color))
        Obstacle::OnAdjacentTileMatched(match, numHits);
}

void CrateObstacle::OnHit(int numHits)
{
    const int before = HitsRemaining;
    HitsRemaining -= numHits;
    if (HitsRemaining <= 0)
    {
        PlaySingleInstanceSfx(_matchSFX);
        OnMatch();
        return;
    }
    PlaySingleInstanceSfx(_hitSFX);
    // Layers are one fewer than hits, so both numbers are lowered: from 4 hits to 2 means from 3
    // layers to 1, and those at index 2 and 1 break.
    BreakParts(_pieces, before - 1, HitsRemaining - 1);
}

void CrateObstacle::OnMatch()
{
    GoalsManager::Instance->Increment(_goalType, GetColorType(), 1);
    PieceTypeParticleRecolorer::Create(_onMatchedEffectPrefab, GetColorType(), GetObject().GetPosition());
    RemoveFromBoard();
}
}
