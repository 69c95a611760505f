/*
 * Lays out one LevelGoalUI for each goal, grouped in rows under _uiParent, and finds them again by
 * goal type. Building a board calls Init and clearing it calls Clear. Init adds rows without
 * removing old ones, so Clear has to come between two boards.
 */
#include "LevelGoalsUI.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "game/common/ui/Parts.h"
#include "game/match3/board/LevelConfigFile.h"

REGISTER_COMPONENT(Match3::LevelGoalsUI)

namespace Match3
{
void LevelGoalsUI::OnCreated()
{
    Instance = this;
}

void LevelGoalsUI::Init(const std::vector<LevelGoal>& goals, bool animateOn)
{
    _goalDisplays.clear();
    Object* row = nullptr;
    for (std::size_t index = 0; index < goals.size(); ++index)
    {
        // With 2 columns, five goals begin rows at indexes 0, 2 and 4. Zero begins one at index 0
        // alone, and the negative case avoids the modulo and begins one for each goal.
        const bool beginsRow =
            _maxColumns > 0 ? index % static_cast<std::size_t>(_maxColumns) == 0 : _maxColumns < 0 || index == 0;
        if (beginsRow)
            row = &CreateGroup();
        auto* display = Object::Create(*_prefab, row).Get<LevelGoalUI>();
        _goalDisplays.emplace_back(display);
        display->Show(goals[index], animateOn);
        // Repeated after each display, because the row has just grown.
        Common::ShrinkToFit(*row);
    }
}

Object& LevelGoalsUI::CreateGroup()
{
    Object& group = Object::Create(*_groupPrefab, _uiParent);
    group.Name = "GoalsGroup" + std::to_string(++groupCounter);
    return group;
}

void LevelGoalsUI::OnBoardBuilt(const LevelConfigFile& config)
{
    Init(config.Goals, false);
}

LevelGoalUI* LevelGoalsUI::GetGoalUI(GoalType goalType) const
{
    // Colour is not compared, so of two goals of the same type the first one answers.
    for (const Ref<LevelGoalUI>& display : _goalDisplays)
        if (display && display->GetGoalType() == goalType)
            return display;
    return nullptr;
}

void LevelGoalsUI::StandOut(bool standsOut)
{
    constexpr int aboveDialogs = 101;
    Canvas& bar = *GetInParents<Canvas>();
    bar.Order = standsOut ? aboveDialogs : 0;
}

void LevelGoalsUI::Clear()
{
    // Row names start again at GoalsGroup1 for the next board.
    groupCounter = 0;
    _goalDisplays.clear();
    for (Object* group : _uiParent->GetChildren())
        group->Destroy();
}

void LevelGoalsUI::SetText(const std::string& text)
{
    _text->SetContent(text);
    // Half the text's width, so a text 80 wide moves the goals 40 to the right.
    const float half = _text->GetObject().GetRectangle()->GetSize().X / 2;
    _uiParent->GetRectangle()->SetAnchoredPosition({half, 0}); // beside it
}

void LevelGoalsUI::Flourish(GoalType goalType)
{
    if (LevelGoalUI* display = GetGoalUI(goalType))
        display->Flourish();
}
}
