#pragma once

#include "engine/world/Component.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceType.h"

// What a developer puts on a running board; playtests do it too.
namespace Match3
{
// Places an obstacle in the next frame, on a cell of the board, instead of the piece there.
class DebugPlaceObstacle : public Component
{
public:
    void Run(BoardPos boardPos, ObstacleType obstacleType);
    void Update() override;

private:
    bool _run = false;
    BoardPos _boardPos;
    ObstacleType _obstacleType = ObstacleType::NONE;
};

// Places a piece in the next frame, instead of all that stand where its shape reaches.
class DebugReplacePiece : public Component
{
public:
    void Run(BoardPos position, PieceType pieceType);
    void Update() override;

private:
    bool _run = false;
    BoardPos _position;
    PieceType _pieceType = PieceType::GUMMY_CONTAINER_HORIZONTAL;
};
}
