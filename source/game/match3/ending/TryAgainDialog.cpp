/*
 * Fills the retry dialog of a lost level. ShowGoals adds an entry for each goal and replaces the
 * verdict if the loss was narrow, then Show opens the dialog and creates or raises the win streak
 * panel beneath it.
 */
#include "TryAgainDialog.h"

#include "EndGameBottomPanel.h"
#include "TryAgainGoal.h"

#include "engine/interface/Rectangle.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"
#include "game/match3/goals/GoalsManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::TryAgainDialog)

namespace Match3
{
namespace
{
// Two pieces, or a tenth of what was asked for.
bool WasClose(const std::vector<GameModeBase::LevelGoalWithStatus>& goals)
{
    int wanted = 0;
    int missing = 0;
    for (const auto& [goal, isCompleted] : goals)
    {
        const int count = GoalsManager::Instance->GetCurrentVal(goal.GetGoalType(), goal.GetColorPieceType());
        wanted += goal.GetThreshold();
        // Clamped at zero, so a surplus on one goal cannot hide what is missing from another.
        missing += std::max(goal.GetThreshold() - count, 0);
    }
    // If 50 were wanted, up to 5 may be missing. If 12 were wanted, a tenth is only 1, so the
    // floor of 2 applies.
    return missing <= std::max(wanted / 10, 2);
}
}

void TryAgainDialog::ShowGoals(const std::vector<GameModeBase::LevelGoalWithStatus>& goals)
{
    for (const GameModeBase::LevelGoalWithStatus& goal : goals)
        Object::Create(*_goalPrefab, _goalsParent).Get<TryAgainGoal>()->SetImage(goal.LevelGoal, goal.Completed);
    // Runs after the loop, when all entries are in place to be fitted.
    Common::ShrinkToFit(*_goalsParent);
    if (WasClose(goals))
        Common::Write(_verdictText, _closeVerdict);
}

void TryAgainDialog::Show()
{
    RetryDialog::Show();
    if (_bottomPanel)
        _bottomPanel->ShowPanel(); // it sank while the dialog was hidden
    else if (_endGameBottomPanelPrefab &&
             (!Common::ProgressionHandler::Exists() || Common::ProgressionHandler::Instance()->IsPlayingMatch3()))
        ShowWinStreak();
}

void TryAgainDialog::ShowWinStreak()
{
    _bottomPanel =
        Object::Create(*_endGameBottomPanelPrefab, &_mainPanelCanvasGroup->GetObject()).Get<EndGameBottomPanel>();
    _bottomPanel->ShowWinStreak(false, false, nullptr);
    _bottomPanel->ShowPanel();
    // Only the height changes, to make the dialog suit the other streak display. X is read back
    // and kept.
    if (Match3WinStreakABTest::UseAlternateSystem() && _mainDialogRect)
        _mainDialogRect->SetAnchoredPosition(
            {_mainDialogRect->GetAnchoredPosition().X, _yOffsetWithAlternateWinStreakUI});
}
}
