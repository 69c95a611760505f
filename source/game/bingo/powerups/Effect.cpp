/*
 * Lets the hammer and the drumstick act on their square at the moment of the strike. The hammer
 * only matches it, and leaves the number to whoever created the hammer; the drumstick takes the
 * number out of the draw itself.
 */
#include "Effect.h"

#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Bingo::HammerConsumable)
REGISTER_COMPONENT(Bingo::Drumstick)

namespace Bingo
{
namespace
{
using Common::AnimatorStateHandler;
AT_START(AnimatorStateHandler::Await<HammerConsumable>(HammerConsumable::AnimationStates::REMOVING_HAMMER,
                                                       HammerConsumable::AnimationStates::DONE));
AT_START(AnimatorStateHandler::Await<Drumstick>(Drumstick::AnimationStates::REMOVING,
                                                Drumstick::AnimationStates::DONE));
}

void HammerConsumable::Hit()
{
    if (Tile)
        Tile->Match(false);
}

void Drumstick::OnStrike()
{
    SoundManager::SoundManager::TryPlay("hammer_hit");
    if (!Tile)
        return;
    // Must come before Match: a crate gives the number back, and consuming it afterwards would
    // take it away again.
    BallNumberGenerator::Instance->ConsumeNumber(Tile->Number);
    Tile->Match(false); // or breaks its crate, which gives the number back
}

void Drumstick::OnAnimationComplete()
{
    AnimationState = AnimationStates::DONE;
    GetObject().Destroy();
}
}
