/*
 * Holds what the behaviours of cards have in common: the ordinary picture, the test against the
 * discard pile, and the two ways off the board. Both ways score before they change the state.
 */
#include "CardVariant.h"

#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardFactory.h"
#include "game/solitaire/session/ScoreManager.h"
#include "game/solitaire/states/BoardStates.h"
#include "game/solitaire/states/PileStates.h"

namespace Solitaire
{
void CardVariant::UpdateView()
{
    const CardFactory& factory = *CardFactory::Instance;
    GetCardView().SetSprite(GetCardView().IsFaceUp() ? factory.GetSprite(_card->CardSuit, _card->CardValue)
                                                     : factory.GetCardBack());
}

bool CardVariant::IsUseable() const
{
    // The count is asked first, since an empty pile has no top card to compare with; nothing fits
    // on it then.
    return Discard::Instance->GetCount() > 0 && _card->IsAdjacent(*Discard::Instance->GetTopCard());
}

void CardVariant::Play() const
{
    ScoreManager::Instance->OnCardMatched();
    _card->GetStateMachine().SetState<BoardToDiscardCardState>();
}

void CardVariant::KnockOff(Vector2 impact) const
{
    ScoreManager::Instance->OnCardMatched();
    // The state is fetched before it is entered, so that its velocity is already set when it
    // starts.
    auto* hit = _card->GetStateMachine().GetState<HitByBurstCardState>();
    hit->Velocity = impact;
    _card->GetStateMachine().SetState(hit);
}
}
