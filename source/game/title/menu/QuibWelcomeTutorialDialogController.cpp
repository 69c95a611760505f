/*
 * Runs a greeting in place of the home page. Begin slides the page out and starts the animation,
 * AdvanceStage shows one stage object at a time, and End brings the page back and then opens the
 * stage select dialog. Callbacks carry it forward: the DONE state of the animation unlocks the
 * first button, and the start of a tutorial stage unlocks the button of its object.
 */
#include "QuibWelcomeTutorialDialogController.h"

#include "MainMenuUIAnimator.h"
#include "StageSelectDialogController.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(QuibWelcomeTutorialDialogController)

void QuibWelcomeTutorialDialogController::OnCreated()
{
    _tutorialManager = TutorialManager::Instance;
    _dialogCanvas->SetEnabled(false);
    // Without a tutorial manager or any stage there is nothing to go through.
    if (!_tutorialManager || _stageObjects.empty())
        GetObject().Destroy();
}

void QuibWelcomeTutorialDialogController::ClearHomepage()
{
    // A Begin that follows finds the page marked as off screen, so its slide out does not move it
    // again.
    _homepageAnimator->SlideOutUI_Immediate();
}

void QuibWelcomeTutorialDialogController::Begin()
{
    _homepageAnimator->SlideOutUI({});
    _dialogCanvas->SetEnabled(true);
    // Added before the trigger, so that DONE cannot pass unheard.
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::DONE), this,
                                       &QuibWelcomeTutorialDialogController::OnQuibSlideInDone);
    _animator->SetTrigger(NameOf(AnimationState::SLIDE_IN));
}

void QuibWelcomeTutorialDialogController::OnQuibSlideInDone()
{
    _firstStageButton->IsInteractable = true;
}

void QuibWelcomeTutorialDialogController::AdvanceStage(int index)
{
    // Index 1 of three shows the second object alone; index 3 matches none, so all are hidden
    // before End runs.
    for (int stage = 0; stage < std::ssize(_stageObjects); ++stage)
        _stageObjects[static_cast<std::size_t>(stage)]->SetActive(stage == index);
    if (index >= std::ssize(_stageObjects))
        return End();
    // Its button waits until the tutorial has come as far.
    Button* button = _stageObjects[static_cast<std::size_t>(index)]->Get<Button>();
    if (!button)
        return;
    Action<> onStart;
    onStart.Add(button, [button] { button->IsInteractable = true; });
    _tutorialManager->TutorialStageStartAddListener(index, std::move(onStart));
}

void QuibWelcomeTutorialDialogController::End()
{
    _dialogCanvas->SetEnabled(false);
    // The slide takes several frames, in which this object may go; hence the Ref and its test.
    _homepageAnimator->SlideInUI(
        [self = Ref<QuibWelcomeTutorialDialogController>(this)]
        {
            if (self)
                self->OnHomepageSlideInExit();
        });
}

// Whose opening ends the tutorial.
void QuibWelcomeTutorialDialogController::OnHomepageSlideInExit()
{
    if (StageSelectDialogController::Instance)
        StageSelectDialogController::Instance->OpenDialog();
}
