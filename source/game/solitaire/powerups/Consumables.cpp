/*
 * Ties the tools that strike the board to their animations and gives the hammer its effect on a
 * card. The sweeps add no code of their own here beyond the states they wait for.
 */
#include "Consumables.h"

#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/session/ScoreManager.h"

REGISTER_COMPONENT(Solitaire::HammerConsumable)
REGISTER_COMPONENT(Solitaire::HorizontalSweepConsumable)
REGISTER_COMPONENT(Solitaire::VerticalSweepConsumable)

namespace Solitaire
{
namespace
{
using Common::AnimatorStateHandler;
using Rows = HorizontalSweepConsumable::AnimationStates;
using Columns = VerticalSweepConsumable::AnimationStates;
AT_START(AnimatorStateHandler::Await<HammerConsumable>(HammerConsumable::AnimationStates::REMOVING_HAMMER,
                                                       HammerConsumable::AnimationStates::DONE));
AT_START(AnimatorStateHandler::Await<HorizontalSweepConsumable>(Rows::SWEEPING, Rows::DONE));
AT_START(AnimatorStateHandler::Await<VerticalSweepConsumable>(Columns::SWEEPING, Columns::DONE));
}

void HammerConsumable::Hit()
{
    // The reference is tested before it is followed; if the card is gone, the blow has no effect
    // and scores nothing.
    if (Card && Board::Instance->ContainsCard(*Card)) // a burst may have been faster
    {
        ScoreManager::OnCardRemoved();
        Card->OnHitByRandomBurst();
    }
}
}
