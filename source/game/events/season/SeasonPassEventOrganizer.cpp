/*
 * Turns the points of finished levels into completed steps, and pays, records and shows the
 * season's rewards. Points are poured into the saved progress; a claim then pays a reward, saves,
 * and adds it to _rewardsToPresent, from which the presentation takes it. Paying thus comes before
 * showing, and what stands in that list belongs to the player already. The state decides what an
 * update does: Running refreshes the icons, while PresentingRewards shows what was paid or, after
 * the season's end, offers what is left and finally pays it unasked.
 */
#include "SeasonPassEventOrganizer.h"

#include "engine/core/Log.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/EventDates.h"
#include "game/events/EventKinds.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/GiveReward.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>
#include <fmt/format.h>

namespace Common
{
namespace
{
AT_START(EventKinds::Add<SeasonPassEventScriptableObject, SeasonPassEventOrganizer>());

constexpr std::string_view TAG = "<color=cyan>[SeasonPassEventOrganizer]</color>";

// Gives null for an index outside the list, so callers may ask for the step after the last one.
// The pointer leads into the list itself and holds only as long as that list is unchanged.
const SeasonPassEventStepData* FindStep(const std::vector<SeasonPassEventStepData>& steps, int index)
{
    return index >= 0 && index < static_cast<int>(steps.size()) ? &steps[static_cast<std::size_t>(index)] : nullptr;
}
}

bool SeasonPassEventOrganizer::IsTutorialRunning()
{
    return TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning;
}

bool SeasonPassEventOrganizer::IsStepCompleted(int stepIndex) const
{
    // The saved StepGoal is the number of points collected for the step, the configured one is
    // what it needs. A negative index becomes a huge one here, so at() throws for it as for one
    // past the end.
    const auto index = static_cast<std::size_t>(stepIndex);
    return SeasonPassProgress().EventGoalProgress.at(index).StepGoal >=
           _eventData->SeasonPassEventSteps().at(index).StepGoal();
}

bool SeasonPassEventOrganizer::IsWaitingForOther() const
{
    // The list may contain this organizer too, so it has to be left out, or a season would wait
    // for itself.
    return EventManager::Instance &&
           std::ranges::any_of(EventManager::Instance->GetSeasonPassOrganizers(true, false),
                               [this](const SeasonPassEventOrganizer* other) { return other != this; });
}

// Points

bool SeasonPassEventOrganizer::UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData)
{
    // Without data of a last game there are no points, and nothing is changed or saved.
    const int points = lastGameProgressData ? CalcLastGameProgressForGoal(*lastGameProgressData) : 0;
    if (points <= 0)
        return false;
    Log::Info("{} Update Progress Running Event: {}", TAG, EventID());
    _hasProgressToUpdate = true;
    // Read before pouring, which moves the index on. If the last completed step was 2, first is 3,
    // and a pour that completes two steps reports 3 and 4.
    const int first = GetCurrentStepIndex();
    const SeasonPassEvent::Poured poured = _eventInstance->Pour(*_eventData, points);
    _eventInstance->Save();
    if (AnalyticsManager* analytics = AnalyticsManager::Instance)
    {
        const std::string& season = _eventData->AnalyticsID();
        // Both conditions are needed: a later pour inside the looping track completes no ordinary
        // step and so doesn't report the whole season again.
        if (poured.Steps > 0 && SeasonPassProgress().IsInLoopingRewards)
            analytics->SendEventSeasonPassComplete(season, IsVipActive());
        for (int step = first; step < first + poured.Steps; ++step)
            analytics->SendEventSeasonMilestoneComplete(season, step, IsVipActive());
        for (const int step : poured.LoopingSteps)
            analytics->SendEventSeasonMilestoneComplete(season, step, true);
    }
    // True only if a step was completed. Points that fill a step in part are saved all the same,
    // but give false.
    return poured.Steps > 0 || !poured.LoopingSteps.empty();
}

bool SeasonPassEventOrganizer::UpdateEventProgress_Manual()
{
    Log::Info("{} Update Progress (Manual) Running Event: {}", TAG, EventID());
    return true;
}

