/*
 * Checks that a configured collection event names an icon that fits its place and dialogs that can
 * show it; the starting dialog may be left out. These checks report through `rules`, and the
 * result returned is that of the base class.
 */
#include "CollectionEventDataScriptableObject.h"

#include "game/events/EventRules.h"
#include "game/events/dialogs/BaseCollectionEventDialog.h"
#include "game/events/icons/CollectionEventRadialEventIcon.h"
#include "game/events/icons/EventProgressBar.h"

namespace Common
{
bool CollectionEventDataScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    if (IconLocation() == Common::IconLocation::PROGRESSBAR)
        rules.NeedIcon<EventProgressBar>("/_eventIconKey", EventIconKey());
    else
        rules.NeedIcon<CollectionEventRadialEventIcon>("/_eventIconKey", EventIconKey());
    rules.NeedDialog<BaseCollectionEventDialog>("/_eventDialogKey", EventDialogKey());
    rules.NeedDialogIfAny<BaseCollectionEventDialog>("/_startingDialogKey", StartingDialogKey());
    return EventDataWithSteps::RemoteConfigIsValid(rules);
}
}
