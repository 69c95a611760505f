#pragma once

#include "BaseCollectionEventDialog.h"

namespace Common
{
class LevelCollectionEventStepDescriptionsPanel;
class LevelCollectionEventStepIcon;

// All steps of a short event on one bar. It fills while the player watches, from where it was last seen, and the player
// takes the rewards here.
class LevelCollectionEventDialog : public BaseCollectionEventDialog
{
public:
    static inline const std::string START_STEP_ANIM_KEY = "START_STEP";
    static inline const std::string NEXT_STEP_ANIM_KEY = "NEXT_STEP";

    void OnClickAcceptRewards();
    void OnClickViewDescription(int stepIndex);
    void ToggleButtonStates(bool interactable);

protected:
    void SetUpContent(CollectionEventOrganizer& organizer) override;
    void ShowProgress(const CollectionEventOrganizer&) override {} // of all steps together; see FillBar

private:
    std::vector<Ref<LevelCollectionEventStepIcon>> _collectionStepIcons;
    float _progressFillSpeed = 0.25f; // collected things a frame
    Ref<Button> _playButton;
    Ref<Button> _acceptRewardsButton;
    std::vector<Ref<LevelCollectionEventStepDescriptionsPanel>> _eventStepDescriptionPanels;
    bool _animateOnStepCompletion = false;
    Ref<Text> _eventDescription;
    std::string _eventDescriptionString; // both in the texts "events"
    std::string _canClaimRewardString;

    int CountShownSteps(const CollectionEventOrganizer& organizer) const;
    bool SetUpSteps(CollectionEventOrganizer& organizer); // true when a reward waits
    static void PlaceStep(LevelCollectionEventStepIcon& icon, int goal, int total);
    Routine FillBar();
    void ShowAmount(float amount, int target, int total);
    void CompleteStep(CollectionEventOrganizer& organizer, int stepIndex);

    FIELDS_OF(BaseCollectionEventDialog, _collectionStepIcons, _progressFillSpeed, _playButton, _acceptRewardsButton,
              _eventStepDescriptionPanels, _animateOnStepCompletion, _eventDescription, _eventDescriptionString,
              _canClaimRewardString)
    OPERATIONS_OF(BaseEventDialog, OnClickAcceptRewards, OnClickViewDescription)
};
}
