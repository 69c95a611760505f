#pragma once

#include "BaseEventDialog.h"
#include "StepsOnBar.h"

#include "engine/core/DateTime.h"
#include "engine/interface/TextName.h"

class Image;
class Slider;
class Text;

namespace Common
{
class WatchAdsEventOrganizer;

// Watches an advert for the event, waits until the next one may be watched, and takes the rewards.
class WatchAdsEventDialog : public BaseEventDialog, public StepsOnBar
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void UpdateWatchAdButtonState();

    void OnWatchAdsButtonPressed();
    void AdViewCallback(const std::string& adId, bool success);
    void OnAdViewSuccess();
    void OnClickAcceptRewards();
    void ToggleButtonStates(bool interactable) override;

    void Update() override;

    static std::string Format(TimeSpan time); // 1h 30m 5s, 12m 3s, 59s

protected:
    void ShowAmount(float share, const std::string& text) override;
    void OnAmountSeen(int amount) override;

private:
    Ref<Slider> _eventStepProgressSlider;
    Ref<Text> _eventStepProgressText;
    Ref<Image> _progressTrackerImage;
    Ref<Button> _watchAdButton;
    Ref<Button> _acceptRewardsButton;
    Ref<Text> _eventTitleText;
    TextName<"events"> _eventDescriptionString;
    TextName<"events"> _canClaimRewardString;
    TextName<"events"> _watchAdButtonString;
    TextName<"events"> _nextAdInButtonString; // before the time
    TextName<"events"> _noAdvertString;
    Ref<Text> _eventDescription;
    Ref<Text> _watchAdButtonText;
    Asset<Picture> _waitingButtonSprite; // until the next advert

    DateTime _adCooldownEndTime; // never, while there is nothing to wait for
    bool _isFilling = false;     // the bar; nothing may be tapped meanwhile
    Asset<Picture> _watchButtonSprite;

    WatchAdsEventOrganizer* GetAdverts() const;
    void SayThatNoneIsThere();

    FIELDS_OF(BaseEventDialog, _eventStepProgressSlider, _eventStepProgressText, _progressTrackerImage,
              _collectionStepIcons, _progressFillSpeed, _watchAdButton, _acceptRewardsButton,
              _eventStepDescriptionPanels, _animateOnStepCompletion, _eventTitleText, _eventDescriptionString,
              _eventDescription, _canClaimRewardString, _watchAdButtonText, _watchAdButtonString, _nextAdInButtonString,
              _noAdvertString, _waitingButtonSprite)
    OPERATIONS_OF(BaseEventDialog, OnWatchAdsButtonPressed, OnClickAcceptRewards, OnClickViewDescription)
};
}
