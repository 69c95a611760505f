#pragma once

#include "BaseCollectionEventDialog.h"
#include "StepsOnBar.h"

#include "engine/interface/TextName.h"

namespace Common
{
// A short event that collects something: all its steps on one bar. The player takes the rewards here.
class LevelCollectionEventDialog : public BaseCollectionEventDialog, public StepsOnBar
{
public:
    void OnClickAcceptRewards();
    void ToggleButtonStates(bool interactable) override;

protected:
    void SetUpContent(CollectionEventOrganizer& organizer) override;
    void ShowProgress(const CollectionEventOrganizer&) override {} // of all steps together, on the bar
    void ShowAmount(float share, const std::string& text) override;
    void OnStepSeenFull(int stepIndex) override;
    void OnAmountSeen(int amount) override;

private:
    Ref<Button> _playButton;
    Ref<Button> _acceptRewardsButton;
    Ref<Text> _eventDescription;
    TextName<"events"> _eventDescriptionString;
    TextName<"events"> _canClaimRewardString;

    FIELDS_OF(BaseCollectionEventDialog, _collectionStepIcons, _progressFillSpeed, _playButton, _acceptRewardsButton,
              _eventStepDescriptionPanels, _animateOnStepCompletion, _eventDescription, _eventDescriptionString,
              _canClaimRewardString)
    OPERATIONS_OF(BaseEventDialog, OnClickAcceptRewards, OnClickViewDescription)
};
}
