/*
 * Declares the display of a single goal, which LevelGoalsUI creates from a template and then fills
 * through Show. The goal is kept by value, so the list it came from need not outlive the call.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/match3/goals/LevelGoal.h"

namespace Match3
{
// One goal in the bar: its icon with what is still missing, or a check mark.
class LevelGoalUI : public Component
{
public:
    // The names serve as animator parameters through NameOf, and SQUEEZE's number identifies the
    // state to listen for, so renaming or reordering them must be matched in the animator.
    enum class AnimationState
    {
        NONE,
        ANIMATE_ON,
        SQUEEZE
    };

    void Show(const LevelGoal& goal, bool animateOn);
    Match3::GoalType GetGoalType() const { return _goal.GetGoalType(); }
    Vector2 GetImagePos() const; // where collected things fly to
    Vector2 GetScale() const;
    int GetCountRemaining() const;
    void Flourish();
    void OnSqueezeComplete();

    void OnStarted() override;
    void OnDestroyed() override;
    void Update() override;

private:
    Ref<Text> _text;
    Ref<Image> _goalImage;
    Ref<Image> _checkmark;
    Ref<Animator> _animator;
    Ref<Object> _particleParent;
    Asset<Template> _uiParticlePrefab;
    LevelGoal _goal;
    // At -1 the next ShowCount draws, since a remaining count is never negative.
    int _shown = -1;

    void ShowCount();

    FIELDS(_text, _goalImage, _checkmark, _animator, _particleParent, _uiParticlePrefab)
};
NAMES(LevelGoalUI::AnimationState, NONE, ANIMATE_ON, SQUEEZE)
}
