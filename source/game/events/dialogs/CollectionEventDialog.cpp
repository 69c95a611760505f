/*
 * Builds one panel for each step of the event and scrolls to the current one. The panels must
 * exist before scrolling, since InstantiateStepPanels is what finds the current panel.
 * OpenStartingDialog swaps to the introduction of the same event.
 */
#include "CollectionEventDialog.h"

#include "CollectionEventStepPanel.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "game/common/ui/ScrollTo.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/kinds/CollectionEventOrganizer.h"

REGISTER_COMPONENT(Common::CollectionEventDialog)

namespace Common
{
void CollectionEventDialog::SetUpContent(CollectionEventOrganizer& organizer)
{
    InstantiateStepPanels(organizer, organizer.GetCurrentEventStepIndex());
    ScrollToCurrentStep();
}

void CollectionEventDialog::InstantiateStepPanels(const CollectionEventOrganizer& organizer, int currentStepIndex)
{
    const auto& steps = organizer.CollectionEventData().CollectionEventSteps();
    const int last = static_cast<int>(steps.size()) - 1;
    for (int index = 0; index <= last; ++index)
    {
        auto* panel = Object::Create(*_collectionStepPanel, _collectionStepsParent).Get<CollectionEventStepPanel>();
        // Each new panel goes before the earlier ones: steps 0, 1 and 2 end up in the order 2, 1,
        // 0.
        panel->GetObject().SetSiblingIndex(0); // the way leads up
        panel->SetUpCollectionStepPanel(steps[index].StepRewards(), index, currentStepIndex, last, _reverseCount);
        if (index == currentStepIndex)
            _currentStepPanel = panel;
    }
}

void CollectionEventDialog::ScrollToCurrentStep()
{
    // Without a panel for the current step, as when the index lies outside the steps, the view
    // stays where it is.
    if (_currentStepPanel)
        _eventScrollRect->SetNormalizedPosition(
            {0, GetScrollPositionFor(*_eventScrollRect, _currentStepPanel->GetObject())});
}

void CollectionEventDialog::OpenStartingDialog()
{
    if (const BaseEventOrganizer* organizer = GetOrganizer())
        SwapTo(organizer->BaseEventData().StartingDialogKey());
}
}
