/*
 * An icon with a fixed picture that can carry a bubble listing its contents, made only when
 * SetUpDescriptionPanel is called.
 */
#pragma once

#include "BaseEventRewardIcon.h"
#include "EventRewardIconDescription.h"

namespace Common
{
// A closed chest; a tap tells what is inside.
class ChestEventRewardIcon : public BaseEventRewardIcon
{
public:
    void SetIcon(const EventRewardParameter&, bool) override {} // the template has its picture
    // May be called again with other rewards. Returns the bubble, which the icon keeps, or null
    // without a prefab.
    EventRewardIconDescription* SetUpDescriptionPanel(const std::vector<EventRewardParameter>& rewards,
                                                      const Canvas* parentCanvas,
                                                      EventRewardIconDescription::CornerAnchor defaultAnchor);

private:
    Asset<Template> _eventRewardDescriptionPrefab;
    Ref<Object> _descriptionParent;
    // Made at run time, so it is not among the fields below.
    Ref<EventRewardIconDescription> _eventRewardDescriptionInstance;

    FIELDS_OF(BaseEventRewardIcon, _eventRewardDescriptionPrefab, _descriptionParent)
};
}
