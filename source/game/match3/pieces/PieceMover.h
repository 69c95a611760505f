#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

namespace Match3
{
class Piece;

// Moves one piece over the board. Each step says whether the piece has arrived.
class PieceMover : public Component
{
public:
    Ref<Match3::Piece> Piece;

    bool FreeFall(); // from the spawner to the edge of the board
    bool Fall(bool stopOnCurrentTile);
    bool MoveToDest(float maxMoveDist, bool stopOnCurrentTile);
    bool MoveTowards(Vector2 startPos, Vector2 destPos, float amount);
    bool LerpTowards(Vector2 startPos, Vector2 destPos, float timeRemaining, float totalTime);
    float GetDistToPieceCollision() const;
    void PrepareToFall() { _fallSpeed = _startSpeed; }

    void OnCreated() override;

private:
    float _startSpeed = 0;
    float _maxSpeed = 12; // units per second
    float _acceleration = 72;
    float _fallSpeed = 0;

    void Accelerate();

    FIELDS(_startSpeed, _maxSpeed, _acceleration)
    WATCH(_fallSpeed)
};
}
