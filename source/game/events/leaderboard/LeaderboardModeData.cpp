/*
 * Checks the settings of a leaderboard and states each need to the rules under the path of its
 * field. The board, icon, event dialog, claim dialog and prizes are required, while the starting
 * and instruction dialogs may be left out.
 */
#include "LeaderboardModeData.h"

#include "EventLeaderboardDialog.h"
#include "EventLeaderboardResultsDialog.h"
#include "EventLeaderboardStartingDialog.h"
#include "LeaderboardEventIcon.h"

#include "game/events/EventRules.h"
#include "game/events/dialogs/LeaderboardInstructionsDialog.h"

#include <fmt/format.h>

namespace Common
{
bool LeaderboardModeCollectionEventData::RemoteConfigIsValid(EventRules& rules) const
{
    rules.Need(!LeaderboardID.empty(), "/LeaderboardID", "it has no board");
    rules.NeedIcon<LeaderboardEventIcon>("/EventIconKey", EventIconKey);
    rules.NeedDialog<EventLeaderboardDialog>("/EventDialogKey", EventDialogKey);
    rules.NeedDialog<EventLeaderboardResultsDialog>("/RewardClaimDialogKey", RewardClaimDialogKey);
    rules.NeedDialogIfAny<EventLeaderboardStartingDialog>("/StartingDialogKey", StartingDialogKey);
    rules.NeedDialogIfAny<LeaderboardInstructionsDialog>("/InstructionDialogKey", InstructionDialogKey);
    rules.Need(!Rewards.empty(), "/Rewards", "it has no prizes");
    // The index becomes part of the path, so the second prize is checked as
    // /Rewards/1/_stepRewards. An empty list skips the loop and is caught by the need above.
    for (std::size_t tier = 0; tier < Rewards.size(); ++tier)
        rules.NeedRewards(fmt::format("/Rewards/{}/_stepRewards", tier), Rewards[tier].StepRewards());
    return rules.AllHold();
}
}
