/*
 * Creates a debris effect and starts its particles, coloured by piece type. Each group of
 * particles has its own colour table, so one type can give different groups different shades.
 */
#include "PieceTypeParticleRecolorer.h"

#include "engine/drawing/Particles.h"

REGISTER_COMPONENT(Match3::PieceTypeParticleRecolorer)

namespace Match3
{
void PieceTypeParticleRecolorer::Create(const Asset<Template>& effect, PieceType colorType, Vector2 position)
{
    if (effect)
        Object::Create(*effect, position).Get<PieceTypeParticleRecolorer>()->Init(colorType);
}

void PieceTypeParticleRecolorer::Init(PieceType colorType)
{
    for (const PieceTypeParticleRecolorInfo& info : _recolorInfos)
    {
        const auto color = std::ranges::find(info.EffectsLibrary, colorType, &PieceTypeColorPair::PieceType);
        for (const Ref<Particles>& particles : info.ParticlesToRecolor)
        {
            // Without an entry for the type the particles still play, in the colour they already
            // have.
            if (color != info.EffectsLibrary.end())
                particles->SetColor(color->Color);
            particles->Play();
        }
    }
}
}
