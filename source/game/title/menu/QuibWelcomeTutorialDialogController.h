#pragma once

#include "engine/world/Component.h"

class Animator;
class Button;
class Canvas;
class MainMenuUIAnimator;

namespace Common
{
class AnimatorStateHandler;
}

namespace Common::TutorialKit
{
class TutorialManager;
}

// The moth greets a new player, in place of the home page, while the menu's very first tutorial runs. Whatever it says is
// one object for each stage of that tutorial; a tap on the last one leads to the first level.
class QuibWelcomeTutorialDialogController : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        SLIDE_IN,
        DONE
    };

    void ClearHomepage(); // for a story that is told before
    void Begin();
    void AdvanceStage(int index); // past the last one it is over
    void End();

    void OnCreated() override;

private:
    Ref<Canvas> _dialogCanvas;
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    Ref<MainMenuUIAnimator> _homepageAnimator;
    Ref<Button> _firstStageButton;
    std::vector<Ref<Object>> _stageObjects;
    Ref<Common::TutorialKit::TutorialManager> _tutorialManager;

    void OnQuibSlideInDone();
    void OnHomepageSlideInExit();

    FIELDS(_dialogCanvas, _animator, _animatorStateHandler, _homepageAnimator, _firstStageButton, _stageObjects)
    OPERATIONS(AdvanceStage, End)
};
NAMES(QuibWelcomeTutorialDialogController::AnimationState, NONE, SLIDE_IN, DONE)
