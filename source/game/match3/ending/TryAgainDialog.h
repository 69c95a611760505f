#pragma once

#include "game/levelframe/ending/RetryDialog.h"
#include "game/match3/session/GameModeBase.h"

namespace Match3
{
class EndGameBottomPanel;

// A lost level: what was reached and what not, and the streak that is gone.
class TryAgainDialog : public Common::RetryDialog
{
public:
    using RetryDialog::Show;
    void ShowGoals(const std::vector<GameModeBase::LevelGoalWithStatus>& goals);
    void Show() override;

private:
    Asset<Template> _goalPrefab;
    Ref<Text> _verdictText;
    std::string _closeVerdict; // in place of the usual one, when next to nothing was missing
    Asset<Template> _endGameBottomPanelPrefab;
    Ref<EndGameBottomPanel> _bottomPanel;
    Ref<Rectangle> _mainDialogRect;
    float _yOffsetWithAlternateWinStreakUI = 0;

    void ShowWinStreak();

    FIELDS_OF(RetryDialog, _goalPrefab, _verdictText, _closeVerdict, _endGameBottomPanelPrefab, _mainDialogRect,
              _yOffsetWithAlternateWinStreakUI)
};
}
