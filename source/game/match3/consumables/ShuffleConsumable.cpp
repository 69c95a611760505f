/*
 * Shuffles the board after the player confirms with a button, as there is no target tile. OnClick
 * starts the use and pays; Use plays the animation, whose SHUFFLED event deals the board anew,
 * moves the tutorial on and removes the object.
 */
#include "ShuffleConsumable.h"

#include "ConsumablesScreen.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"

REGISTER_COMPONENT(Match3::ShuffleConsumable)

namespace Match3
{
namespace
{
constexpr int SHUFFLED = 2;
AT_START(Common::AnimatorStateHandler::Await<ShuffleConsumable>(SHUFFLED));
}

void ShuffleConsumable::OnClick() const
{
    HandlePlayerClicks::Instance->UseConsumable(nullptr);
    Pay();
}

// Takes no payment, unlike the hammer and the sweeps: OnClick has done that part.
void ShuffleConsumable::Use(Tile*)
{
    if (ConsumablesScreen::Instance)
        ConsumablesScreen::Instance->HideButKeepDepth();
    SoundManager::SoundManager::TryPlay("grinder_show");
    Listen(SHUFFLED, this, &ShuffleConsumable::OnAnimationComplete);
}

void ShuffleConsumable::OnAnimationComplete()
{
    if (_darkBackground)
        _darkBackground->SetActive(false);
    if (ConsumablesScreen::Instance)
        ConsumablesScreen::Instance->Hide();
    NoMovesRemainingCalculator::Instance->Shuffle(SHUFFLE_ATTEMPTS, true, false, false);
    AdvanceTutorial();
    Complete();
}
}
