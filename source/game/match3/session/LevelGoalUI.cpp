/*
 * Shows one goal as an icon with a number or a check mark, and keeps it current by asking
 * GoalsManager each frame. Show stores the goal, and ShowCount does the drawing, both then and
 * from Update, touching the text only when the number differs from _shown. Flourish is separate
 * from the count: it starts a squeeze and particles, and the animator's exit listener ends the
 * squeeze.
 */
#include "LevelGoalUI.h"

#include "engine/interface/Rectangle.h"
#include "GameModeBase.h"

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/ui/particles/UIParticleFactory.h"
#include "game/match3/goals/GoalsManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::LevelGoalUI)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<LevelGoalUI>(LevelGoalUI::AnimationState::SQUEEZE));

namespace
{
// More of it may still come into play.
bool CanSpread(GoalType goalType)
{
    // Honey can still come from honeypots, and grass from bushes or potted plants, so a count of 0
    // does not finish those goals while a source remains. The sources are asked for without a
    // colour.
    GameModeBase& mode = *GameModeBase::Instance;
    const auto remains = [&](GoalType source) { return mode.HasGoalRemaining(source, PieceType::NONE); };
    return (goalType == GoalType::HONEY && remains(GoalType::HONEYPOT)) ||
           (goalType == GoalType::GRASS && (remains(GoalType::BUSH) || remains(GoalType::POTTEDPLANT)));
}
}

void LevelGoalUI::OnStarted()
{
    // Flourish leaves SQUEEZE set to true, so this listener is what clears it once the state has
    // been left.
    if (auto* states = Get<Common::AnimatorStateHandler>())
        states->AddListenerExit(static_cast<int>(AnimationState::SQUEEZE), this, &LevelGoalUI::OnSqueezeComplete);
}

void LevelGoalUI::OnDestroyed()
{
    // The factory may hold pooled particles under this parent, so it has to let go before the
    // parent disappears.
    if (Common::UIParticleFactory::Instance && _particleParent)
        Common::UIParticleFactory::Instance->RemoveParent(*_particleParent);
}

void LevelGoalUI::Show(const LevelGoal& goal, bool animateOn)
{
    _goal = goal;
    _goalImage->Sprite = GoalsManager::GetGoalSprite(goal.GetGoalType(), goal.GetColorPieceType());
    _checkmark->GetObject().SetActive(false);
    _animator->SetBool(NameOf(AnimationState::ANIMATE_ON), animateOn);
    ShowCount();
}

Vector2 LevelGoalUI::GetImagePos() const
{
    return _goalImage->GetObject().GetPosition();
}

Vector2 LevelGoalUI::GetScale() const
{
    return _goalImage->GetObject().GetRectangle()->GetSize();
}

int LevelGoalUI::GetCountRemaining() const
{
    const int current = GoalsManager::Instance->GetCurrentVal(_goal.GetGoalType(), _goal.GetColorPieceType());
    // Collecting beyond the target counts as done: a threshold of 20 with 23 collected gives 0,
    // not -3.
    return std::max(_goal.GetThreshold() - current, 0);
}

void LevelGoalUI::Update()
{
    ShowCount();
}

void LevelGoalUI::ShowCount()
{
    // Coins have no target to count down to, so their total is shown and they never earn a check
    // mark.
    const bool countsUp = _goal.GetGoalType() == GoalType::COIN;
    const int count = countsUp ? GoalsManager::Instance->GetCurrentVal(GoalType::COIN, _goal.GetColorPieceType())
                               : GetCountRemaining();
    if (count == _shown)
        return;
    const bool isDone = !countsUp && count == 0 && !CanSpread(_goal.GetGoalType());
    // With honey at 0 and a honeypot left, _shown becomes -1, so the next frame tests CanSpread
    // again. Storing 0 would make the early return hold back the check mark after the last
    // honeypot is gone.
    _shown = isDone || count != 0 ? count : -1; // what may spread is looked at again
    _text->GetObject().SetActive(!isDone);
    _checkmark->GetObject().SetActive(isDone);
    _text->SetContent(std::to_string(count));
}

void LevelGoalUI::Flourish()
{
    _animator->SetBool(NameOf(AnimationState::SQUEEZE), true);
    if (Common::UIParticleFactory::Instance && _particleParent)
        Common::UIParticleFactory::Instance->CreatePooledAndPlay(*_particleParent, _uiParticlePrefab, 1, true);
}

void LevelGoalUI::OnSqueezeComplete()
{
    _animator->SetBool(NameOf(AnimationState::SQUEEZE), false);
}
}
