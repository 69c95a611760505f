/*
 * Shows the repeating reward that follows the last step, and collects all that have piled up.
 * SetUpPanel stores the organizer, fills the prize from the current loop step and calls
 * UpdateStatus, which sets the bar, counter, lock and instructions from the saved progress. It has
 * to run before the other methods, as they use the organizer unchecked.
 */
#include "SeasonPassLoopingPrizePanel.h"

#include "SeasonPassEventOrganizer.h"
#include "SeasonPassPrizePlace.h"

#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::SeasonPassLoopingPrizePanel)

namespace Common
{
void SeasonPassLoopingPrizePanel::SetUpPanel(SeasonPassEventOrganizer& organizer,
                                             EventRewardIconDescriptionManager& descriptions)
{
    _organizer = &organizer;
    const SeasonPassEventStepData& step =
        organizer.SeasonPassEventData().LoopingEventSteps().at(organizer.SeasonPassProgress().LoopIndex);
    _loopingPrize->Fill(step.StepRewards(), step.ChestType(), descriptions);
    UpdateStatus();
}

void SeasonPassLoopingPrizePanel::UpdateStatus()
{
    const SeasonPassEventSaveData& progress = _organizer->SeasonPassProgress();
    const int goal = _organizer->SeasonPassEventData().LoopingEventSteps().at(progress.LoopIndex).StepGoal();
    const bool isVip = _organizer->IsVipActive();
    const bool canBeClaimed = isVip && progress.LoopRewardsToClaim > 0;

    Show(_prizeProgressBar, progress.IsInLoopingRewards && !_organizer->IsExpired());
    // The bar and the text beside it share the same numbers: 5 points of 20 give 0.25 and "5/20".
    _prizeProgressBar->Set(static_cast<float>(progress.TotalLoopProgress) / static_cast<float>(goal));
    Write(_inProgressStepCountText, Texts::Number(progress.TotalLoopProgress) + "/" + Texts::Number(goal));
    // Never marked as taken, because this prize comes again.
    _loopingPrize->ShowState(canBeClaimed && !_organizer->IsExpired(), false);
    // Owners of the pass see the count even after the season has ended, others only while it runs.
    Show(_claimAmountIcon, progress.LoopRewardsToClaim > 0 && (isVip || !_organizer->IsExpired()));
    Write(_claimAmountText, Texts::Number(progress.LoopRewardsToClaim));
    Write(_loopingPrizeInstructions, GetInstructions());
    Show(_vipLock, !isVip);
}

std::string SeasonPassLoopingPrizePanel::GetInstructions() const
{
    const bool isPassComplete = _organizer->IsFinalStepCompleted();
    // The order of the checks matters: waiting rewards come before the end of the season, and only
    // then do the pass and the final step choose the text.
    if (_organizer->IsVipActive() && _organizer->SeasonPassProgress().LoopRewardsToClaim > 0)
        return Texts::Get("season", "LoopReady");
    if (_organizer->IsExpired())
        return Texts::Get("season", "LoopIsOver");
    if (_organizer->IsVipActive())
        return Texts::Get("season", isPassComplete ? "LoopUnderWay" : "LoopAhead");
    return Texts::Get("season", isPassComplete ? "LoopNeedsPass" : "LoopAheadWithPass");
}

void SeasonPassLoopingPrizePanel::ClaimPrize()
{
    // Copied before collecting, since afterwards the organizer may no longer list them as waiting,
    // and ShowTaken still needs them.
    const std::vector<EventRewardParameter> rewards = _organizer->GetAllLoopRewards();
    _organizer->CollectAllLoopRewards();
    UpdateStatus();
    _loopingPrize->ShowTaken(rewards);
}
}
