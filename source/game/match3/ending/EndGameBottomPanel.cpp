/*
 * Shows the win streak after a level in one of two bars, chosen by an A/B test. ShowWinStreak
 * fills the bar and settles whether the panel stays hidden, so it has to come before ShowPanel,
 * which acts on that. When the panel's animator reports DONE, DoWinStreak updates the bar's
 * progress.
 */
#include "EndGameBottomPanel.h"

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/menu/streak/WinStreakBar.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"

REGISTER_COMPONENT(Match3::EndGameBottomPanel)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<EndGameBottomPanel>(EndGameBottomPanel::AnimationState::DONE));

void EndGameBottomPanel::OnCreated()
{
    _bottomPanelAnimatorStateHandler->AddListener(static_cast<int>(AnimationState::DONE), this,
                                                  &EndGameBottomPanel::DoWinStreak);
    // The alternate system goes without this background.
    if (_panelBackground)
        _panelBackground->SetEnabled(!Match3WinStreakABTest::UseAlternateSystem());
}

Common::WinStreakBar* EndGameBottomPanel::ChooseBar() const
{
    const bool isAlternate = Match3WinStreakABTest::UseAlternateSystem();
    Common::WinStreakBar* bar = isAlternate ? _winStreakAlternateProgressBarUI : _winStreakProgressBarUI;
    Common::WinStreakBar* other = isAlternate ? _winStreakProgressBarUI : _winStreakAlternateProgressBarUI;
    // If the chosen bar is missing, the other does not stand in for it, and neither has its
    // visibility changed.
    if (!bar)
        return nullptr;
    Common::Show(other, false);
    Common::Show(bar, true);
    return bar;
}

void EndGameBottomPanel::ShowWinStreak(bool didWin, bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup)
{
    Common::WinStreakBar* bar = ChooseBar();
    if (!bar)
        return;
    // Without a progression handler the flag keeps the value it had.
    if (Common::ProgressionHandler::Exists())
        _hidePanel = Common::ProgressionHandler::Instance()->IsBonusWinStreakLocked(didWin);
    bar->InitFromGame(didWin, showDescriptionButton, priorDialogCanvasGroup, false);
}

void EndGameBottomPanel::ShowPanel()
{
    // A hidden panel is switched off as a whole and gets no SHOW trigger.
    if (_hidePanel)
        GetObject().SetActive(false);
    else
        _bottomPanelAnimator->SetTrigger(NameOf(AnimationState::SHOW));
}

void EndGameBottomPanel::DoWinStreak()
{
    if (Common::WinStreakBar* bar = ChooseBar())
        bar->UpdateProgressBar();
}
}
