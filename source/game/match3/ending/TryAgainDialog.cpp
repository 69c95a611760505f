#include "TryAgainDialog.h"

#include "engine/interface/Rectangle.h"
#include "EndGameBottomPanel.h"
#include "TryAgainGoal.h"

#include "game/common/items/BoosterShopPopup.h"
#include "game/common/items/BoosterToggle.h"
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
        missing += std::max(goal.GetThreshold() - count, 0);
    }
    return missing <= std::max(wanted / 10, 2);
}
}

void TryAgainDialog::SetUp(const std::string& gameMode, const std::vector<GameModeBase::LevelGoalWithStatus>& goals)
{
    for (const GameModeBase::LevelGoalWithStatus& goal : goals)
        Object::Create(*_goalPrefab, _goalsParent).Get<TryAgainGoal>()->SetImage(goal.LevelGoal, goal.Completed);
    Common::ShrinkToFit(*_goalsParent);
    if (WasClose(goals))
        Common::Write(_verdictText, _closeVerdict);
    if (Common::ProgressionHandler::Exists())
        _currLevel = Common::ProgressionHandler::GetInt(Common::ProgressionHandler::GetProgressKey(gameMode), 0) + 1;
}

std::vector<Ref<Common::BoosterToggle>> TryAgainDialog::CreateBoosterToggles(int numBoosters,
                                                                             const Common::ItemInfos& infos)
{
    std::vector<Ref<Common::BoosterToggle>> toggles;
    if (!_boosterShopPopup)
        return toggles;
    _boosterShopPopup->Init(infos, {}, {});
    for (int number = 1; number <= numBoosters; ++number)
    {
        auto* toggle = Object::Create(*_boosterTogglePrefab, _boosterToggleParent).Get<Common::BoosterToggle>();
        toggle->GetObject().Name = "BoosterToggle" + std::to_string(number);
        toggle->SetUp(_currLevel, number, infos, _mainPanelCanvasGroup, _boosterShopPopup);
        toggles.emplace_back(toggle);
    }
    return toggles;
}

void TryAgainDialog::Show(const Action<>& tryAgainCallback, const Action<>& cancelCallback)
{
    _tryAgainCallback = tryAgainCallback;
    _cancelCallback = cancelCallback;
    _tryAgainButton->OnClick.Add(this, &TryAgainDialog::OnTryAgain);
    _cancelButton->OnClick.Add(this, &TryAgainDialog::OnCancel);
    Show();
    _levelText->SetContent(_levelPrefix + " " + std::to_string(_currLevel));
    if (_endGameBottomPanelPrefab &&
        (!Common::ProgressionHandler::Exists() || Common::ProgressionHandler::Instance()->IsPlayingMatch3()))
        ShowWinStreak();
    if (_boosterShopPopup)
        _boosterShopPopup->GetObject().SetActive(false);
}

void TryAgainDialog::Show()
{
    GetObject().SetActive(true);
    if (_bottomPanel)
        _bottomPanel->ShowPanel(); // it sank while the dialog was hidden
}

void TryAgainDialog::ShowWinStreak()
{
    _bottomPanel =
        Object::Create(*_endGameBottomPanelPrefab, &_mainPanelCanvasGroup->GetObject()).Get<EndGameBottomPanel>();
    _bottomPanel->ShowWinStreak(false, false, nullptr);
    _bottomPanel->ShowPanel();
    if (Match3WinStreakABTest::UseAlternateSystem() && _mainDialogRect)
        _mainDialogRect->SetAnchoredPosition(
            {_mainDialogRect->GetAnchoredPosition().X, _yOffsetWithAlternateWinStreakUI});
}
}
