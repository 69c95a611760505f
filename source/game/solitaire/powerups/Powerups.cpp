/*
 * Runs the powerups used during play. The hammer and the rockets act on the card under the
 * pointer, while the shuffle waits for its button and then swaps the places of plain cards. Hammer
 * and shuffle report to InGamePowerups when their animation is over, and until then IsAnimating
 * holds.
 */
#include "Powerups.h"

#include "engine/core/Random.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/levelkit/powerups/UsePowerupScreen.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardView.h"
#include "game/solitaire/session/Utils.h"
#include "game/solitaire/states/BoardStates.h"

#include <algorithm>

REGISTER_COMPONENT(Solitaire::HammerPowerup)
REGISTER_COMPONENT(Solitaire::HorizontalRocketPowerup)
REGISTER_COMPONENT(Solitaire::VerticalRocketPowerup)
REGISTER_COMPONENT(Solitaire::ShuffleCardsPowerup)

namespace Solitaire
{
namespace
{
// Null also for a card that isn't on the board, such as one of the deck.
const Card* GetBoardCardUnderMouse()
{
    const Card* card = Utils::Instance->GetCardUnderMouse();
    return card && Board::Instance->ContainsCard(*card) ? card : nullptr;
}
}

void HammerPowerup::MouseDown()
{
    Card* card = Utils::Instance->GetCardUnderMouse();
    // A second press while the hammer is swinging must not use up another one.
    if (IsAnimating() || !card)
        return;
    if (!card->FaceUp)
        return card->GetView().Refuse();
    // Comes after the checks, so a press on nothing or on a closed card costs nothing.
    Consume();
    _hammer = Object::Create(*_hammerPrefab, card->GetObject().GetPosition()).Get<HammerConsumable>();
    _hammer->Card = card;
    _hammer->AnimationCompleteCallback.Add(this, &HammerPowerup::AnimationComplete);
    SoundManager::SoundManager::TryPlay("hammer_show");
}

void HammerPowerup::AnimationComplete()
{
    // Cleared before the report, so that IsAnimating is already false when others ask.
    _hammer = nullptr;
    InGamePowerups::Instance->OnPowerupComplete();
}

void HorizontalRocketPowerup::MouseDown()
{
    if (const Card* card = GetBoardCardUnderMouse())
        SweepRow(*_sweepPrefab, card->GetObject().GetPosition().Y, _distOffBoard);
}

void VerticalRocketPowerup::MouseDown()
{
    if (const Card* card = GetBoardCardUnderMouse())
        SweepColumn(*_sweepPrefab, card->GetObject().GetPosition().X, _offBoardDist);
}

void ShuffleCardsPowerup::Use()
{
    _state = PowerupState::WAITING_BUTTON_PRESS;
    OwnedPowerup::Use();
}

void ShuffleCardsPowerup::OnButtonClicked()
{
    // A second click during the shuffle is ignored and doesn't consume again.
    if (_state != PowerupState::WAITING_BUTTON_PRESS)
        return;
    Consume();
    UsePowerupScreen::Instance->Hide();
    _state = PowerupState::SHUFFLING;
    SoundManager::SoundManager::TryPlay(_powerupShuffleSFX);
    DealAnew();
}

void ShuffleCardsPowerup::DealAnew()
{
    _cardsToShuffle = Board::Instance->GetCards();
    // Special cards keep their places.
    std::erase_if(_cardsToShuffle,
                  [](const Ref<Card>& card) { return card->CardVariant != Card::CardVariantType::NONE; });
    // The places are gathered before any card moves, or a later card would pass on a place already
    // changed. If places 1, 2, 3 come out as 3, 1, 2, the first card goes to 3. A card may also
    // draw its own place.
    std::vector<CardPosition> places;
    for (const Ref<Card>& card : _cardsToShuffle)
        places.push_back(card->GetCardPosition());
    Random::Play().Shuffle(places);
    for (std::size_t index = 0; index < places.size(); ++index)
        _cardsToShuffle[index]->Shuffle(places[index]);
}

void ShuffleCardsPowerup::Update()
{
    const auto isMoving = [](const Ref<Card>& card) { return card && card->IsShuffling(); };
    // Destroyed cards don't hold up the end. Without any plain cards the list is empty and the
    // shuffle ends at the next update.
    if (IsAnimating() && std::ranges::none_of(_cardsToShuffle, isMoving))
        InGamePowerups::Instance->OnPowerupComplete();
}

// A burst may have taken some of them meanwhile.
void ShuffleCardsPowerup::OnComplete()
{
    // The list is emptied before the loop, so it is already clear if anything called from here
    // looks at it.
    for (const Ref<Card>& card : std::exchange(_cardsToShuffle, {}))
        if (card && card->IsIn<ShufflingCardState>())
            card->OnShuffleComplete();
    OwnedPowerup::OnComplete();
    _state = PowerupState::NONE;
}
}
