#include "EventLeaderboardDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/EventDialogFactory.h"

REGISTER_COMPONENT(Common::EventLeaderboardDialog)

namespace Common
{
void EventLeaderboardDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventLeaderboardDialog::SetUpDialog(eventID, originIcon);
    if (SetUpLeaderboard())
        SetUpDialogInternal();
}

Task<> EventLeaderboardDialog::SetUpDialogInternal()
{
    const Ref<EventLeaderboardDialog> self(this);
    ShowBoard();
    Show(_loadingPanel, true);
    Show(_offlinePanel, false);
    const std::shared_ptr<EventLeaderboardMode> mode = LeaderboardOrganizer::Find(_eventID)->ShareLeaderboardMode();
    co_await mode->UpdateLeaderboardData();
    if (!self)
        co_return;
    Show(_loadingPanel, false);
    ShowBoard();
}

void EventLeaderboardDialog::ShowBoard()
{
    const LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID);
    if (!organizer)
        return;
    Show(_offlinePanel, !SetUpEntryList(*organizer));
    ScrollToUserEntry();
}

void EventLeaderboardDialog::OpenInfoDialog()
{
    const LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID);
    if (!organizer || !EventDialogFactory::Instance)
        return;
    const EventLeaderboardMode& mode = *organizer->LeaderboardMode();
    const LeaderboardInfo own = GetPlayerInfo(mode);
    Action<> comeBack;
    comeBack.Add(this, &EventLeaderboardDialog::OpenDialog);
    HideDialog();
    EventDialogFactory::Instance->OpenEventLeaderboardInstructionDialog(
        _eventID, mode.GetInstructionsDialogKey(), own.GetFormattedScore(), own.GetFormattedRank(), comeBack);
}
}
