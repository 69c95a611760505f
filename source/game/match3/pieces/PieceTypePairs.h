#pragma once

#include "PieceType.h"
#include "engine/Color.h"
#include "engine/Picture.h"
#include "engine/Template.h"

// Small tables of content: something for each kind or colour of piece.
namespace Match3
{
struct PieceTypeSpritePair
{
    PieceType _pieceType = PieceType::NONE;
    Asset<Picture> _sprite;
    FIELDS(_pieceType, _sprite)
};

struct PieceTypeGameObjectPair
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    Asset<Template> GameObject;
    FIELDS(PieceType, GameObject)
};

struct PieceTypeColorPair
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    ::Color Color;
    FIELDS(PieceType, Color)
};

struct PieceTypeValuePair
{
    Match3::PieceType PieceType = Match3::PieceType::NONE;
    int Value = 0;
    FIELDS(PieceType, Value)
};
}
