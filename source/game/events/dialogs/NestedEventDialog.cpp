/*
 * Remembers at opening whether another popup was open and whether the event's dialog counted as
 * open, and uses both at closing.
 */
#include "NestedEventDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/BaseEventOrganizer.h"

namespace Common
{
void NestedEventDialog::OpenDialog()
{
    const BaseEventOrganizer* organizer = GetOrganizer();
    // Both are read before the base opens this dialog, which could change the answers.
    _isNested = PopupManager::Instance && PopupManager::Instance->IsPopupOpen();
    _wasEventOpen = organizer && organizer->DialogIsOpen();
    BaseEventDialog::OpenDialog();
}

void NestedEventDialog::CloseDialog()
{
    if (_isNested)
        DestroyDialog();
    else
        BaseEventDialog::CloseDialog();
    // Comes last, so it overrides whatever closing did to the flag.
    if (BaseEventOrganizer* organizer = GetOrganizer())
        organizer->SetDialogIsOpen(_wasEventOpen);
}
}
