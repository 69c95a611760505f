/*
 * Plays a plain card if it fits on the discard pile, with the next sound of the streak, which a
 * draw from the deck resets; otherwise the card refuses.
 */
#include "PlainCardVariants.h"

#include "game/solitaire/session/StreakSFX.h"

REGISTER_COMPONENT(Solitaire::NormalCardVariant)
REGISTER_COMPONENT(Solitaire::WildCardVariant)

namespace Solitaire
{
void NormalCardVariant::OnClicked()
{
    if (!IsUseable())
        return GetCardView().Refuse();
    StreakSFX::Instance->PlayNext();
    Play();
}
}
