/*
 * Carries a tutorial through its stages in a loop. SetUpStage makes the stage and arms its
 * trigger, ShowStage opens it to the player, NextStage closes it, DelayAdvance waits, and
 * AdvanceStage raises the index and sets up the next stage or ends the tutorial. Manual and
 * immediate triggers skip NextStage and start DelayAdvance at setup. Listeners and failures can
 * end the tutorial in the middle of a step, so the steps compare _runs before and after and stop
 * when it has changed.
 */
#include "TutorialManager.h"

#include "TutorialComponentFactory.h"
#include "TutorialGraphic.h"
#include "TutorialRunner.h"
#include "TutorialStage.h"

#include "engine/core/Log.h"
#include "engine/interface/Button.h"
#include "engine/interface/Toggle.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"

#include <ranges>

// From one stage of a tutorial to the next.
namespace Common::TutorialKit
{
bool TutorialManager::SetUpStage()
{
    const int run = _runs;
    const TutorialStageData& data = *GetCurrStageData();
    TutorialStage* stage = _factory->CreateStage(_stageIndex, data);
    if (run != _runs)
        return false;
    // Stored only after the check, so that a stage made for a run that has ended does not become
    // the current one.
    _currStage = stage;
    // Must come before SetUpNextTrigger, which gives a manual stage its own condition; one left
    // from the last stage would hold this one up.
    _advanceCondition = nullptr;
    if (!SetUpNextTrigger())
        return false;
    // Failure listeners present now last for this stage only: NextStage clears them when it ends.
    // With none present now, that clearing is left out.
    _stageHasOnTutorialFailedEvent = !_onTutorialFailedEvent.empty();
    _tutorialRunner->ToggleRaycasters(!data.ReturnNormalInputControl);
    _clickStartedInHighlight = false;
    // Otherwise ShowStage has to be called once the animations are done; the skip timer and the
    // reading time start only there.
    if (!data.WaitForGraphicAnimations)
        ShowStage(false);
    return run == _runs;
}

void TutorialManager::ShowStage(bool showPostGraphicAnimations)
{
    if (!_currStage)
        return;
    const int run = _runs;
    FollowGameCamera(); // a board fits it to its size while it makes its entrance
    _currStage->Show(showPostGraphicAnimations);
    if (run == _runs)
        Call(_stageStartEventDict, _stageIndex);
    if (run != _runs)
        return;
    StartSkipRoutine();
    _readBy = Clock::GetTime() + Config.TimeToRead;
    // Comes last, so that after a NextStage no further one is taken until the new stage is shown
    // and its start listeners have been called.
    _triggeringNextStage = false;
}

// --- What ends a stage -----------------------------------------------------------------------------------------------

bool TutorialManager::SetUpNextTrigger()
{
    _nextTrigger = &GetCurrStageData()->TriggerNextStageAction;
    // Forgets a DoManualAdvance from an earlier stage, which would let this one pass at once.
    if (_nextTrigger->UseManualAdvance)
        _manualAdvance = false;
    switch (_nextTrigger->TriggerType)
    {
    case TriggerType::BUTTON:
        if (!BindTriggerButtons())
            return false;
        break;
    case TriggerType::GAME_ACTION: _gameActionNumber = _nextTrigger->GameActionNumber; break;
    case TriggerType::MANUAL:
        _manualAdvance = false;
        _advanceCondition = [this] { return ManualAdvanceCondition(); };
        StartRoutine(DelayAdvance());
        break;
    // No condition is set, so DelayAdvance waits only for WaitDuration.
    case TriggerType::IMMEDIATE:
        _manualAdvance = true;
        StartRoutine(DelayAdvance());
        break;
    default: break;
    }
    _tutorialState = TutorialState::WAIT_FOR_INPUT;
    return true;
}

bool TutorialManager::BindTriggerButtons()
{
    std::string names;
    try
    {
        names = TutorialDynamicConfig::Format(_nextTrigger->TargetTriggerName,
                                              _dynamicConfig.GetCurrentReplaceableTargetTriggerText(_stageIndex));
    }
    catch (const std::exception& error)
    {
        ExitFromFailure(std::string("Could not set next trigger because string formatting failed with dynamic config "
                                    "values. Error message: ") +
                        error.what());
        return false;
    }
    // Each button in the list ends the stage by itself. The comma adds buttons while "|" offers
    // alternatives: "A|B,C" binds A, or B if A is not there, and also C.
    for (const auto name : std::views::split(names, SAVE_STRING_DELIMITER))
        if (!BindTriggerButton({name.begin(), name.end()}))
            return false;
    return true;
}

bool TutorialManager::BindTriggerButton(const std::string& name)
{
    const Object* target = FindTarget(name);
    Control* control = target ? target->Get<Control>() : nullptr;
    if (!control)
    {
        ExitFromFailure(fmt::format("Cannot find {} name {} and TriggerNext condition has been set to Button.",
                                    target ? "Button on target object with" : "target object with", name));
        return false;
    }
    if (auto* button = dynamic_cast<Button*>(control))
        button->OnClick.Add(this, &TutorialManager::NextStage);
    else if (auto* toggle = dynamic_cast<Toggle*>(control))
        toggle->Changed.Add(this, &TutorialManager::NextStage);
    else
        return true;
    // Kept for ReleaseTriggerButtons, and for FindTriggerButton, which recognises the button under
    // the finger by it.
    _nextTriggerButtons.emplace_back(control);
    return true;
}

// Without this a button used in one stage would go on calling NextStage in later ones.
void TutorialManager::ReleaseTriggerButtons()
{
    for (const Ref<Control>& control : std::exchange(_nextTriggerButtons, {}))
        if (auto* button = dynamic_cast<Button*>(control.Get()))
            button->OnClick.Remove(this, &TutorialManager::NextStage);
        else if (auto* toggle = dynamic_cast<Toggle*>(control.Get()))
            toggle->Changed.Remove(this, &TutorialManager::NextStage);
}

void TutorialManager::TriggerNextStage(int gameActionNumber, std::function<bool()> advanceCondition)
{
    // NextStage sets the number back to -1, so the same action reported twice counts once.
    if (!IsTutorialRunning || _gameActionNumber < 0 || gameActionNumber != _gameActionNumber)
        return;
    // DelayAdvance polls this condition; an empty one holds nothing up. A trigger with
    // UseManualAdvance replaces it in NextStage.
    _advanceCondition = std::move(advanceCondition);
    NextStage();
}

void TutorialManager::DoManualAdvance()
{
    if (IsTutorialRunning)
        _manualAdvance = true;
}

bool TutorialManager::CompareTriggerType(TriggerType type) const
{
    return _nextTrigger && _nextTrigger->TriggerType == type;
}

bool TutorialManager::IsWaitingForPlayer() const
{
    return _currStage && !_triggeringNextStage && !CompareTriggerType(TriggerType::MANUAL) &&
           !CompareTriggerType(TriggerType::IMMEDIATE);
}

int TutorialManager::GetGameActionTriggerValue() const
{
    return IsTutorialRunning && CompareTriggerType(TriggerType::GAME_ACTION) ? _nextTrigger->GameActionNumber : -1;
}

std::string TutorialManager::GetButtonActionTriggerName() const
{
    // The name as it stands in the data, before BindTriggerButtons fills in the dynamic values.
    return IsTutorialRunning && CompareTriggerType(TriggerType::BUTTON) ? _nextTrigger->TargetTriggerName : "";
}

// --- On to the next one ----------------------------------------------------------------------------------------------

void TutorialManager::NextStage()
{
    if (!HasCanvases() || !HasStages() || !_currStage || _triggeringNextStage)
        return;
    // Raised before the listeners are called, so that one of them calling NextStage again gets
    // nowhere.
    _triggeringNextStage = true;
    const int run = _runs;
    Call(_stageEndEventDict, _stageIndex);
    if (run != _runs)
        return;
    // With CleanAfterAdvance the stage stays in view through the condition and the wait, and
    // AdvanceStage removes it.
    if (!_nextTrigger->CleanAfterAdvance)
        LeaveStage();
    ReleaseTriggerButtons();
    if (std::exchange(_stageHasOnTutorialFailedEvent, false))
        _onTutorialFailedEvent.clear();
    _gameActionNumber = -1;
    if (_nextTrigger->UseManualAdvance)
        _advanceCondition = [this] { return ManualAdvanceCondition(); };
    if (GetCurrStageData()->FlagTutorialCompletedOnExit)
    {
        // Recorded before the listeners hear of it, so they already find it in the list. The
        // remaining stages still follow.
        RememberAsLearned(*_currTutorial);
        Call(_onFlagCompleteEvent);
    }
    if (run != _runs)
        return;
    HandleSkipForNextStage();
    StartRoutine(DelayAdvance());
}

void TutorialManager::LeaveStage()
{
    for (const Ref<TutorialGraphic>& graphic : _tutorialGraphics)
        graphic->OnCurrStageEnd();
    CleanUpStage();
}

Routine TutorialManager::DelayAdvance()
{
    // The condition is asked once a frame, and WaitDuration counts from when it holds: met at 3.0
    // with a wait of 0.5, the stage advances at about 3.5.
    while (_advanceCondition && !_advanceCondition())
        co_await NextFrame{};
    co_await Seconds{_nextTrigger->WaitDuration};
    AdvanceStage();
}

void TutorialManager::AdvanceStage()
{
    // Has to be read before _nextTrigger is cleared below.
    if (_nextTrigger->CleanAfterAdvance)
        LeaveStage();
    _nextTrigger = nullptr;
    SendStageEvent(false);
    ++_stageIndex;
    if (!GetCurrStageData())
    {
        // A manual or immediate stage has not been through NextStage, so without CleanAfterAdvance
        // it is still standing here.
        CleanUpStage();
        _tutorialState = TutorialState::COMPLETED;
        return End();
    }
    _tutorialState = TutorialState::ADVANCING;
    SendNotice(*_currTutorial, GetCurrStageData(), _tutorialState);
    for (const Ref<TutorialGraphic>& graphic : _tutorialGraphics)
        graphic->OnNextStageStart();
    // No start is reported when the tutorial ended during the setup.
    if (SetUpStage())
        SendStageEvent(true);
}
}
