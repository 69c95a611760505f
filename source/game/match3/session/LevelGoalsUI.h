#pragma once

#include "LevelGoalUI.h"

#include "engine/world/Template.h"
#include "game/match3/board/BoardListener.h"

namespace Match3
{
// The level's goals above the board, in rows.
class LevelGoalsUI : public Component, public BoardListener
{
public:
    static inline Ref<LevelGoalsUI> Instance;

    void Init(const std::vector<LevelGoal>& goals, bool animateOn);
    LevelGoalUI* GetGoalUI(GoalType goalType) const;
    void Clear();
    void OnBoardBuilt(const LevelConfigFile& config) override;
    void OnBoardCleared() override { Clear(); }
    void SetText(const std::string& text);
    void Flourish(GoalType goalType);
    // In front of the darkness behind a dialog: what is still missing, or was won, stays in sight.
    void StandOut(bool standsOut);

    void OnCreated() override;

private:
    int _maxColumns = 2; // 0: all in one row, -1: each in its own
    Ref<Object> _uiParent;
    Asset<Template> _prefab;
    Asset<Template> _groupPrefab;
    Ref<Text> _text;
    std::vector<Ref<LevelGoalUI>> _goalDisplays;
    int groupCounter = 0;

    Object& CreateGroup();

    FIELDS(_maxColumns, _uiParent, _prefab, _groupPrefab, _text)
    WATCH(_goalDisplays)
};
}
