#pragma once

#include "GoalType.h"

#include "engine/Picture.h"
#include "game/match3/pieces/PieceType.h"

#include <vector>

namespace Match3
{
// The icons of one kind of goal, by colour.
struct GoalImage
{
    struct PieceTypeSpritePair
    {
        PieceType _pieceType = PieceType::NONE;
        Asset<Picture> _sprite;
        FIELDS(_pieceType, _sprite)
    };

    GoalType _goalType = GoalType::NONE;
    std::vector<PieceTypeSpritePair> _coloredSprites;
    FIELDS(_goalType, _coloredSprites)
};
}
