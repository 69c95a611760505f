#pragma once

#include "LevelGoalUI.h"

#include "engine/interface/LayoutGroup.h"
#include "engine/world/Template.h"

// The bar of goals above a level. After a win the coins take their place.
class LevelGoalsUI : public Component
{
public:
    static inline Ref<LevelGoalsUI> Instance;

    void Init(const LevelGoals& goals, const GoalImages& goalImages);
    void ShowReward(const GoalImages& goalImages); // the coins, once the level is won
    static bool UsesFullUI(const LevelGoal& goal, const GoalImages& goalImages);
    LevelGoalUI* GetGoalUI(const std::string& goalName) const; // none when it isn't shown
    std::vector<GoalDescription> GetGoals() const;

    void OnCreated() override;
    void LateUpdate() override; // the whole bar is in front of those dialogs that speak of it

private:
    Asset<Template> _goalUIPrefab;
    Ref<Object> _parent;
    Ref<LayoutGroup> _layoutGroup;
    Ref<Object> _rewardCaption;
    std::vector<Ref<LevelGoalUI>> _goalUIs;

    FIELDS(_goalUIPrefab, _parent, _layoutGroup, _rewardCaption)
    WATCH(_goalUIs)
};
