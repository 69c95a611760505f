/*
 * Judges each touch while a tutorial runs: whether the game may have it, whether it ends the
 * stage, or whether it asks for the way out. Update counts taps, then lets MouseOverHighlight work
 * if the manager was loaded to do so, then looks for a screen click; a mode may ask
 * MouseOverHighlight itself instead. What ends a stage goes to NextStage, directly or through the
 * trigger button bound to it. The skip button appears after a wait or enough taps, and its object
 * sits in _absoluteClickTargets so that a press on it counts neither as a screen click nor as a
 * touch on a highlight.
 */
#include "TutorialManager.h"

#include "TutorialComponentFactory.h"
#include "TutorialHelperButton.h"
#include "TutorialHighlight.h"
#include "TutorialRunner.h"
#include "TutorialStage.h"

#include "engine/core/Log.h"
#include "engine/interface/Button.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Toggle.h"
#include "engine/world/Clock.h"
#include "game/common/utilities/Utilities.h"

#include <algorithm>

// Whom a touch is meant for while a tutorial runs, and the way out for those who know it all.
namespace Common::TutorialKit
{
namespace
{
constexpr float SkipButtonRise = 200;
}

void TutorialManager::Update()
{
    if (!_setup || !_nextTrigger || !IsTutorialRunning)
        return;
    HandleTapsForSkipButton();
    if (_useManagerForMouseOverChecks)
        MouseOverHighlight();
    // ShowStage sets _readBy: a stage shown at time 10 with a TimeToRead of 2 ignores screen
    // clicks until 12.
    if (!CompareTriggerType(TriggerType::SCREEN_CLICK) || !Utilities::MouseDown() || Clock::GetTime() < _readBy)
        return;
    const std::vector<Object*> touched = GetMouseoverResults();
    // A press that hits nothing at all also counts, since none_of is true for an empty list.
    if (std::ranges::none_of(touched, [&](Object* object) { return _absoluteClickTargets.contains(object); }))
        NextStage();
}

// The order of the checks matters: without a tutorial every touch is the game's, while a stage is
// ending none is, and only then are the stage and its trigger looked at.
bool TutorialManager::MouseOverHighlight()
{
    if (!IsTutorialRunning)
        return true;
    if (_triggeringNextStage)
        return false;
    if (!_currStage)
    {
        Log::Error("{}No stage exists", LOG_CODE);
        return true;
    }
    // A stage that waits for a game action and darkens nothing leaves the whole scene open, so no
    // highlight is needed.
    if (CompareTriggerType(TriggerType::GAME_ACTION) && !_currStage->IsUsingDarkenedBackground())
        return true;
    if (!IsOverHighlight(GetMouseoverResults()))
        return false;
    if (CompareTriggerType(TriggerType::BUTTON))
    {
        PassToTriggerButton();
        return false; // as with every touch on a control, the board is not meant
    }
    // The answer stays true even when this ends the stage, so the same touch still reaches the
    // game.
    if (CompareTriggerType(TriggerType::HIGHLIGHT_CLICK))
        EndByClick();
    return true;
}

std::vector<Object*> TutorialManager::GetMouseoverResults()
{
    return Picking::At(Input::GetPosition());
}

bool TutorialManager::IsOverHighlight(const std::vector<Object*>& touched) const
{
    return std::ranges::any_of(touched,
                               [&](Object* object)
                               {
                                   if (_absoluteClickTargets.contains(object))
                                       return false;
                                   const auto* highlight = object->GetInParents<TutorialHighlight>();
                                   return highlight && !highlight->BlockInput;
                               });
}

Control* TutorialManager::FindTriggerButton(const std::vector<Object*>& touched) const
{
    // The touch may land on a label inside the button, so the control is sought among the parents;
    // the topmost match wins.
    for (Object* object : touched)
        if (Control* control = object->GetInParents<Control>();
            control && std::ranges::count(_nextTriggerButtons, Ref<Control>(control)))
            return control;
    return nullptr;
}

// Makes the same judgement as MouseOverHighlight for a button stage, but for a given point and
// without clicking anything.
bool TutorialManager::PassesTapTo(const Object& object, Vector2 screenPoint) const
{
    if (!IsTutorialRunning || _triggeringNextStage || !CompareTriggerType(TriggerType::BUTTON))
        return false;
    const std::vector<Object*> touched = Picking::At(screenPoint);
    const Control* button = FindTriggerButton(touched);
    return button && button == object.GetInParents<Control>() && IsOverHighlight(touched);
}

// The button lies below the darkness, where no finger reaches it.
void TutorialManager::PassToTriggerButton()
{
    if (!Utilities::MouseUp())
        return;
    Control* control = FindTriggerButton(GetMouseoverResults());
    // Click leads to NextStage through the binding made in BindTriggerButton, as does switching on
    // a toggle. A toggle that is already on has no change to report, so the stage is ended
    // directly. Without a control both casts give null and nothing happens.
    if (auto* button = dynamic_cast<Button*>(control))
        button->Click();
    else if (auto* toggle = dynamic_cast<Toggle*>(control); toggle && toggle->IsOn) // for an infinite booster
        NextStage();
    else if (toggle)
        toggle->Set(true);
}

void TutorialManager::EndByClick()
{
    const bool isConstrained = _nextTrigger->ConstrainClickToHighlightBounds;
    if (Utilities::MouseDown())
        _clickStartedInHighlight = true;
    // MouseOverHighlight comes here only with the finger over a highlight. A press outside that
    // slides in and is released there leaves the flag false, and so ends the stage only when the
    // click is not constrained.
    if (Utilities::MouseUp() && (std::exchange(_clickStartedInHighlight, false) || !isConstrained))
        NextStage();
}

// --- Skipping --------------------------------------------------------------------------------------------------------

bool TutorialManager::IsSkipButtonDisabled() const
{
    const TutorialStageData* stage = GetCurrStageData();
    return stage && stage->DisableSkipButton;
}

void TutorialManager::HandleTapsForSkipButton()
{
    // With 7 taps required, the seventh shows the button and stops the timer; an eighth fails the
    // comparison, so the button is not asked for twice in one stage.
    if (IsSkipButtonDisabled())
        _numTaps = 0;
    else if (Utilities::MouseDown() && _numTaps < _tapsToShowSkipButton && ++_numTaps == _tapsToShowSkipButton)
    {
        CreateSkipButton();
        StopRoutine(std::exchange(_showSkipButtonRoutine, {}));
    }
}

void TutorialManager::StartSkipRoutine()
{
    _showSkipButtonRoutine = {};
    if (!IsSkipButtonDisabled() && _skipButtonPrefab)
        _showSkipButtonRoutine = StartRoutine(ShowSkipButtonLater());
}

Routine TutorialManager::ShowSkipButtonLater()
{
    co_await Seconds{_waitForSkipDuration};
    CreateSkipButton();
}

void TutorialManager::CreateSkipButton()
{
    if (IsSkipButtonDisabled() || !_skipButtonPrefab)
        return;
    // Made once and then only hidden and shown from stage to stage, until ResetSkip lets go of it.
    if (!_skipButton)
    {
        Action<> skip;
        skip.Add(this, &TutorialManager::ExitFromFailureSkipButton);
        _skipButton = _factory->CreateSkipButton(*_skipButtonPrefab, skip);
        _absoluteClickTargets.insert(&_skipButton->GetObject());
    }
    // What isn't dark stays in use, as the level's settings: the button stands above them.
    const TutorialStageData* stage = GetCurrStageData();
    const float rise = stage && !stage->UseDarkenBackground ? SkipButtonRise : 0;
    // Set at each showing, because the stage before may have had the other kind of background.
    _tutorialRunner->SkipButtonParent()->GetRectangle()->SetAnchoredPosition({0, rise});
    _skipButton->Show();
}

void TutorialManager::HandleSkipForNextStage()
{
    if (_skipButton)
        _skipButton->Hide();
    StopRoutine(std::exchange(_showSkipButtonRoutine, {}));
    // Each stage asks for the full number of taps again; ShowStage starts the timer anew.
    _numTaps = 0;
}

// For the listeners it is a failure; for the log it is none.
void TutorialManager::ExitFromFailureSkipButton()
{
    Log::Info("{}failed for {}. Message: Used skip button on stage {}", LOG_CODE, _currTutorial->Name, _stageIndex);
    // AdvanceStage sets COMPLETED before the same call to End, so this state is what tells a skip
    // from a finished tutorial.
    _tutorialState = TutorialState::FAILED;
    End();
}

void TutorialManager::ResetSkip()
{
    _skipButton = nullptr;
    _showSkipButtonRoutine = {};
    _numTaps = 0;
    _absoluteClickTargets.clear();
}
}
