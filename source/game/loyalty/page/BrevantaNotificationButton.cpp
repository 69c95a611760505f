/*
 * Records in the preferences whether the loyalty page was seen; HideButton and ShowButton change
 * only that record, and OnStarted reads it to switch the object on or off.
 */
#include "BrevantaNotificationButton.h"

#include "engine/device/Preferences.h"

REGISTER_COMPONENT(BrevantaNotificationButton)

void BrevantaNotificationButton::HideButton()
{
    Preferences::SetInteger(PageSeenKey, 1);
}

void BrevantaNotificationButton::ShowButton()
{
    Preferences::SetInteger(PageSeenKey, 0);
}

bool BrevantaNotificationButton::HasPageBeenSeen()
{
    return Preferences::GetInteger(PageSeenKey) == 1;
}

void BrevantaNotificationButton::OnStarted()
{
    GetObject().SetActive(!HasPageBeenSeen());
}
