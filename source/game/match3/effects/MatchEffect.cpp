/*
 * Turns its child objects on when played and destroys itself once none is left.
 */
#include "MatchEffect.h"

REGISTER_COMPONENT(Match3::MatchEffect)

namespace Match3
{
void MatchEffect::Play()
{
    for (Object* part : GetObject().GetChildren())
        part->SetActive(true);
}

void MatchEffect::Update()
{
    // An effect without children goes at its first Update, played or not.
    if (GetObject().GetChildren().empty())
        GetObject().Destroy();
}
}
