#pragma once

#include "MatchEffect.h"

#include "game/match3/pieces/PieceTypePairs.h"

class Particles;

namespace Match3
{
// Debris in the colour of what broke.
class PieceTypeParticleRecolorer : public MatchEffect
{
public:
    // Nothing where there is no such effect.
    static void Create(const Asset<Template>& effect, PieceType colorType, Vector2 position);

    void Init(PieceType colorType);

private:
    struct PieceTypeParticleRecolorInfo
    {
        std::vector<PieceTypeColorPair> EffectsLibrary;
        std::vector<Ref<Particles>> ParticlesToRecolor;
        FIELDS(EffectsLibrary, ParticlesToRecolor)
    };

    std::vector<PieceTypeParticleRecolorInfo> _recolorInfos;

    FIELDS(_recolorInfos)
};
}
