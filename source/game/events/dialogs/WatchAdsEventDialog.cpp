/*
 * Lets the player fill an event's bar by watching adverts. Setting up the dialog shows either the
 * watch button or the accept button and starts the bar from the amount last seen. From then on a
 * check in each frame keeps the watch button in line with the filling bar, the cooldown and the
 * end of the event, through _isFilling and _adCooldownEndTime. A watched advert or accepted
 * rewards are passed to the organizer, and then the dialog closes.
 */
#include "WatchAdsEventDialog.h"

#include "LevelCollectionEventStepDescriptionsPanel.h"
#include "LevelCollectionEventStepIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ads/PravixAdsBase.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/EventDates.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/kinds/WatchAdsEventOrganizer.h"
#include "game/events/manager/EventManager.h"

#include <fmt/format.h>

REGISTER_COMPONENT(Common::WatchAdsEventDialog)

namespace Common
{
namespace
{
const std::string EventAdvert = AnalyticParams::INCREMENTAL_REWARD_AD_SOURCE;
}

WatchAdsEventOrganizer* WatchAdsEventDialog::GetAdverts() const
{
    // Gives null when there is no organizer or it belongs to another kind of event, which the
    // callers check for.
    return dynamic_cast<WatchAdsEventOrganizer*>(GetOrganizer());
}

void WatchAdsEventDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    const WatchAdsEventOrganizer* adverts = GetAdverts();
    if (!adverts)
        return;
    const WatchAdsEventDataScriptableObject& data = adverts->WatchAdsEventData();
    Write(_eventTitleText, data.EventTitleText().Get());
    const auto* goals = EventManager::Instance->GoalIconDictionary();
    if (const auto* goal = goals ? goals->GetGoalIconParameter(data.EventGoal(), data.EventSubType()) : nullptr;
        goal && _progressTrackerImage)
        _progressTrackerImage->Sprite = goal->GoalIcon;

    const bool canClaim = SetUpSteps(adverts->GetLadder(), data.BaseEventSteps());
    // While a reward waits, the watch button is hidden, so the reward has to be taken before the
    // next advert.
    Show(_watchAdButton, !canClaim);
    Show(_acceptRewardsButton, canClaim);
    const StepLadder::Step& step = GetShownLadder().Steps.at(GetShownLadder().CurrentStep());
    // With a goal of 5 and an amount of 3, the description gets the number 2.
    Write(_eventDescription,
          canClaim ? Texts::Get("events", _canClaimRewardString)
                   : Texts::Get("events", _eventDescriptionString, {{"0", Texts::Number(step.Goal - step.Amount)}}));
    // Read before UpdateWatchAdButtonState first runs, as that may put the waiting picture in its
    // place.
    _watchButtonSprite = _watchAdButton->Get<Image>()->Sprite;
    WatchAdsEventSaveData& progress = adverts->WatchAdsEventInstance().TypedEventProgress();
    // An end more than one whole cooldown away can't come from waiting: with a cooldown of 10
    // minutes, an end 40 minutes ahead is set anew.
    if (progress.GetAdCooldownEndTime() > EventDates::Now() + data.GetAdWatchCooldownFormatted())
    {
        progress.SetAdCooldownEndTime(data.GetAdWatchCooldownFormatted()); // the device's clock was put back
        adverts->WatchAdsEventInstance().Save();
    }
    if (!canClaim)
        _adCooldownEndTime = progress.GetAdCooldownEndTime();
    StartRoutine(FillBar(adverts->WatchAdsEventInstance().TypedEventProgress().PreviousMeterProgress, Get<Animator>()));
    UpdateWatchAdButtonState();
}

void WatchAdsEventDialog::Update()
{
    BaseEventDialog::Update();
    UpdateWatchAdButtonState();
}

std::string WatchAdsEventDialog::Format(TimeSpan time)
{
    if (time > TimeSpan::FromHours(1))
        return fmt::format("{}h {}m {}s", time.Hours(), time.Minutes(), time.Seconds());
    if (time > TimeSpan::FromMinutes(1))
        return fmt::format("{}m {}s", time.Minutes(), time.Seconds());
    return fmt::format("{}s", time.Seconds());
}

