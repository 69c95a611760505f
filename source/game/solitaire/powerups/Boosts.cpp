/*
 * Carries out the boosts a player brings into a level: hammers on random open cards, extra moves,
 * and a wild card on the deck. The hammer boost takes time and remembers its cards to tell when it
 * is done.
 */
#include "Boosts.h"

#include "game/levelkit/Utils.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/session/GameModeSolitaire.h"
#include "game/solitaire/states/BoardStates.h"

#include <algorithm>

REGISTER_COMPONENT(Solitaire::AutomatchBoost)
REGISTER_COMPONENT(Solitaire::ExtraCardsBoost)
REGISTER_COMPONENT(Solitaire::WildCardBoost)

namespace Solitaire
{
void AutomatchBoost::Use()
{
    ChooseCards();
    for (const Ref<Card>& card : _cards)
        Object::Create(*_hammerPrefab, card->GetObject().GetPosition()).Get<HammerConsumable>()->Card = card;
}

void AutomatchBoost::ChooseCards()
{
    _cards = Board::Instance->GetCards();
    // Covered cards drop out before the draw, so they don't use up a hammer.
    std::erase_if(_cards, [](const Ref<Card>& card) { return !card->FaceUp; });
    _cards = ::Utils::ChooseRandom(std::move(_cards), _automatchCount);
}

bool AutomatchBoost::IsDone()
{
    // A card that is destroyed or has left the board state counts as done. With no open cards the
    // list is empty and this is true at once.
    return std::ranges::none_of(_cards, [](const Ref<Card>& card) { return card && card->IsIn<OnBoardCardState>(); });
}

void ExtraCardsBoost::Use()
{
    GameModeSolitaire::IncrementMoves(EXTRA_CARDS, true);
    _textParent->SetActive(true);
}

void WildCardBoost::Use()
{
    if (Deck::Instance->GetCount() > 0)
        Deck::Instance->GetTopCard()->SetCardVariant(Card::CardVariantType::WILD);
}
}
