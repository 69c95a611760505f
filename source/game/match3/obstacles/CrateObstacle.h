#pragma once

#include "Obstacle.h"

#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"
#include "game/match3/goals/GoalType.h"
#include "game/match3/pieces/PieceTypePairs.h"

class SpriteRenderer;

namespace Match3
{
class BreakablePhysicsPiece;

// A crate on the board. Each match beside it, or powerup through it, breaks one layer; a coloured crate minds only
// matches of its colour.
class CrateObstacle : public Obstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    void SetColorType(PieceType color) override;
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override;
    bool BlocksFalling() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;

private:
    Ref<SpriteRenderer> _spriteRenderer;
    std::vector<Ref<BreakablePhysicsPiece>> _pieces; // what lies over it; the first one breaks last
    std::vector<PieceTypeSpritePair> _crateSpriteLib;
    Asset<Template> _onMatchedEffectPrefab;
    GoalType _goalType = GoalType::CRATE;
    SoundName _hitSFX = "hit_crate";
    SoundName _matchSFX = "match_crate";

    void HideSpareLayers();

    FIELDS_OF(Obstacle, _spriteRenderer, _pieces, _crateSpriteLib, _onMatchedEffectPrefab, _goalType, _hitSFX,
              _matchSFX)
};
}
