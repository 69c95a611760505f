#include "TryAgainDialog.h"

#include "engine/interface/Rectangle.h"
#include "EndGameBottomPanel.h"
#include "TryAgainGoal.h"

#include "game/common/items/BoosterShopPopup.h"
#include "game/common/items/BoosterToggle.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"

REGISTER_COMPONENT(Match3::TryAgainDialog)

namespace Match3
{
void TryAgainDialog::SetUp(const std::string& gameMode, const std::vector<GameModeBase::LevelGoalWithStatus>& goals)
{
    for (const GameModeBase::LevelGoalWithStatus& goal : goals)
        Object::Create(*_goalPrefab, _goalsParent).Get<TryAgainGoal>()->SetImage(goal.LevelGoal, goal.Completed);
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
    if (_endGameBottomPanelPrefab)
        ShowWinStreak();
    if (_boosterShopPopup)
        _boosterShopPopup->GetObject().SetActive(false);
}

void TryAgainDialog::ShowWinStreak()
{
    auto* panel =
        Object::Create(*_endGameBottomPanelPrefab, &_mainPanelCanvasGroup->GetObject()).Get<EndGameBottomPanel>();
    panel->ShowWinStreak(false, false, nullptr);
    panel->ShowPanel();
    if (Match3WinStreakABTest::UseAlternateSystem() && _mainDialogRect)
        _mainDialogRect->SetAnchoredPosition(
            {_mainDialogRect->GetAnchoredPosition().X, _yOffsetWithAlternateWinStreakUI});
}
}
