/*
 * Shows the total streak on a button and, after a win, counts it up by one. Init must come first:
 * it writes the starting number and arms the animation. Animate fires the trigger, the animation
 * calls OnValueChange to write the real total, and OnAnimationComplete hides the extra parts.
 */
#include "WinStreakCTAButton.h"

#include "WinStreakMultiplierUI.h"
#include "engine/animation/Animator.h"
#include "engine/interface/Texts.h"
#include "engine/interface/Text.h"
#include "engine/interface/Image.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>

REGISTER_COMPONENT(Common::WinStreakCTAButton)

namespace Common
{
AT_START(AnimatorStateHandler::Await<WinStreakCTAButton>(0));

namespace
{
int GetTotal()
{
    return ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetTotalWinStreak() : 0;
}
}

void WinStreakCTAButton::OnCreated()
{
    _animator = Get<Animator>();
    _animatorStateHandler = Get<AnimatorStateHandler>();
    // Uses the same 0 that Await names above.
    if (_animatorStateHandler)
        _animatorStateHandler->AddListener(0, this, &WinStreakCTAButton::OnAnimationComplete);
}

void WinStreakCTAButton::Init(bool didWin, const Action<>& onOpenDialogAction)
{
    _onOpenDialogAction = onOpenDialogAction;
    _didWin = didWin;
    _didAnimate = false;
    // After a win with a total of 5, this shows 4 until OnValueChange writes 5. A total of 0 stays
    // 0 instead of giving -1.
    const int shown = didWin ? std::max(GetTotal() - 1, 0) : GetTotal();
    WriteScore(shown);
    Write(_fadingScoreText, Texts::Number(shown));
    Show(_fadingScoreText, didWin);
    if (!didWin)
        Show(_scoreNotifier, false);
    const bool isMultiplied = EventManager::Instance && EventManager::Instance->WinStreakMultiplierActive;
    Show(_multiplierTag, isMultiplied);
    if (isMultiplied && _goalImage)
        WinStreakMultiplierUI::ShowEventGoal(*_goalImage);
}

void WinStreakCTAButton::Animate()
{
    // Runs once for each Init after a win; further calls do nothing.
    if (!_didWin || _didAnimate)
        return;
    _didAnimate = true;
    if (_animator)
        _animator->SetTrigger(ANIMATION_START_TRIGGER_NAME);
}

void WinStreakCTAButton::OnValueChange()
{
    if (!_updateSfx.empty())
        SoundManager::SoundManager::TryPlay(_updateSfx);
    WriteScore(GetTotal());
}

void WinStreakCTAButton::WriteScore(int score)
{
    Write(_scoreText, Texts::Number(score));
    // At the first win the start is 0, so the badge appears only with OnValueChange.
    Show(_scoreBadge, score > 0);
}

void WinStreakCTAButton::OnAnimationComplete()
{
    Show(_fadingScoreText, false);
    Show(_scoreNotifier, false);
}

void WinStreakCTAButton::OnOpenDialog()
{
    _onOpenDialogAction();
}
}
