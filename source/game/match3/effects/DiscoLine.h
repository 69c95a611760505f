#pragma once

#include "engine/world/Component.h"

class Strip;

namespace Match3
{
class Piece;
class Tile;

// The beam from a disco ball to a piece of its colour. It follows the piece, and ends with it.
class DiscoLine : public Component
{
public:
    void SetUp(const Tile& destTile);

private:
    float _speed = 1;
    float _lingerTime = 0;
    float _width = 0.3f;
    Ref<Strip> _trail;
    Ref<Piece> _destPiece;
    Vector2 _destPos;

    Routine Move();
    void DrawTrail(Vector2 from);

    FIELDS(_speed, _lingerTime, _width, _trail)
};
}
