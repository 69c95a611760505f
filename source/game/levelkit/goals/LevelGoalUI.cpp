/*
 * Shows one goal and keeps it current by asking for its count every frame, touching the view only
 * when that count has changed. A score counts up towards its threshold; other goals count down to
 * a check mark, except coins, which are simply counted.
 */
#include "LevelGoalUI.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Rectangle.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(LevelGoalUI)

void LevelGoalUI::Show(const LevelGoal& goal, const GoalImages& goalImages)
{
    _goal = goal;
    // Forgets the last count, so that the first view is written in any case, and without a
    // flourish.
    _shown.reset();
    _image->Sprite = goalImages.GetSprite(goal.Goal);
    Common::Show(_normalGoalParent, !goal.IsScore());
    Common::Show(_scoreGoalParent, goal.IsScore());
    Common::Show(_checkmark, false);
    UpdateView();
}

void LevelGoalUI::Update()
{
    UpdateView();
}

void LevelGoalUI::UpdateView()
{
    const int count = _goal.IsScore() ? _goal.GetCompletedCount() : _goal.GetRemainingCount();
    // Stores the new count and keeps the old one for comparison; it is empty when nothing was
    // shown yet.
    const std::optional<int> before = std::exchange(_shown, count);
    if (count == before)
        return;
    if (before && !_goal.IsCoins())
        Flourish();
    if (_goal.IsScore())
        ShowScore(count);
    else
        ShowCount(count);
}

void LevelGoalUI::ShowScore(int score)
{
    Common::Write(_scoreText, score);
    Common::Write(_goalText, _goal.Threshold);
    // A score of 150 with a threshold of 200 fills 0.75 of the slider, and a higher score than the
    // threshold leaves it full. A threshold of 0 also counts as full, which avoids dividing by it.
    if (_slider)
        _slider->Set(_goal.Threshold > 0 ? std::clamp(static_cast<float>(score) / _goal.Threshold, 0.0f, 1.0f) : 1);
}

// What is done stays ticked off. Coins are counted, not missing: none yet is no success.
void LevelGoalUI::ShowCount(int count)
{
    Common::Write(_numberText, count);
    if (count > 0 || _goal.IsCoins())
        return;
    Common::Show(_checkmark, true);
    Common::Show(_numberText, false);
}

void LevelGoalUI::Flourish()
{
    if (auto* animator = Get<Animator>())
        animator->SetTrigger("SQUEEZE");
}

Vector2 LevelGoalUI::GetImagePos() const
{
    return _image->GetObject().GetPosition();
}

Vector2 LevelGoalUI::GetScale() const
{
    return GetObject().GetRectangle()->GetSize();
}
