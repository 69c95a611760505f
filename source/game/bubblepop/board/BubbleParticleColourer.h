#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

class Particles;

namespace BubblePop
{
// Gives the splinters of a popped bubble its colour, and clears them away.
class BubbleParticleColourer : public Component
{
public:
    std::vector<Asset<Picture>> BubbleColourMaterials;
    std::vector<Asset<Picture>> SpecialBubbleColourMaterials;
    std::vector<Asset<Picture>> BlastBubbleColourMaterials;
    std::vector<Ref<Particles>> ParticleRenderers;

    void SetColour(int colourIndex); // a bubble's id

    void OnStarted() override { StartRoutine(ClearAway()); }

private:
    Routine ClearAway();

    FIELDS(BubbleColourMaterials, SpecialBubbleColourMaterials, BlastBubbleColourMaterials, ParticleRenderers)
};
}
