/*
 * Shows one step of the season and hands out its two rewards. SetUpPanel stores the organizer and
 * the step index, fills both prize places and calls UpdateStatus, which derives what is visible
 * from the saved progress. A claim goes through the organizer first, then refreshes the panel and
 * presents the gift. SetUpPanel has to come first, because the other methods use the organizer
 * without a check.
 */
#include "SeasonPassEventStepPanel.h"

#include "SeasonPassEventOrganizer.h"
#include "SeasonPassPrizePlace.h"

#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::SeasonPassEventStepPanel)

namespace Common
{
using Track = SeasonPassEventOrganizer::RewardTrack;

void SeasonPassEventStepPanel::SetUpPanel(SeasonPassEventOrganizer& organizer, int step,
                                          EventRewardIconDescriptionManager& descriptions, Action<> makeRoom)
{
    _organizer = &organizer;
    _stepIndex = step;
    _makeRoom = std::move(makeRoom);
    const SeasonPassEventStepData& data = organizer.SeasonPassEventData().SeasonPassEventSteps().at(step);
    _freePrize->Fill(data.StepRewards(), data.ChestType(), descriptions);
    _vipPrize->Fill(data.VipStepRewards(), data.VIPChestType(), descriptions);
    // Indices start at 0 but players count from 1, so step 0 is written as "1".
    Write(_stepIndexText, Texts::Number(step + 1));
    // The bar is the way from the step before, which the first step doesn't have.
    Show(_stepProgressBar, step > 0);
    UpdateStatus();
}

void SeasonPassEventStepPanel::UpdateStatus()
{
    const SeasonPassEventStepSaveData& progress = _organizer->SeasonPassProgress().EventGoalProgress.at(_stepIndex);
    const int goal = _organizer->SeasonPassEventData().SeasonPassEventSteps().at(_stepIndex).StepGoal();
    const bool isComplete = progress.StepGoal >= goal;
    const bool isVip = _organizer->IsVipActive();
    const bool isOver = _organizer->IsExpired();
    const bool isTaught = SeasonPassEventOrganizer::IsTutorialRunning();

    // Both numbers become floats before the division. With 3 of 4 points the bar gets 0.75, where
    // whole numbers would give 0.
    _stepProgressBar->Set(static_cast<float>(progress.StepGoal) / static_cast<float>(goal));
    Show(_completeStepCircle, isComplete);
    Show(_incompleteStepCircle, !isComplete);
    const int active = _organizer->GetCurrentEventStepIndex();
    Show(_completeStepParticles, isComplete && !progress.StepRewardGiven && !progress.VipStepRewardGiven);
    // With step 3 active, panels 0 to 3 show the puff and those from 4 on the lock. Only panel 3
    // can have the in-progress backing, and only until its goal is reached.
    Show(_incompleteStepPuff, active >= _stepIndex);
    Show(_lockedStepIcon, active < _stepIndex);
    Show(_inProgressStepBacking, !isComplete && active == _stepIndex);
    Write(_inProgressStepCountText, Texts::Number(progress.StepGoal) + "/" + Texts::Number(goal));
    // A running tutorial keeps the free prize open even when the season is over, so that the
    // lesson can be finished. The prize of the pass has no such exception.
    _freePrize->ShowState(isComplete && (isTaught || !isOver), progress.StepRewardGiven);
    _vipPrize->ShowState(isComplete && isVip && !isOver, progress.VipStepRewardGiven);
    Show(_vipLock, !isVip);
}

void SeasonPassEventStepPanel::ClaimFreePrize()
{
    const SeasonPassEventStepData& data = _organizer->SeasonPassEventData().SeasonPassEventSteps().at(_stepIndex);
    Claim(Track::STANDARD, *_freePrize, data.StepRewards(), data.ChestType());
}

void SeasonPassEventStepPanel::ClaimVIPPrize()
{
    const SeasonPassEventStepData& data = _organizer->SeasonPassEventData().SeasonPassEventSteps().at(_stepIndex);
    Claim(Track::VIP, *_vipPrize, data.VipStepRewards(), data.VIPChestType());
}

void SeasonPassEventStepPanel::Claim(Track track, SeasonPassPrizePlace& place,
                                     const std::vector<EventRewardParameter>& rewards, ChestRewardType chest)
{
    const bool isChest = chest != ChestRewardType::None;
    const auto presentation =
        isChest ? EventRewardPresentationType::DIALOG_CHEST : EventRewardPresentationType::IMMEDIATE;
    // Collected before UpdateStatus, which reads the progress anew. A chest then calls _makeRoom,
    // while plain rewards rise from their place.
    _organizer->CollectRewardStep(track, _stepIndex, presentation, chest);
    UpdateStatus();
    if (isChest)
        _makeRoom();
    else
        place.ShowTaken(rewards);
}
}
