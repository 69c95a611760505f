#pragma once

#include "PieceCollectCover.h"

#include "engine/world/Template.h"

class Animator;
class SpriteRenderer;

namespace Match3
{
class TreasureMapBreakablePiece;

// A treasure map under sand. Each treasure bottle that is matched flies there and clears one cell of it; the whole map
// goes to its goal and frees what it lay on.
class TreasureMapObstacle : public PieceCollectCover
{
public:
    enum class AnimationState
    {
        RUN,
        DONE
    };

    void SetObstacleType(ObstacleType obstacle) override;
    void OnMatch() override;
    bool CanCollect(PieceType pieceType, bool doCollect) override;
    void SpawnFlyingPiece(PieceType pieceType, Tile& originTile) override;
    void FinishCollect() override;

    void OnCreated() override;

private:
    Ref<Object> _coverParent;
    Asset<Template> _breakablePiecePrefab;
    Asset<Template> _spawnItemPrefab; // flies to the goal
    Ref<SpriteRenderer> _mapRenderer;
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab;                       // on each cell
    std::vector<Ref<TreasureMapBreakablePiece>> _breakablePieces; // in the order in which bottles reach them
    std::size_t _currBreakableIndex = 0;                          // for the next bottle

    void Cover(Tile& tile);

    FIELDS_OF(PieceCollectCover, _coverParent, _breakablePiecePrefab, _spawnItemPrefab, _mapRenderer, _animator,
              _onMatchedEffectPrefab)
};
NAMES(TreasureMapObstacle::AnimationState, RUN, DONE)
}
