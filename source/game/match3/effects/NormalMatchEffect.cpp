/*
 * Dresses the burst of a match in the look of one piece type, found in the component's own table.
 * A type without an entry, and NONE even with one, leaves the template's look as it is.
 */
#include "NormalMatchEffect.h"

#include "engine/drawing/Particles.h"
#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::NormalMatchEffect)

namespace Match3
{
void NormalMatchEffect::Init(PieceType pieceType, bool doColorMatchParticles)
{
    const auto info = std::ranges::find(_normalMatchPieceTypeInfos, pieceType, &PieceTypeNormalMatchInfo::_pieceType);
    if (pieceType == PieceType::NONE || info == _normalMatchPieceTypeInfos.end())
        return;
    if (_brokenPiecesSystem)
        _brokenPiecesSystem->Sprites = {info->_sprite};
    if (_glow)
        _glow->SetColor(info->_color);
    // The effect's own ignore flag overrules the caller's wish.
    if (_haloRenderer && doColorMatchParticles && !ignoreColorMatchParticles)
        _haloRenderer->Tint = info->_color;
}
}
