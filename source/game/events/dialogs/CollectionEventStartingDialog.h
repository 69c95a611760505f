#pragma once

#include "BaseCollectionEventDialog.h"

#include "engine/interface/TextName.h"

namespace Common
{
// Introduces an event: what to collect, and what for.
class CollectionEventStartingDialog : public BaseCollectionEventDialog
{
public:
    void OpenEventDialog();

protected:
    void SetUpContent(CollectionEventOrganizer& organizer) override;
    virtual std::string CreateEventDescription(const CollectionEventOrganizer& organizer) const;

private:
    Ref<Object> _grandPrizeRewardIconParent;
    Ref<Text> _eventDescription;
    TextName<"events"> _eventDescriptionString; // how many, of what, for how many, of what

    FIELDS_OF(BaseCollectionEventDialog, _grandPrizeRewardIconParent, _eventDescription, _eventDescriptionString)
    OPERATIONS_OF(BaseEventDialog, OpenEventDialog)
};
}
