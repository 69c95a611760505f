#pragma once

#include "BaseCollectionEventDialog.h"

#include "engine/world/Template.h"

class ScrollView;

namespace Common
{
class CollectionEventStepPanel;

// All steps of an event, one above the other, with the current one in the middle.
class CollectionEventDialog : public BaseCollectionEventDialog
{
public:
    void OpenStartingDialog();

protected:
    void SetUpContent(CollectionEventOrganizer& organizer) override;
    virtual void InstantiateStepPanels(const CollectionEventOrganizer& organizer, int currentStepIndex);

private:
    Ref<ScrollView> _eventScrollRect;
    Ref<Object> _collectionStepsParent;
    Asset<Template> _collectionStepPanel;
    bool _reverseCount = false; // the first step has the highest number
    Ref<CollectionEventStepPanel> _currentStepPanel;

    void ScrollToCurrentStep();

    FIELDS_OF(BaseCollectionEventDialog, _eventScrollRect, _collectionStepsParent, _collectionStepPanel, _reverseCount)
    OPERATIONS_OF(BaseEventDialog, OpenStartingDialog)
};
}