void WatchAdsEventDialog::UpdateWatchAdButtonState()
{
    // Comes before the cooldown, which would otherwise keep the button off after the event has
    // ended.
    if (IsOver() && !_isFilling)
        return SetUsable(_watchAdButton, true); // it only closes now
    // Also leaves the button off while an advert is showing; going on would make it usable again
    // in the next frame.
    if (_adCooldownEndTime == DateTime{})
        return;
    if (const DateTime now = EventDates::Now(); _adCooldownEndTime >= now)
    {
        SetUsable(_watchAdButton, false);
        _watchAdButton->Get<Image>()->Sprite = _waitingButtonSprite;
        Write(_watchAdButtonText, Texts::Get("events", _nextAdInButtonString) + Format(_adCooldownEndTime - now));
        return;
    }
    _watchAdButton->Get<Image>()->Sprite = _watchButtonSprite;
    Write(_watchAdButtonText, Texts::Get("events", _watchAdButtonString));
    // The end time stays set while the bar fills, so a later call comes through here again and
    // frees the button.
    if (_isFilling)
        return;
    // Makes the frames that follow stop at the check above.
    _adCooldownEndTime = {};
    SetUsable(_watchAdButton, true);
}

// Adverts

void WatchAdsEventDialog::OnWatchAdsButtonPressed()
{
    if (IsOver())
        return CloseDialog();
    if (!PravixAdsBase::AdsAreEnabled())
        return SayThatNoneIsThere();
    // Done before the call, so that a callback that comes during it isn't overruled.
    SetUsable(_watchAdButton, false);
    const AnalyticsManager* analytics = AnalyticsManager::Instance;
    const bool isShowing = PravixAdsBase::ShowRewardedAd(
        [self = Ref<WatchAdsEventDialog>(this)](const std::string& adId, bool success)
        {
            // The dialog may be gone by the time the advert ends.
            if (self)
                self->AdViewCallback(adId, success);
        },
        EventAdvert, "", analytics ? analytics->GetAnalyticSceneName() : "",
        analytics ? analytics->GetAnalyticNameFromType(EventAdvert) : "");
    if (isShowing)
        return;
    SetUsable(_watchAdButton, true);
    SayThatNoneIsThere();
}

void WatchAdsEventDialog::SayThatNoneIsThere()
{
    Write(_eventDescription, Texts::Get("events", _noAdvertString));
}

void WatchAdsEventDialog::AdViewCallback(const std::string&, bool success)
{
    if (success)
        OnAdViewSuccess();
    else
        SetUsable(_watchAdButton, true);
}

// The next opening shows what it brought.
void WatchAdsEventDialog::OnAdViewSuccess()
{
    if (WatchAdsEventOrganizer* adverts = GetAdverts())
        adverts->UpdateEventProgress_Manual();
    CloseDialog();
}

void WatchAdsEventDialog::OnClickAcceptRewards()
{
    if (WatchAdsEventOrganizer* adverts = GetAdverts())
        adverts->CollectRewards();
    CloseDialog();
}

// The bar

void WatchAdsEventDialog::ToggleButtonStates(bool interactable)
{
    _isFilling = !interactable;
    SetUsable(_watchAdButton, interactable);
    SetUsable(_acceptRewardsButton, interactable);
    SetCloseButtonsInteractable(interactable);
    // Comes last, as a running cooldown must turn the watch button off again after it was made
    // usable above; it also needs the new _isFilling.
    UpdateWatchAdButtonState();
}

void WatchAdsEventDialog::ShowAmount(float share, const std::string& text)
{
    _eventStepProgressSlider->Set(share);
    Write(_eventStepProgressText, text);
}

void WatchAdsEventDialog::OnAmountSeen(int amount)
{
    const WatchAdsEventOrganizer* adverts = GetAdverts();
    if (!adverts)
        return;
    // The next SetUpDialog starts the bar from this amount, so it is saved at once.
    adverts->WatchAdsEventInstance().TypedEventProgress().PreviousMeterProgress = amount;
    adverts->WatchAdsEventInstance().Save();
}
}
