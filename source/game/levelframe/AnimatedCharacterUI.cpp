/*
 * Moves a character's animator between named states. Initialize picks the start, taken from the
 * level's tutorial script if there is one, and Update then follows the stages of the running
 * tutorial. Both change the state through SetNextState.
 */
#include "AnimatedCharacterUI.h"

#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::AnimatedCharacterUI)

namespace Match3
{
void AnimatedCharacterUI::Initialize(int currLevel, bool ignoreTutorials, bool isReset)
{
    if (isReset)
        SetNextState(AnimationState::NONE); // so that the start is seen again
    ForgetInstructions();
    // With -1 here, even stage 0 counts as new.
    _currTutorialStageIndex = -1;
    if (!ignoreTutorials && TutorialManager::Instance)
        FollowTutorialOf(currLevel);
    SetNextState(_activeInstructions ? _activeInstructions->StartState : _startState);
}

void AnimatedCharacterUI::FollowTutorialOf(int level)
{
    const auto script =
        std::ranges::find(_allTutorialInstructions, level, &AnimatedCharacterUITutorialInstructions::GameLevel);
    if (script == _allTutorialInstructions.end())
        return;
    _activeInstructions = *script;
    // Once the tutorial ends the script is dropped and Update does nothing more; the last pose
    // stays.
    Action<> ended;
    ended.Add(this, &AnimatedCharacterUI::ForgetInstructions);
    TutorialManager::Instance->TutorialEndAddListener(ended);
}

void AnimatedCharacterUI::SetNextState(AnimationState nextState)
{
    // The state is stored even without an animator. Setting the same state again fires no trigger.
    if (std::exchange(_animationState, nextState) != nextState && _animator)
        _animator->SetTrigger(NameOf(nextState));
}

void AnimatedCharacterUI::Update()
{
    const TutorialManager* tutorial = TutorialManager::Instance;
    if (!_activeInstructions || !tutorial || !tutorial->IsTutorialRunning)
        return;
    const int stage = tutorial->GetCurrStageIndex();
    if (std::exchange(_currTutorialStageIndex, stage) == stage)
        return;
    const auto& script = _activeInstructions->Instructions;
    // With entries for stages 0 and 2, stage 1 keeps the pose of stage 0.
    const auto pose = std::ranges::find(script, stage, &AnimatedCharacterInstructionPair::StageIndex);
    if (pose != script.end())
        SetNextState(pose->NextState);
}
}
