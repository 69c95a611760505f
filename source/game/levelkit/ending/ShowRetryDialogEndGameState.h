/*
 * The retry step of a lost level, which fills the hooks of LevelRetryState with goals, mode calls
 * and analytics.
 */
#pragma once

#include "game/levelframe/ending/LevelRetryState.h"
#include "game/levelkit/goals/LevelGoals.h"

class ShowRetryDialogEndGameState : public Common::LevelRetryState
{
public:
    /* To be set before the result is shown; an empty list shows no goals. */
    std::vector<GoalDescription> GoalDescriptions;

    void OnEnter() override;
    void OnEndGame() override;

private:
    void ShowResult(const Action<>& tryAgain, const Action<>& cancel) override;
    void Reload() override;
    void ReportLife(Common::ProgressionHandler& player) override;
    void ReportNoLives(Common::ProgressionHandler& player) override;

    FIELDS_OF(LevelRetryState)
};
