/*
 * Builds the bar with one display for each goal, and builds it anew with the coins as a reward. It
 * also finds the display of a goal by name, and gathers pictures and results as descriptions that
 * need the displays no longer.
 */
#include "LevelGoalsUI.h"

#include "engine/interface/Canvas.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/Parts.h"
#include "game/levelkit/ending/EndGameManager.h"

REGISTER_COMPONENT(LevelGoalsUI)

void LevelGoalsUI::OnCreated()
{
    Instance = this;
}

void LevelGoalsUI::Init(const LevelGoals& goals, const GoalImages& goalImages)
{
    // The old displays go first, so that Init can be called again, as ShowReward does.
    for (const Ref<LevelGoalUI>& display : _goalUIs)
        if (display)
            display->GetObject().Destroy();
    _goalUIs.clear();
    for (const LevelGoal& goal : goals.Goals)
    {
        auto* display = Object::Create(*_goalUIPrefab, _parent).Get<LevelGoalUI>();
        display->Show(goal, goalImages);
        _goalUIs.emplace_back(display);
    }
    // Only a goal that stands alone may take all the room; with two or more the layout stays as it
    // is.
    if (goals.Goals.size() == 1 && UsesFullUI(goals.Goals.front(), goalImages))
    {
        _layoutGroup->SharesLength = true;
        _layoutGroup->StretchesAcross = true;
        _layoutGroup->Invalidate();
    }
}

void LevelGoalsUI::ShowReward(const GoalImages& goalImages)
{
    Common::Show(_rewardCaption, true);
    // A single goal for the coins. Its threshold keeps the default, which plays no part in
    // counting coins.
    Init({{{Common::StatDescriptions::NUM_COINS}}}, goalImages);
}

bool LevelGoalsUI::UsesFullUI(const LevelGoal& goal, const GoalImages& goalImages)
{
    return goalImages.UsesFullUI(goal.Goal);
}

void LevelGoalsUI::LateUpdate()
{
    constexpr int aboveDialogs = 101;
    // Set in every frame, so the bar falls back to 0 by itself once the ending no longer speaks of
    // goals.
    GetInParents<Canvas>()->Order = EndGameManager::SpeaksOfGoals() ? aboveDialogs : 0;
}

LevelGoalUI* LevelGoalsUI::GetGoalUI(const std::string& goalName) const
{
    // The name must match exactly, in upper and lower case too, unlike in the search for pictures.
    for (const Ref<LevelGoalUI>& display : _goalUIs)
        if (display && display->GetGoal() == goalName)
            return display;
    return nullptr;
}

std::vector<GoalDescription> LevelGoalsUI::GetGoals() const
{
    std::vector<GoalDescription> goals;
    for (const Ref<LevelGoalUI>& display : _goalUIs)
        if (display)
            goals.push_back({display->GetSprite(), display->IsComplete()});
    return goals;
}
