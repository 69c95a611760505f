/*
 * Keeps a player's race on an event's leaderboard: its saved record, its exchange with the board
 * and its prize. Load comes first and chooses the rules and the board's id. Points are added to
 * the local score and saved, and Post then sends the difference between that score and what the
 * board is known to have. Activate joins the board, UpdateLeaderboardData refreshes it, and
 * ClaimRewards posts the rest before it asks for the result and pays. The waiting methods share
 * _postedScore and _isPosting, which keep points from being added twice.
 */
#include "EventLeaderboardMode.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/menu/popups/PopupManager.h"
#include "game/common/utilities/Utilities.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/EventRules.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/GiveReward.h"
#include "game/tutorial/TutorialManager.h"
#include "services/EventBoards.h"

#include <algorithm>

namespace Common
{
namespace
{
constexpr const char* BuiltInDefinition = "DefaultLeaderboardModeData";
// Counted in completed levels; from here on a player races on the "up" board.
constexpr int HighLevel = 200;
const std::string TransitionLesson = "ActiveCollectionEventLeaderboardModeTutorial";

// As it was stored before it had a version.
struct LeaderboardModeSaveData_V0 : LeaderboardModeSaveData
{
    LeaderboardModeCollectionEventData LeaderboardDefinition;
    FIELDS_OF(LeaderboardModeSaveData, LeaderboardDefinition)
};
}

std::shared_ptr<EventLeaderboardMode> EventLeaderboardMode::Own(EventLeaderboardMode* mode)
{
    // The shared pointer calls Retire instead of deleting the mode when its last owner lets go.
    return {mode, [](EventLeaderboardMode* one) { one->Retire(); }};
}

// The record

bool EventLeaderboardMode::Load(BaseEventOrganizer& organizer, const std::string& leaderboardEventId, bool autoJoin)
{
    _organizer = &organizer;
    _cloudServiceHandler = CloudServiceHandler::Instance;
    _autoJoin = autoJoin;
    _leaderboardEventId = leaderboardEventId;
    _running = {};
    const Legible stored = ReadRunningData(GetDataKey(), _running);
    // A record that can't be read whole is set aside as text, because the next Save writes over it
    // with what could be read.
    if (const std::string text = Preferences::GetText(GetDataKey()); stored != Legible::Whole && !text.empty())
    {
        Log::Error("{}: not all of its race can be read", organizer.EventID());
        KeepOriginal(GetDataKey(), text);
    }
    if (!LoadDefinition())
    {
        Log::Warning("{} could not load leaderboard definition", organizer.EventID());
        return false;
    }
    // A new record gets its board's id now. A stored one keeps its id, so a player who passes
    // HighLevel during the race stays on the same board.
    if (stored == Legible::Nothing)
        _running.SaveData.FormattedLeaderboardID = MakeLeaderboardID(GetDefinition().LeaderboardID);
    // The record is loaded even without the cloud service, but the caller is told that the race
    // can't run.
    return static_cast<bool>(_cloudServiceHandler);
}

// The one that the player races for. Before he does: the studio's for this event, the stored one, the studio's for all, and
// the game's own.
bool EventLeaderboardMode::LoadDefinition()
{
    // Copies the rules if there are any and tells whether there were, so that the sources can be
    // tried one after the other.
    const auto take = [this](const LeaderboardModeCollectionEventData* race)
    {
        if (race)
            _running.LeaderboardDefinition = *race;
        return race != nullptr;
    };
    const EventManager* const events = EventManager::Instance;
    EventRules rules;
    // Points count as a beginning even before the board was joined, so they stay with the rules
    // they were won under.
    const bool hasBegun = _running.SaveData.Activated || _running.SaveData.Score > 0;
    if (hasBegun && GetDefinition().RemoteConfigIsValid(rules))
        return true;
    // Emptied, as the check above may have left its findings in it.
    rules = {};
    // The order matters: rules found for this event replace the stored ones, which are checked
    // just when none were found.
    if ((events && take(events->FindRace(_leaderboardEventId))) || GetDefinition().RemoteConfigIsValid(rules))
        return true;
    // Shared rules get the event's id in front of the board's: event "Summer" with the board
    // "Race" uses "Summer_Race".
    if (!(events && take(events->FindRace(DEFAULT_LEADERBOARD_ID))) &&
        !take(ScriptableObjectExtensions::LoadResource<LeaderboardModeCollectionEventData>(BuiltInDefinition)))
        return false;
    // Several events may race by these rules at once, each on a board of its own.
    _running.LeaderboardDefinition.LeaderboardID = _leaderboardEventId + "_" + GetDefinition().LeaderboardID;
    return true;
}

std::string EventLeaderboardMode::GetDataKey(const std::string& leaderboardEventId)
{
    // An empty id gives an empty key, which ReadRunningData treats as no record.
    return leaderboardEventId.empty() ? "" : leaderboardEventId + "_SaveData";
}

Legible EventLeaderboardMode::ReadRunningData(const std::string& dataKey, LeaderboardModeRunningData& running)
{
    const std::string json = dataKey.empty() ? "" : Preferences::GetText(dataKey);
    if (json.empty())
        return Legible::Nothing;
    // The word is looked for anywhere in the text. Without it the record is read in its old shape,
    // where the rules lay inside the save data, and is then split into the two parts used now.
    if (json.find("Version") != std::string::npos)
        return ReadLegible(json, running);
    LeaderboardModeSaveData_V0 old;
    const Legible legible = ReadLegible(json, old);
    running = {old.LeaderboardDefinition, old};
    return legible;
}

void EventLeaderboardMode::DeleteData(const std::string& dataKey)
{
    if (Preferences::Has(dataKey))
        Preferences::Delete(dataKey);
}

void EventLeaderboardMode::Save() const
{
    // The rules are stored along with the progress, which lets LoadDefinition go on with them
    // later.
    Preferences::SetText(GetDataKey(), Json::Write(_running));
}

std::string EventLeaderboardMode::GetSaveData(const std::string& dataKey)
{
    LeaderboardModeRunningData stored;
    // Gives the progress without the rules. A record that is legible in part is still returned,
    // with what could be read.
    return ReadRunningData(dataKey, stored) == Legible::Nothing ? "" : Json::Write(stored.SaveData);
}

bool EventLeaderboardMode::IsSameSaveData(const std::string& one, const std::string& other)
{
    LeaderboardModeSaveData first, second;
    // Compares the values and not the text, so a different order or spacing doesn't matter. Text
    // that can't be read is never the same as anything, not even itself.
    return ReadLegible(one, first) != Legible::Nothing && ReadLegible(other, second) != Legible::Nothing &&
           first == second;
}

Legible EventLeaderboardMode::GetLegible(const std::string& json)
{
    LeaderboardModeSaveData saveData;
    return ReadLegible(json, saveData);
}

bool EventLeaderboardMode::UpdateSaveData(const std::string& json)
{
    LeaderboardModeSaveData saveData;
    // Partly legible data is accepted. The rules in _running stay as they are, and nothing changes
    // when this returns false.
    if (ReadLegible(json, saveData) == Legible::Nothing)
        return false;
    _running.SaveData = saveData;
    Save();
    return true;
}

std::string LevelFormattedEventLeaderboardMode::MakeLeaderboardID(const std::string& base) const
{
    // With 199 levels "Race" becomes "Racedown", with 200 "Raceup". Without a progression handler
    // the player counts as low.
    const bool isHigh =
        ProgressionHandler::Exists() && ProgressionHandler::Instance()->GetLevelsCompleted("Match3") >= HighLevel;
    return base + (isHigh ? "up" : "down");
}

// The board

const LeaderboardInfo* EventLeaderboardMode::GetUserInfo(const std::string& userId) const
{
    if (!_boardData || userId.empty())
        return nullptr;
    const auto row = std::ranges::find(_boardData->Entries, userId, &LeaderboardInfo::UserId);
    // Points into _boardData, so it must not be kept beyond the next TakeBoard.
    return row == _boardData->Entries.end() ? nullptr : &*row;
}

void EventLeaderboardMode::TakeBoard(std::optional<FullLeaderboardData> board)
{
    _boardData = std::move(board);
    // No value means that the board's score is unknown, while 0 means that the board has answered
    // without a row for the player. A failed request arrives here as an empty board, and so leaves
    // the score unknown.
    _postedScore.reset();
    if (!_boardData || !_cloudServiceHandler)
        return;
    _userId = _cloudServiceHandler->GetUserId();
    const LeaderboardInfo* const own = GetOwnInfo();
    _postedScore = own ? own->GetScoreAsNumber() : 0;
}

// Adds what the board lacks. After an answer that was lost only the board knows how much that is, so it is asked first, by
// adding nothing. True when it has everything.
Task<bool> EventLeaderboardMode::Post()
{
    const Ref<EventLeaderboardMode> self(this);
    const Until isFree{[this] { return !_isPosting; }};
    // One at a time: two posts at once would work out the same gain and add it twice.
    co_await isFree;
    if (!self || !_cloudServiceHandler)
        co_return false;
    _isPosting = true;
    ILeaderboardService& boards = *_cloudServiceHandler->LeaderboardService;
    const std::string id = GetLeaderboardID();
    // The board is given the event's end before any request goes out.
    if (_organizer)
        EventBoards::EndAt(id, _organizer->EndTime());
    if (!_postedScore)
    {
        // A gain of 0 changes nothing on the board but returns its rows, from which TakeBoard
        // learns the posted score.
        const auto board = co_await boards.UpdateEventLeaderboardAsync(id, 0, 0, Cancellation(), _autoJoin);
        TakeBoard(board);
    }
    // With a total of 30 and 20 on the board, 10 is added. If 5 more are won during the wait, the
    // next lap sees 35 against 30 and adds them. A failed request empties _postedScore, which ends
    // the loop: the gain may have arrived or not, so it isn't sent again blindly.
    while (self && _postedScore && *_postedScore < GetTotalScore())
    {
        const std::int64_t gain = GetTotalScore() - *_postedScore;
        const auto board = co_await boards.UpdateEventLeaderboardAsync(id, gain, 0, Cancellation(), _autoJoin);
        TakeBoard(board);
    }
    _isPosting = false;
    co_return _postedScore.has_value();
}

Task<> EventLeaderboardMode::Activate()
{
    const Ref<EventLeaderboardMode> self(this);
    if (_leaderboardEventId.empty() || _running.SaveData.Activated || !_cloudServiceHandler)
        co_return;
    if (GetLeaderboardID().empty())
        _running.SaveData.FormattedLeaderboardID = MakeLeaderboardID(GetDefinition().LeaderboardID);
    // The board's id is stored before joining, so an attempt that breaks off is repeated with the
    // same one.
    Save();
    const auto joined = co_await _cloudServiceHandler->LeaderboardService->RollEventLeaderboardAsync(GetLeaderboardID(),
                                                                                                     Cancellation());
    if (!self)
        co_return;
    TakeBoard(joined);
    if (!joined)
        co_return;
    // Points from before the player joined are sent now.
    const bool isPosted = co_await Post();
    if (!isPosted || !self)
        co_return; // the next visit tries again
    // Set last, when the board has everything. Until then UpdateLeaderboardData and ClaimRewards
    // both call Activate again.
    _running.SaveData.Activated = true;
    Save();
    co_await ProgressionHandler::SavePlayerToCloud();
}

Task<> EventLeaderboardMode::UpdateEventProgress(int lastGameProgressForGoal, bool postToLeaderboard)
{
    if (!_cloudServiceHandler)
        co_return;
    _running.SaveData.Score += lastGameProgressForGoal;
    // Saved before anything is sent, so points survive a lost connection. A later Post finds them
    // as the difference to the board, whether or not this call posts.
    Save();
    if (postToLeaderboard)
        co_await Post();
}

Task<> EventLeaderboardMode::PopulateEventAsync()
{
    // Later calls do nothing, and neither does the first if UpdateLeaderboardData has already run.
    if (std::exchange(_didInitialSetUp, true))
        co_return;
    co_await UpdateLeaderboardData();
}

// Reads the board, and makes up for what it missed.
Task<> EventLeaderboardMode::UpdateLeaderboardData()
{
    _didInitialSetUp = true;
    if (!_cloudServiceHandler)
        co_return;
    if (!_running.SaveData.Activated)
    {
        // Joining brings the board and posts the points too, so nothing is left to do here.
        co_await Activate();
        co_return;
    }
    const Until isFree{[this] { return !_isPosting; }};
    // A post that is under way still needs _postedScore; emptying it now would break off its loop.
    co_await isFree;
    // Forgetting the score makes Post ask the board first, so the rows are renewed even when no
    // points are owed.
    _postedScore.reset();
    co_await Post();
}

// The prize

int EventLeaderboardMode::GetRewardTier(int rank) const
{
    const auto& tiers = GetDefinition().Rewards;
    const auto found = std::ranges::find_if(tiers, [rank](const auto& tier) { return tier.Holds(rank); });
    // The first tier that holds the rank wins if tiers overlap, and -1 means that the place has no
    // prize.
    return found == tiers.end() ? -1 : static_cast<int>(found - tiers.begin());
}

const LeaderboardPrizeEventStepData* EventLeaderboardMode::GetRankPrizeStep(int rank) const
{
    const int tier = GetRewardTier(rank);
    // Points into the current rules, so it is valid until they are replaced.
    return tier < 0 ? nullptr : &GetDefinition().Rewards[tier];
}

const EventRewardParameter* EventLeaderboardMode::GetTopPrizeChaseRewardParameter() const
{
    // Goes through the tiers in their stored order and stops at the first chase prize.
    for (const LeaderboardPrizeEventStepData& tier : GetDefinition().Rewards)
        for (const EventRewardParameter& reward : tier.StepRewards())
            if (reward.IsChasePrize)
                return &reward;
    return nullptr;
}

Task<bool> EventLeaderboardMode::ClaimRewards(std::string source, std::string subsource)
{
    const Ref<EventLeaderboardMode> self(this);
    // Already claimed: reported as a success, without paying again.
    if (_running.SaveData.DidClaimRewardsRemote)
        co_return true;
    // The flag is raised in the same step as it is tested, so a second call during the waits below
    // returns false. It isn't raised without the cloud service.
    if (!_cloudServiceHandler || std::exchange(_doingClaim, true))
        co_return false;
    if (!_running.SaveData.Activated)
        co_await Activate();
    // What was won offline counts. Once the board has ended, it has everything already.
    const bool isPosted = co_await Post();
    std::optional<FullLeaderboardData> result;
    // Asked for when all points have been posted, so that the place is worked out from the full
    // score.
    if (isPosted && self)
        result = co_await _cloudServiceHandler->LeaderboardService->ClaimEventLeaderboardAsync(GetLeaderboardID(),
                                                                                               Cancellation());
    _doingClaim = false;
    // Nothing has been marked as claimed yet, so a later call can try again.
    if (!result || !self)
        co_return false;
    // The place that is paid comes from this last board and not from an earlier one.
    TakeBoard(result);
    // From here to the end of the frame everything is stored together, or nothing.
    _running.SaveData.DidClaimRewardsRemote = true;
    Save();
    const LeaderboardInfo* const own = GetOwnInfo();
    // A player without a place is still marked as having claimed, but gets nothing.
    if (own && own->GetRankAsNumber() > 0)
        Pay(own->GetRankAsNumber(), source, subsource);
    ProgressionHandler::SavePlayerToCloud();
    co_return true;
}

void EventLeaderboardMode::Pay(int rank, const std::string& source, const std::string& subsource)
{
    Log::Info("{} is paid for place {}", _leaderboardEventId, rank);
    // Needs the board that ClaimRewards has just taken. It is sent before the tier is looked at,
    // so places without a prize are reported as well, with tier -1.
    if (AnalyticsManager::Instance && _organizer)
        AnalyticsManager::Instance->SendLeaderboardEventComplete(
            _organizer->EventID(),
            fmt::format("cohorts{}_max{}_tier{}", _boardData->CohortSize, _boardData->MaxCohortSize,
                        GetRewardTier(rank)),
            std::to_string(rank));
    const LeaderboardPrizeEventStepData* const tier = GetRankPrizeStep(rank);
    if (!tier)
        return;
    if (tier->ChestType() != ChestRewardType::None && _organizer)
    {
        // Tells the organizer to present the rewards as a chest of this tier's kind; without a
        // chest its settings stay as they were.
        _organizer->RewardPresentationType = EventRewardPresentationType::DIALOG_CHEST;
        _organizer->RewardChestType = tier->ChestType();
    }
    _prizes = tier->StepRewards();
    // All rewards of the tier are given, chest or not. Idle skins carry a source of their own
    // instead of the caller's.
    for (const EventRewardParameter& reward : _prizes)
        GiveReward::Give(reward, reward.EventReward == EventRewardType::IdleSkin ? "eventLeaderboardReward" : source,
                         subsource);
}

void EventLeaderboardMode::AcceptRewards()
{
    // Kept apart from DidClaimRewardsRemote, which is set when the prize is paid; this one records
    // that the player has accepted it.
    _running.SaveData.DidClaimRewardsLocal = true;
    Save();
}

// What the player sees

BaseEventIcon* EventLeaderboardMode::CreateIcon(IconLocation iconLocation, int preferredIconSlot) const
{
    return EventDialogFactory::Instance && _organizer
               ? EventDialogFactory::Instance->CreateIcon(GetDefinition().EventIconKey, _organizer->EventID(),
                                                          iconLocation, preferredIconSlot)
               : nullptr;
}

void EventLeaderboardMode::Queue(const std::string& dialogKey, bool canForceOpen) const
{
    if (!PopupManager::Instance)
        return;
    // The callbacks hold the organizer and not the mode, and test it when their turn comes, as the
    // event may have ended while the popup was waiting.
    PopupManager::Instance->AddPopupToQueue(
        dialogKey, [organizer = _organizer] { return organizer && organizer->IsOrganizerValid(); },
        [organizer = _organizer, dialogKey]
        {
            if (organizer && EventDialogFactory::Instance)
                EventDialogFactory::Instance->CreateEventDialog(dialogKey, organizer->EventID(), nullptr, false);
        },
        false, canForceOpen, true);
}

void EventLeaderboardMode::ShowResults() const
{
    Queue(GetRewardClaimDialogKey(), true);
}

bool EventLeaderboardMode::HasToBeExplained() const
{
    const Ref<TutorialManager> teacher = TutorialManager::Instance;
    return teacher && !teacher->IsTutorialRunning &&
           teacher->HasRunnableTutorialWithName(TransitionLesson, TutorialStartType::HOOK, "", true);
}

void EventLeaderboardMode::DoTransition()
{
    // This also makes sure that there is a tutorial manager for the lines below.
    if (!HasToBeExplained())
        return;
    Action<> ended;
    ended.Add(this, &EventLeaderboardMode::ShowStartingDialog);
    // The listener is added before the lesson is loaded, so its end can't be missed.
    TutorialManager::Instance->TutorialEndAddListener(ended);
    TutorialManager::Instance->Load(TransitionLesson, true);
}

void EventLeaderboardMode::ShowStartingDialog()
{
    // The dialog is queued just while online, and without the right to force itself open that
    // ShowResults asks for.
    if (_cloudServiceHandler && _cloudServiceHandler->OnlineStatus == CloudServiceHandler::OnlineState::ONLINE)
        Queue(GetStartingDialogKey(), false);
}
}
