/*
 * Plays a win or loss animation and reports when it is over. Play sets the animator's flag and
 * listens for the matching end state, whose arrival runs the callback and destroys the object.
 * ForceEnd destroys it early instead.
 */
#include "EndGameAnimation.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Text.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::EndGameAnimation)

namespace Common
{
// The two end states that Play listens for.
AT_START(AnimatorStateHandler::Await<EndGameAnimation>(EndGameAnimation::AnimatorStates::FANFARE_DONE,
                                                       EndGameAnimation::AnimatorStates::NO_MOVES_REMAINING_DONE));

void EndGameAnimation::OnCreated()
{
    _animator = Get<Animator>();
    _animatorStateHandler = Get<AnimatorStateHandler>();
}

void EndGameAnimation::ShowWin(const Action<>& callback)
{
    SoundManager::SoundManager::TryPlay("you_win");
    Play(AnimatorStates::SHOW_FANFARE, AnimatorStates::FANFARE_DONE, callback);
}

void EndGameAnimation::ShowLoss(const Action<>& callback)
{
    Play(AnimatorStates::NO_MOVES_REMAINING, AnimatorStates::NO_MOVES_REMAINING_DONE, callback);
}

void EndGameAnimation::Play(AnimatorStates animation, AnimatorStates end, const Action<>& callback)
{
    _callback = callback;
    _animator->SetBool(NameOf(animation), true);
    _animatorStateHandler->AddListener(static_cast<int>(end), this, &EndGameAnimation::OnDone);
}

void EndGameAnimation::OnDone()
{
    // The callback runs while the object is still there; destroying comes last.
    _callback();
    GetObject().Destroy();
}

void EndGameAnimation::ForceEnd()
{
    // Emptied first, so an end state that still arrives can't run the caller's code.
    _callback = {};
    _animator->SetEnabled(false);
    GetObject().Destroy();
}

void EndGameAnimation::SetLossText(const std::string& text)
{
    Write(_loseText, text);
}
}
