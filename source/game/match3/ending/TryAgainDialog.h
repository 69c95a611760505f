#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "engine/interface/CanvasGroup.h"
#include "game/common/progression/BoosterAndPowerupSettings.h"
#include "game/match3/session/GameModeBase.h"

namespace Common
{
class BoosterShopPopup;
class BoosterToggle;
}

namespace Match3
{
class EndGameBottomPanel;

// A lost level: what was reached and what not, boosters for the next try, and the streak that is gone.
class TryAgainDialog : public Component
{
public:
    void SetUp(const std::string& gameMode, const std::vector<GameModeBase::LevelGoalWithStatus>& goals);
    std::vector<Ref<Common::BoosterToggle>> CreateBoosterToggles(int numBoosters, const Common::ItemInfos& infos);
    void Show(const Action<>& tryAgainCallback, const Action<>& cancelCallback);
    void Show();
    void Hide() { GetObject().SetActive(false); }

    virtual void OnTryAgain() { _tryAgainCallback(); }
    virtual void OnCancel() { _cancelCallback(); }

private:
    Ref<Button> _tryAgainButton;
    Ref<Button> _cancelButton;
    Ref<Text> _levelText;
    std::string _levelPrefix;
    Asset<Template> _goalPrefab;
    Ref<Object> _goalsParent;
    Ref<Text> _verdictText;
    std::string _closeVerdict; // in place of the usual one, when next to nothing was missing
    Asset<Template> _boosterTogglePrefab;
    Ref<Object> _boosterToggleParent;
    Ref<CanvasGroup> _mainPanelCanvasGroup; // fades behind the shop for boosters
    Ref<Common::BoosterShopPopup> _boosterShopPopup;
    Asset<Template> _endGameBottomPanelPrefab;
    Ref<EndGameBottomPanel> _bottomPanel;
    Ref<Rectangle> _mainDialogRect;
    float _yOffsetWithAlternateWinStreakUI = 0;
    Action<> _tryAgainCallback;
    Action<> _cancelCallback;
    int _currLevel = 0;

    void ShowWinStreak();

    FIELDS(_tryAgainButton, _cancelButton, _levelText, _levelPrefix, _goalPrefab, _goalsParent, _verdictText,
           _closeVerdict, _boosterTogglePrefab, _boosterToggleParent, _mainPanelCanvasGroup, _boosterShopPopup,
           _endGameBottomPanelPrefab, _mainDialogRect, _yOffsetWithAlternateWinStreakUI)
    WATCH(_currLevel)
};
}
