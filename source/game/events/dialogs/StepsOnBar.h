#pragma once

#include "engine/world/Routine.h"
#include "game/events/ItemView.h"
#include "game/events/kinds/StepLadder.h"

#include <string>
#include <vector>

class Animator;

namespace Common
{
class BaseEventStepData;
class LevelCollectionEventStepDescriptionsPanel;
class LevelCollectionEventStepIcon;

// All steps of a short event on one bar, each with a gift where the bar will be full. It fills while the player watches,
// from where it was last seen.
class StepsOnBar
{
public:
    static inline const std::string START_STEP_ANIM_KEY = "START_STEP";
    static inline const std::string NEXT_STEP_ANIM_KEY = "NEXT_STEP";

    virtual ~StepsOnBar() = default;

    void OnClickViewDescription(int stepIndex); // what a gift holds
    virtual void ToggleButtonStates(bool interactable) = 0;

protected:
    std::vector<Ref<LevelCollectionEventStepIcon>> _collectionStepIcons;
    std::vector<Ref<LevelCollectionEventStepDescriptionsPanel>> _eventStepDescriptionPanels;
    float _progressFillSpeed = 0.25f; // counted things a frame
    bool _animateOnStepCompletion = false;

    // True when a reward waits.
    bool SetUpSteps(StepLadder ladder, ItemView<const BaseEventStepData> steps);
    Routine FillBar(int start, Ref<Animator> animator);
    const StepLadder& GetShownLadder() const { return _ladder; }

    virtual void ShowAmount(float share, const std::string& text) = 0;
    virtual void OnStepSeenFull(int /*stepIndex*/) {}
    virtual void OnAmountSeen(int amount) = 0;

private:
    StepLadder _ladder;

    int CountShownSteps() const;
    void PlaceStep(int stepIndex);
    void DrawAmount(float amount);
};
}
