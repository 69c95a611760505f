/*
 * Tells the player how a race ended and lets him take what his rank won. Opening reads the board
 * again, and _areResultsKnown keeps whether that worked: the one button then either claims or
 * repeats the request. Both the button and putting the dialog aside can lead to Claim, which
 * closes the dialog as soon as the claim is settled and leaves it open otherwise.
 */
#include "EventLeaderboardResultsDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"

REGISTER_COMPONENT(Common::EventLeaderboardResultsDialog)

namespace Common
{
void EventLeaderboardResultsDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventLeaderboardDialog::SetUpDialog(eventID, originIcon);
    if (SetUpLeaderboard())
        ShowResults();
}

Task<> EventLeaderboardResultsDialog::ShowResults()
{
    const Ref<EventLeaderboardResultsDialog> self(this);
    _isOverWhenSeen = false;
    Write(_resultText, "");
    SetUpEntryList(*LeaderboardOrganizer::Find(_eventID)); // the player's own row is seen at once
    SetBusy(true);
    co_await LeaderboardOrganizer::Find(_eventID)->LeaderboardMode()->UpdateLeaderboardData();
    // While the request ran, the dialog may have gone or the event may have ended, so both are
    // looked up anew before any member is touched.
    const LeaderboardOrganizer* const organizer = self ? LeaderboardOrganizer::Find(_eventID) : nullptr;
    if (!organizer)
        co_return;
    // This empties the status text, so it has to come before ShowOffline, whose message it would
    // wipe out.
    SetBusy(false);
    _areResultsKnown = SetUpEntryList(*organizer);
    ScrollToUserEntry();
    const EventLeaderboardMode& mode = *organizer->LeaderboardMode();
    const int rank = GetPlayerInfo(mode).GetRankAsNumber();
    if (!_areResultsKnown)
        ShowOffline();
    // Without a rank the result text stays empty and putting the dialog aside just closes it.
    if (!_areResultsKnown || rank <= 0)
        co_return;
    // A rank without a prize is claimed as well, as the race must be settled; only the texts
    // differ.
    const bool hasWon = mode.GetRankPrizeStep(rank);
    _isOverWhenSeen = true;
    Write(_resultText, Texts::Get("events", hasWon ? "ResultsPrize" : "ResultsNoPrize",
                                  {{"0", EventLeaderboardEntry::FormatRank(rank)}}));
    Write(_claimText, Texts::Get("events", hasWon ? "Collect" : "GotIt"));
}

void EventLeaderboardResultsDialog::SetBusy(bool isBusy)
{
    SetUsable(_claimButton, !isBusy);
    SetCloseButtonsInteractable(!isBusy);
    ShowStatus(isBusy ? Texts::Get("events", "ResultsWait") : "");
}

// An empty status brings the list back. The offline picture is hidden each time, so ShowOffline
// shows it after this call.
void EventLeaderboardResultsDialog::ShowStatus(const std::string& status)
{
    Write(_statusText, status);
    Show(_offlinePicture, false);
    Show(_leaderboardScrollRect->Content, status.empty());
}

void EventLeaderboardResultsDialog::ShowOffline()
{
    ShowStatus(Texts::Get("events", "ResultsOffline"));
    Show(_offlinePicture, true);
    Write(_claimText, Texts::Get("events", "TryAgain"));
}

void EventLeaderboardResultsDialog::ClaimRewards()
{
    if (!LeaderboardOrganizer::Find(_eventID))
        CloseDialog();
    else if (_areResultsKnown)
        Claim();
    else
        ShowResults();
}

void EventLeaderboardResultsDialog::PutAside()
{
    if (std::exchange(_isOverWhenSeen, false)) // once: without the server, the next tap closes it all the same
        Claim();
    else
        CloseDialog();
}

Task<> EventLeaderboardResultsDialog::Claim()
{
    const Ref<EventLeaderboardResultsDialog> self(this);
    SetBusy(true);
    EventLeaderboardMode& mode = *LeaderboardOrganizer::Find(_eventID)->LeaderboardMode();
    const bool isSettled = co_await mode.ClaimRewards("eventLeaderboard", _eventID);
    if (!self)
        co_return;
    SetBusy(false);
    // _areResultsKnown is still true here, so the next press of the button claims again and
    // doesn't read the board.
    if (!isSettled)
    {
        ShowOffline();
        co_return;
    }
    // Looked up before the dialog closes, since _eventID may be gone with it afterwards.
    LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID);
    CloseDialog();
    if (organizer)
        organizer->UpdateEventProgress_Manual(); // which shows the prize
}
}