// Fills step 0 to its goal and moves the index from -1 to 0, so that GiveRewards accepts the step
// and IsStepCompleted agrees. Once a step is completed it does nothing, so a repeated lesson
// changes nothing. It doesn't save; OnIntroduced does.
void SeasonPassEventOrganizer::CompleteFirstStep()
{
    SeasonPassEventSaveData& progress = SeasonPassProgress();
    if (progress.LastCompletedStepIndex >= 0)
        return;
    progress.LastCompletedStepIndex = 0;
    progress.EventGoalProgress.front().StepGoal = _eventData->SeasonPassEventSteps().front().StepGoal();
}

// Rewards

const std::vector<EventRewardParameter>& SeasonPassEventOrganizer::GetRewards(int index, RewardTrack rewardTrack) const
{
    // The result is a reference, so the empty answer has to outlive the call.
    static const std::vector<EventRewardParameter> None;
    const bool isLoop = rewardTrack == RewardTrack::LOOP;
    const auto* step = FindStep(isLoop ? _eventData->LoopingEventSteps() : _eventData->SeasonPassEventSteps(), index);
    if (!step || rewardTrack == RewardTrack::NONE)
        return None;
    return rewardTrack == RewardTrack::VIP ? step->VipStepRewards() : step->StepRewards();
}

// Pays at once, so that the player's preferences take the reward and the mark that it is paid together.
void SeasonPassEventOrganizer::GiveRewards(int index, RewardTrack rewardTrack)
{
    const bool isVip = rewardTrack == RewardTrack::VIP;
    // A looping reward has no mark of its own: GiveLoopRewards counts it down before it calls
    // here. A direct call with LOOP would pay each time.
    if (rewardTrack != RewardTrack::LOOP)
    {
        // Only completed steps pay: with 2 as the last completed index, 0 to 2 are accepted. The
        // paid track needs the pass as well.
        if (index < 0 || index >= GetCurrentStepIndex() || (isVip && !IsVipActive()))
            return;
        SeasonPassEventStepSaveData& step = SeasonPassProgress().EventGoalProgress[static_cast<std::size_t>(index)];
        // Sets the mark and looks at its old value in one go, before anything is paid, so a second
        // claim of the same reward ends here.
        if (std::exchange(isVip ? step.VipStepRewardGiven : step.StepRewardGiven, true))
            return;
    }
    // Step 4 of a season with the ID X gives "seasonXvip_step4" or "seasonXfree_step4". Looping
    // rewards count as "free" here, with their index in the looping list.
    const std::string subsource =
        fmt::format("season{}{}_step{}", _eventData->AnalyticsID(), isVip ? "vip" : "free", index);
    const std::vector<EventRewardParameter>& rewards = GetRewards(index, rewardTrack);
    for (const EventRewardParameter& reward : rewards)
        GiveReward::Give(reward,
                         reward.EventReward == EventRewardType::IdleSkin ? "seasonPassReward" : (isVip ? "" : "event"),
                         subsource);
    // Added to the list rather than put in its place, so that several claims in a row are shown
    // together.
    std::ranges::copy(rewards, std::back_inserter(_rewardsToPresent));
    _eventInstance->Save();
    ProgressionHandler::SavePlayerToCloud();
}

// Goes round the looping list: with three steps, -1 leads to 0, 0 to 1, and 2 back to 0.
int SeasonPassEventOrganizer::GetNextLoop(int after) const
{
    return FindStep(_eventData->LoopingEventSteps(), after + 1) ? after + 1 : 0;
}

void SeasonPassEventOrganizer::GiveLoopRewards()
{
    SeasonPassEventSaveData& progress = SeasonPassProgress();
    // Without the pass the count stays as it is, so these rewards can still be claimed after a
    // purchase.
    if (!IsVipActive() || progress.LoopingGoalProgress.empty())
        return;
    while (progress.LoopRewardsToClaim > 0)
    {
        // Count and index move on before GiveRewards saves, so no saved state holds a reward that
        // is paid and still counted as open.
        --progress.LoopRewardsToClaim;
        const int index = progress.LastLoopRewardClaimedIndex = GetNextLoop(progress.LastLoopRewardClaimedIndex);
        const int goal = _eventData->LoopingEventSteps()[static_cast<std::size_t>(index)].StepGoal();
        // Takes the goal of the paid step off the total. With goals of 10 and 20, last index 0,
        // two claims and a total of 35, step 1 leaves 15 and step 0 then leaves 5.
        progress.TotalLoopProgress = std::max(progress.TotalLoopProgress - goal, 0);
        GiveRewards(index, RewardTrack::LOOP);
    }
}

