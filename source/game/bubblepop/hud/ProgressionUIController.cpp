/*
 * Passes the game's state on to the displays of goal, score and stars. StartMode gives the goal
 * its picture and the meter its thresholds, which UpdateMode does not touch, so it belongs first.
 * UpdateMode then hands over the current score and count on each call.
 */
#include "ProgressionUIController.h"

#include "game/bubblepop/session/BubblePopGame.h"
#include "game/levelframe/ScoreMeterUI.h"
#include "game/levelframe/ScoreTextUI.h"

REGISTER_COMPONENT(BubblePop::ProgressionUIController)

namespace BubblePop
{
void ProgressionUIController::StartMode()
{
    _levelGoalsUI->StartMode(*_bubblePopGame, _goalTextures);
    if (_scoreMeterUI)
        _scoreMeterUI->Init(_bubblePopGame->GetStarThresholds());
}

void ProgressionUIController::UpdateMode()
{
    if (_scoreTextUI)
        _scoreTextUI->UpdateText(_bubblePopGame->GetScore());
    if (_scoreMeterUI)
        _scoreMeterUI->UpdateMeter(_bubblePopGame->GetScore());
    _levelGoalsUI->UpdateMode(*_bubblePopGame);
}

void ProgressionUIController::HideGoals()
{
    _levelGoalsUI->Hide();
    if (_scoreTextUI)
        _scoreTextUI->GetObject().SetActive(false);
    if (_scoreMeterUI)
        _scoreMeterUI->GetObject().SetActive(false);
}

std::vector<LevelGoalSpritePair> ProgressionUIController::GetLevelGoalSpritePairs() const
{
    // One pair in the list; its goal is null when the level has none.
    return {_levelGoalsUI->GetLevelGoalSpritePair()};
}
}
