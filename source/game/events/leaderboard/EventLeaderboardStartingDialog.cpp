/*
 * Fills the dialog that announces a race, with texts and a button that depend on whether the event
 * is in leaderboard mode yet. What the device knows is written at once. If the race is on,
 * FindRank then reads the board and writes score and rank a second time. The button leads on to
 * the board's dialog during the race and back to play before it.
 */
#include "EventLeaderboardStartingDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/GoalIcons.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/rewards/TopPrizeUIController.h"

REGISTER_COMPONENT(Common::EventLeaderboardStartingDialog)

namespace Common
{
void EventLeaderboardStartingDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventLeaderboardDialog::SetUpDialog(eventID, originIcon);
    const LeaderboardOrganizer* const organizer = SetUpLeaderboard();
    if (!organizer)
        return;
    const EventLeaderboardMode& mode = *organizer->LeaderboardMode();
    const bool isOn = organizer->IsInLeaderboardMode();
    Write(_unlockBlurbText, Texts::Get("events", isOn ? "RaceOn" : "RaceAhead"));
    Write(_buttonText, Texts::Get("events", isOn ? "ToTheRace" : "Play"));
    const EventGoalIconParameter* const goal = FindGoalIcon(*organizer);
    if (_goalIcon && goal)
        _goalIcon->Sprite = goal->GoalIcon;
    if (_topPrizeController)
        _topPrizeController->Init(mode.GetTopPrizeChaseRewardParameter());
    SetUpUserInfo(mode, isOn);
    if (isOn)
        FindRank();
}

Task<> EventLeaderboardStartingDialog::FindRank()
{
    const Ref<EventLeaderboardStartingDialog> self(this);
    // Both references are tested after the wait, because the dialog may have been closed or the
    // mode replaced by then.
    const Ref<EventLeaderboardMode> mode = LeaderboardOrganizer::Find(_eventID)->LeaderboardMode();
    co_await mode->UpdateLeaderboardData();
    if (self && mode)
        SetUpUserInfo(*mode, true);
}

void EventLeaderboardStartingDialog::SetUpUserInfo(const EventLeaderboardMode& mode, bool isInLeaderboardMode)
{
    const int rank = GetPlayerInfo(mode).GetRankAsNumber();
    Write(_scoreText, Texts::Number(mode.GetTotalScore()));
    // A rank of 0 or less means no known place, so the text is emptied. The backing also stays
    // hidden before the race is on, even if there is a rank.
    Write(_rankText, rank > 0 ? EventLeaderboardEntry::FormatRank(rank) : "");
    Show(_rankBacking, isInLeaderboardMode && rank > 0);
}

void EventLeaderboardStartingDialog::OnOperatingButtonPress()
{
    const LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID);
    // IsOver is asked first, so the organizer isn't touched when it says yes.
    if (IsOver() || !organizer->IsInLeaderboardMode())
        return OnPlayButtonPress();
    // Key and id are copied before CloseDialog, because the dialog's own members may be gone after
    // it.
    const std::string key = organizer->LeaderboardMode()->GetEventDialogKey();
    const std::string eventID = _eventID;
    CloseDialog();
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->CreateEventDialog(key, eventID, nullptr, false);
}
}
