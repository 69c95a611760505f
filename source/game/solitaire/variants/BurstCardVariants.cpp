/*
 * Lets a burst card go off without asking whether it fits on the discard pile. It scores first,
 * and then SetOff puts the card into the state of its kind, which takes it off the board and
 * creates the burst.
 */
#include "BurstCardVariants.h"

#include "game/solitaire/session/ScoreManager.h"
#include "game/solitaire/states/CreateBurstStates.h"

REGISTER_COMPONENT(Solitaire::RadialBurstCardVariant)
REGISTER_COMPONENT(Solitaire::VerticalBurstCardVariant)
REGISTER_COMPONENT(Solitaire::HorizontalBurstCardVariant)

namespace Solitaire
{
void BurstCardVariant::UpdateView()
{
    // Face down it shows the common card back, so it can't be told from a plain card.
    if (GetCardView().IsFaceUp())
        GetCardView().SetSprite(_sprite);
    else
        CardVariant::UpdateView();
}

void BurstCardVariant::OnClicked()
{
    ScoreManager::Instance->OnCardMatched();
    SetOff();
}

void RadialBurstCardVariant::SetOff() const
{
    _card->GetStateMachine().SetState<CreateRadialBurstCardState>();
}

void VerticalBurstCardVariant::SetOff() const
{
    _card->GetStateMachine().SetState<CreateVerticalBurstCardState>();
}

void HorizontalBurstCardVariant::SetOff() const
{
    _card->GetStateMachine().SetState<CreateHorizontalBurstCardState>();
}
}
