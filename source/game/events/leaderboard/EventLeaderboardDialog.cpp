/*
 * Shows the board that is known at once, then keeps it up to date from a loop that runs as long as
 * the dialog exists. Each lap asks the mode for new data and rebuilds the rows. A failed lap is
 * repeated after a pause, while a good one sleeps until the race is over and then asks a last
 * time.
 */
#include "EventLeaderboardDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/manager/EventDialogFactory.h"

REGISTER_COMPONENT(Common::EventLeaderboardDialog)

namespace Common
{
namespace
{
// In seconds, and used after a failed try alone.
constexpr double TimeBetweenTries = 5;
}

void EventLeaderboardDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventLeaderboardDialog::SetUpDialog(eventID, originIcon);
    if (SetUpLeaderboard())
        SetUpDialogInternal();
}

// Asks until the server answers, so that the race is back as soon as the player is, and once more when it ends: the others
// went on meanwhile.
Task<> EventLeaderboardDialog::SetUpDialogInternal()
{
    // The dialog may be closed during any wait, so this is tested after each one before a member
    // is touched.
    const Ref<EventLeaderboardDialog> self(this);
    // Also true when the dialog is gone, so that the loop wakes up and ends.
    const Until isOver{[self] { return !self || self->IsOver(); }};
    const bool isKnown = ShowBoard();
    Show(_loadingPanel, isKnown);
    Show(_waitingPanel, !isKnown);
    while (self)
    {
        // Read before the request. If the race ends while the answer is on its way, that answer
        // may be too early to be final, so the wait for isOver passes at once and one more lap
        // follows.
        const bool isFinal = IsOver();
        if (const LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID))
            co_await organizer->LeaderboardMode()->UpdateLeaderboardData();
        if (!self)
            break;
        Show(_loadingPanel, false);
        Show(_waitingPanel, false);
        const bool hasAnswered = ShowBoard();
        Show(_offlinePanel, !hasAnswered);
        const RealSeconds pause{TimeBetweenTries};
        if (!hasAnswered)
            co_await pause;
        else if (isFinal)
            break;
        else
            co_await isOver;
    }
}

bool EventLeaderboardDialog::ShowBoard()
{
    const LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID);
    const bool isKnown = organizer && SetUpEntryList(*organizer);
    if (isKnown)
        ScrollToUserEntry();
    return isKnown;
}

void EventLeaderboardDialog::OpenInfoDialog()
{
    const LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID);
    if (!organizer || !EventDialogFactory::Instance)
        return;
    const EventLeaderboardMode& mode = *organizer->LeaderboardMode();
    const LeaderboardInfo own = GetPlayerInfo(mode);
    // A rank of 0 stands for a player who has no place yet.
    const std::string rank = own.GetRankAsNumber() > 0 ? own.GetFormattedRank() : "-";
    Action<> comeBack;
    // Returning from the instructions opens this same dialog again, which is why it is hidden
    // here.
    comeBack.Add(this, &EventLeaderboardDialog::OpenDialog);
    HideDialog();
    EventDialogFactory::Instance->OpenEventLeaderboardInstructionDialog(_eventID, mode.GetInstructionsDialogKey(),
                                                                        own.GetFormattedScore(), rank, comeBack);
}
}
