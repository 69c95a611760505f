#pragma once

#include "Obstacle.h"

#include "engine/world/Template.h"

namespace Match3
{
// An obstacle that no hit wears down: it is fed with pieces of its colour, which fly to it from wherever they match. A
// kind sets TotalRemaining and _destPos when it is set up.
class PieceCollectObstacle : public Obstacle
{
public:
    int TotalRemaining = 0; // pieces that it still accepts, those on their way left out

    float GetFlyingPieceSpawnDelay() const { return _flyingPieceSpawnDelay; }
    virtual bool CanCollect(PieceType pieceType, bool doCollect); // doCollect reserves a place for it
    virtual void SpawnFlyingPiece(PieceType pieceType, Tile& originTile);
    virtual void FinishCollect() = 0; // one has arrived

    bool IsPieceCollectObstacle() const override { return true; }
    bool BlocksFalling() const override { return true; }
    bool CanBeHit() const override { return false; }
    void OnTileMatched(Referable*, int) override {}
    void OnAdjacentTileMatched(const SharedMatch&, int) override {}
    void OnHit(int) override {}
    void OnPlaced(const ObstacleInfo& info) override;

protected:
    Ref<Object> _destPos; // where it stands when they leave: the board may be on its way in at set-up

    // What SpawnFlyingPiece sends, for kinds that aim elsewhere or do more when it arrives.
    void SendFlyingPiece(PieceType pieceType, const Tile& originTile, Vector2 destination,
                         std::function<void()> onArrival);

    FIELDS_OF(Obstacle, _flyingPiecePrefab, _flyingPieceSpawnDelay)
    WATCH(TotalRemaining)

private:
    Asset<Template> _flyingPiecePrefab;
    float _flyingPieceSpawnDelay = 0.15f; // between pieces from one tile
};
}
