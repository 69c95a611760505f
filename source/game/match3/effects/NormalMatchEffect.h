#pragma once

#include "MatchEffect.h"
#include "engine/drawing/Picture.h"
#include "game/match3/pieces/PieceTypePairs.h"

class Particles;
class SpriteRenderer;

namespace Match3
{
// A matched piece bursts: splinters and a glow in its colour, and a glint that takes the colour only when asked.
class NormalMatchEffect : public MatchEffect
{
public:
    void Init(PieceType pieceType, bool doColorMatchParticles);

private:
    struct PieceTypeNormalMatchInfo
    {
        PieceType _pieceType = PieceType::NONE;
        Asset<Picture> _sprite;
        Color _color;
        FIELDS(_pieceType, _sprite, _color)
    };

    std::vector<PieceTypeNormalMatchInfo> _normalMatchPieceTypeInfos;
    Ref<Particles> _brokenPiecesSystem;
    Ref<Particles> _glow;
    Ref<SpriteRenderer> _haloRenderer;
    bool ignoreColorMatchParticles = false;

    FIELDS(_normalMatchPieceTypeInfos, _brokenPiecesSystem, _glow, _haloRenderer, ignoreColorMatchParticles)
};
}
