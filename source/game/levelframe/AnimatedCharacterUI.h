/*
 * Declares a component that keeps one current animation state and a set of tutorial scripts keyed
 * by level. Game code calls Initialize for a level and then the short Do methods as play goes on,
 * while Update may change the state from the active script.
 */
#pragma once

#include "engine/animation/Animator.h"

namespace Match3
{
// The character beside the board: it worries, cheers and grieves with the player.
class AnimatedCharacterUI : public Component
{
public:
    // Each is a trigger of its animator.
    enum class AnimationState
    {
        // Also the reset value: after it, the state shown before counts as a change again.
        NONE,
        HIDE,
        SHOW,
        IDLE,
        WIN,
        LOSE,
        LOW_MOVES
    };

    void Initialize(int currLevel, bool ignoreTutorials, bool isReset);
    // The Do methods and the tutorial both come through here, so an override sees those changes
    // too.
    virtual void SetNextState(AnimationState nextState);
    void DoHide() { SetNextState(AnimationState::HIDE); }
    void DoShow() { SetNextState(AnimationState::SHOW); }
    void DoIdle() { SetNextState(AnimationState::IDLE); }
    void DoWin() { SetNextState(AnimationState::WIN); }
    void DoLose() { SetNextState(AnimationState::LOSE); }
    void DoLowMoves() { SetNextState(AnimationState::LOW_MOVES); }

    void Update() override;

protected:
    AnimationState _animationState = AnimationState::NONE;

private:
    struct AnimatedCharacterInstructionPair
    {
        int StageIndex = 0;
        AnimationState NextState = AnimationState::NONE;
        FIELDS(StageIndex, NextState)
    };
    // How it goes along with the tutorial of one level.
    struct AnimatedCharacterUITutorialInstructions
    {
        int GameLevel = 0;
        AnimationState StartState = AnimationState::NONE;
        std::vector<AnimatedCharacterInstructionPair> Instructions;
        FIELDS(GameLevel, StartState, Instructions)
    };

    Ref<Animator> _animator;
    // Used when tutorials are ignored or the level has no script.
    AnimationState _startState = AnimationState::IDLE;
    std::vector<AnimatedCharacterUITutorialInstructions> _allTutorialInstructions;
    // A copy of the matching script; empty means that Update has nothing to follow.
    std::optional<AnimatedCharacterUITutorialInstructions> _activeInstructions;
    int _currTutorialStageIndex = -1;

    void FollowTutorialOf(int level);
    void ForgetInstructions() { _activeInstructions.reset(); }

    FIELDS(_animator, _startState, _allTutorialInstructions)
    WATCH(_animationState)
};
// These names are sent as animator triggers, so renaming a state means renaming its trigger.
NAMES(AnimatedCharacterUI::AnimationState, NONE, HIDE, SHOW, IDLE, WIN, LOSE, LOW_MOVES)
}
