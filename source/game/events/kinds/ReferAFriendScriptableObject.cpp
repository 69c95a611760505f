/*
 * Checks the icon and dialog of the friend event, then goes straight to the base event's check,
 * past that of the collection event it derives from.
 */
#include "ReferAFriendScriptableObject.h"

#include "game/events/EventRules.h"
#include "game/events/icons/SimpleEventIcon.h"
#include "game/title/events/ReferAFriendDialogController.h"

namespace Common
{
bool ReferAFriendScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    rules.NeedIcon<SimpleEventIcon>("/_eventIconKey", EventIconKey());
    rules.NeedDialog<ReferAFriendDialogController>("/_eventDialogKey", EventDialogKey());
    return BaseEventDataScriptableObject::RemoteConfigIsValid(rules);
}
}
