/*
 * Declares the component that ties one game to the displays of its goal and score.
 */
#pragma once

#include "LevelGoalsUI.h"

namespace Common
{
class ScoreMeterUI;
class ScoreTextUI;
}

namespace BubblePop
{
// All that the level shows above the board.
class ProgressionUIController : public Component
{
public:
    void StartMode();
    void UpdateMode();
    void HideGoals(); // coins take their place
    std::vector<LevelGoalSpritePair> GetLevelGoalSpritePairs() const;

private:
    // May be unset, as may the meter: both are tested before use, unlike the goal display and the
    // game.
    Ref<Common::ScoreTextUI> _scoreTextUI;
    Ref<Common::ScoreMeterUI> _scoreMeterUI;
    Ref<LevelGoalsUI> _levelGoalsUI;
    // Searched with the key from LevelGoalsUI::GetKey.
    std::vector<GoalTexturePair> _goalTextures;
    Ref<BubblePopGame> _bubblePopGame;

    FIELDS(_scoreTextUI, _scoreMeterUI, _levelGoalsUI, _goalTextures, _bubblePopGame)
};
}