std::vector<EventRewardParameter> SeasonPassEventOrganizer::GetAllLoopRewards() const
{
    const SeasonPassEventSaveData& progress = SeasonPassProgress();
    std::vector<EventRewardParameter> rewards;
    // Walks the same way as GiveLoopRewards, but on a copy of the index, so nothing is claimed. It
    // doesn't ask for the pass.
    for (int count = 0, index = progress.LastLoopRewardClaimedIndex; count < progress.LoopRewardsToClaim; ++count)
    {
        index = GetNextLoop(index);
        AddUp(rewards, GetRewards(index, RewardTrack::LOOP));
    }
    return rewards;
}

void SeasonPassEventOrganizer::CollectRewardStep(RewardTrack rewardTrack, int stepIndex,
                                                 EventRewardPresentationType rewardPresentationType,
                                                 Common::ChestRewardType chestType)
{
    if (rewardTrack == RewardTrack::LOOP)
        return CollectAllLoopRewards();
    // Set before ShowRewards, since these say how the rewards will be presented. The looping track
    // takes neither of them from the caller.
    RewardPresentationType = rewardPresentationType;
    RewardChestType = chestType;
    GiveRewards(stepIndex, rewardTrack);
    ShowRewards();
}

void SeasonPassEventOrganizer::CollectAllLoopRewards()
{
    RewardPresentationType = EventRewardPresentationType::IMMEDIATE;
    GiveLoopRewards();
    ShowRewards();
}

// Tries both tracks of each completed step and leaves it to GiveRewards to pass over what is paid
// already or needs the pass. It pays without showing.
void SeasonPassEventOrganizer::GiveAllRewards()
{
    for (int index = 0; index < GetCurrentStepIndex(); ++index)
    {
        GiveRewards(index, RewardTrack::STANDARD);
        GiveRewards(index, RewardTrack::VIP);
    }
    GiveLoopRewards();
}

void SeasonPassEventOrganizer::CollectAllRewards()
{
    RewardPresentationType = EventRewardPresentationType::DIALOG_AUTO;
    GiveAllRewards();
    ShowRewards();
    // After the end the presentation starts within this call and doesn't wait for the next update.
    if (IsExpired())
        PresentEventRewards();
}

// The first number is for everybody, the second for the pass. Quantities are added, not entries:
// free rewards of 5 and 3 give 8. Looping rewards are left out.
std::pair<int, int> SeasonPassEventOrganizer::GetRewardCount(EventRewardType rewardType) const
{
    const auto count = [&](const std::vector<EventRewardParameter>& rewards)
    {
        int sum = 0;
        for (const EventRewardParameter& reward : rewards)
            sum += reward.EventReward == rewardType ? reward.RewardQuantity : 0;
        return sum;
    };
    std::pair<int, int> counts;
    for (const SeasonPassEventStepData& step : _eventData->SeasonPassEventSteps())
    {
        counts.first += count(step.StepRewards());
        counts.second += count(step.VipStepRewards());
    }
    return counts;
}

// Their presentation

void SeasonPassEventOrganizer::ShowRewards()
{
    // The rewards are paid by now; the state only makes the next UpdateRunningEvent show them.
    // While others are being accepted they stay in the list, and AcceptEventRewards comes back
    // here.
    _hasProgressToUpdate = true;
    if (_icon)
        _icon->UpdateNotifiers();
    if (_currentState != EventState::AcceptingRewards) // or else after those that are shown now
        _currentState = EventState::PresentingRewards;
}

// While presenting, paid rewards go first, during the season and after it. Only when the season is
// over and nothing waits to be shown does the clock decide between paying the rest and offering
// it.
void SeasonPassEventOrganizer::UpdateRunningEvent()
{
    if (_currentState == EventState::Running)
        UpdateRunningEventIcons();
    else if (_currentState != EventState::PresentingRewards)
        return;
    else if (!IsExpired() || !_rewardsToPresent.empty())
        PresentEventRewards();
    else if (EventDates::Now() >= _eventInstance->GetAutoExpireTime())
        CollectAllRewards();
    else
        OfferLastRewards();
}

