#pragma once

#include "Obstacle.h"

#include "engine/world/Template.h"

class Animator;

namespace Match3
{
class DynamiteBreakablePiece;

// The sticks of one colour.
struct DynamiteBreakablePieceLibrary
{
    PieceType ColorType = PieceType::NONE;
    std::vector<Ref<DynamiteBreakablePiece>> BreakablePieces;
    FIELDS(ColorType, BreakablePieces)
};

// A box with eight sticks of dynamite. A match beside it sets off one of its colour, a powerup any. The last one lights
// the box, and its blast goes over the whole board.
class DynamiteBoxObstacle : public Obstacle
{
public:
    enum class AnimatorState
    {
        NONE,
        HIT,
        TICK_DOWN,
        DONE
    };

    void SetObstacleType(ObstacleType obstacle) override;
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override;
    bool BlocksFalling() const override { return true; }
    bool MindsMatchOf(PieceType color) const override;
    void OnHit(int numHits) override { OnHit(numHits, PieceType::BOMB); }
    void OnMatch() override;

    void OnCreated() override;

private:
    std::vector<DynamiteBreakablePieceLibrary> _pieceLibraries;
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab;
    Asset<Template> _explosionEffectPrefab;
    std::vector<DynamiteBreakablePieceLibrary> _breakablePartitions; // those still standing, no colour without any

    void OnHit(int numHits, PieceType color); // a powerup's stands for any
    void OnDynamiteMatched(PieceType color);
    void OnHitFinish();
    void LightFuse();
    int CountSticks() const;

    FIELDS_OF(Obstacle, _pieceLibraries, _animator, _onMatchedEffectPrefab, _explosionEffectPrefab)
};
}
