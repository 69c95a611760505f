/*
 * Picks the list of pictures that fits a bubble's id, hands the chosen picture to the particle
 * systems and plays them, while a routine begun at the start destroys the object two seconds
 * later.
 */
#include "BubbleParticleColourer.h"

#include "BubbleController.h"
#include "engine/drawing/Particles.h"

REGISTER_COMPONENT(BubblePop::BubbleParticleColourer)

namespace BubblePop
{
void BubbleParticleColourer::SetColour(int colourIndex)
{
    const std::vector<Asset<Picture>>* list = &BubbleColourMaterials;
    int place = colourIndex;
    if (BubbleController::IsPowerupBubble(colourIndex))
    {
        list = &SpecialBubbleColourMaterials;
        place = colourIndex ^ BubbleController::POWERUP;
        if (place >= static_cast<int>(list->size()))
            place = 0;
    }
    else if (BubbleController::IsBurstBubble(colourIndex))
    {
        list = &BlastBubbleColourMaterials;
        // The id BURST ^ 1 gives place 0, while a bare BURST gives -1, which isKnown turns away.
        place = (colourIndex ^ BubbleController::BURST) - 1;
    }
    const bool isKnown = place >= 0 && place < static_cast<int>(list->size());
    for (const Ref<Particles>& particles : ParticleRenderers)
        if (particles)
        {
            if (isKnown)
                particles->Sprites = {(*list)[place]};
            // Played even without a known picture, with the sprites already there.
            particles->Play();
        }
}

Routine BubbleParticleColourer::ClearAway()
{
    co_await Seconds{2};
    GetObject().Destroy();
}
}