bool SeasonPassEventOrganizer::CreateEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive)
{
    return EventDialogFactory::Instance->CreateRewardDialogOf(_eventData->RewardClaimDialogKey(), TellWhenDone(),
                                                              rewardsToGive, _eventData->EventTitleText().Get(), true,
                                                              "default");
}

void SeasonPassEventOrganizer::OnDoneWithRewardDialog(EventRewardPresentationType presentationType,
                                                      const std::vector<EventRewardParameter>& rewards,
                                                      EventRewardDialogDoneStatus doneStatus)
{
    EventOrganizerOf::OnDoneWithRewardDialog(IsExpired() ? EventRewardPresentationType::SLOTTED : presentationType,
                                             rewards, doneStatus);
}

void SeasonPassEventOrganizer::AcceptEventRewards()
{
    if (_currentState != EventState::AcceptingRewards)
        return;
    // The action is emptied before it runs, so it runs once, and a handler may set a new one for
    // the next time.
    std::exchange(OnNextAcceptEventRewards, {})();
    EventOrganizerOf::AcceptEventRewards();
    // Claims made while the dialog was open. This has to follow the base class, because
    // ShowRewards doesn't touch the state while it is still AcceptingRewards.
    if (!_rewardsToPresent.empty())
        ShowRewards();
}

// The pass

void SeasonPassEventOrganizer::OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene)
{
    // Comes first, because the pass's lives and claims are read from this flag. No reward is paid
    // here: those of completed steps merely become claimable.
    SeasonPassProgress().IsVipActive = true;
    EventOrganizerOf::OnIAPSuccess(productID, onValidDialogTargetScene);
    _eventInstance->Save();
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->RefillLives_Free("seasonPass", PassPurchasedWithExtraMoves);
    if (MainMenuMetaController::Instance)
        MainMenuMetaController::Instance->OnIAPUpdateUI();
    if (_icon)
        _icon->UpdateNotifiers();
    ProgressionHandler::SavePlayerToCloud();
}

void SeasonPassEventOrganizer::OnIntroduced()
{
    SeasonPassProgress().ShowStartingDialog = false;
    _eventInstance->Save();
    ProgressionHandler::SavePlayerToCloud(); // with the tutorial's gift
}

// Reports the steps completed so far as steps with the pass: with 2 as the last completed index,
// 0, 1 and 2.
void SeasonPassEventOrganizer::OnVIPUnlock()
{
    for (int step = 0; step < GetCurrentStepIndex() && AnalyticsManager::Instance; ++step)
        AnalyticsManager::Instance->SendEventSeasonMilestoneComplete(_eventData->AnalyticsID(), step, true);
}

// The end

void SeasonPassEventOrganizer::ExpireEvent()
{
    _currentState = EventState::Expired;
    if (_icon) // its button leads to what is left
        _icon->UpdateNotifiers();
}

void SeasonPassEventOrganizer::OfferLastRewards()
{
    const std::string& key = _eventData->SeasonCollectionConversionDialogKey();
    PopupManager* popups = PopupManager::Instance;
    // Each update may come here again, so a dialog that was shown or is queued must not be added
    // twice. Without a key no dialog opens, and the rewards wait for the automatic payment.
    if (_showedEndingDialog || key.empty() || !popups || !EventDialogFactory::Instance || !popups->CanShow(key) ||
        popups->HasQueuedPopup(key))
        return;
    // Checked again when its turn comes, since the player may have claimed everything while it was
    // queued.
    popups->AddPopupToQueue(
        key,
        [self = Ref<SeasonPassEventOrganizer>(this)] { return self && self->IsExpired() && self->HasRewardsToClaim(); },
        [self = Ref<SeasonPassEventOrganizer>(this), key]
        {
            // Set on opening, not on queuing, so that an offer that never opened can be made
            // again. The flag is not part of the saved progress.
            self->_showedEndingDialog = true;
            EventDialogFactory::Instance->CreateEventDialog(key, self->EventID(), self->_icon, false);
        },
        false, true, true);
}
}
