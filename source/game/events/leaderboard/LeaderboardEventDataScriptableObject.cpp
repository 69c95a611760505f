/*
 * Checks the settings of a race. GetFault returns the first reason against using it, or an empty
 * text, while RemoteConfigIsValid states its needs to the rules and leaves the verdict to the base
 * class, which gets the same rules object.
 */
#include "LeaderboardEventDataScriptableObject.h"

#include "EventLeaderboardDialog.h"
#include "LeaderboardEventIcon.h"

#include "game/events/EventRules.h"

namespace Common
{
std::string LeaderboardEventDataScriptableObject::GetFault() const
{
    if (_eventID.empty())
        return "it has no id";
    return HasValidSchedule() ? "" : "its times can't be read";
}

bool LeaderboardEventDataScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    rules.NeedIcon<LeaderboardEventIcon>("/_eventIconKey", EventIconKey());
    rules.NeedDialog<EventLeaderboardDialog>("/_eventDialogKey", EventDialogKey());
    rules.Need(!_leaderboardModeEventId.empty(), "/_leaderboardModeEventId", "a race needs a name for its score");
    return BaseEventDataScriptableObject::RemoteConfigIsValid(rules);
}
}
