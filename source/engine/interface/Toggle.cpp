/*
 * SetSilently keeps IsOn and both parts in step; Set adds the call of Changed, and only for a new
 * value.
 */
#include "Toggle.h"

REGISTER_COMPONENT(Toggle)

void Toggle::OnCreated()
{
    SetSilently(IsOn);
}

void Toggle::Set(bool on)
{
    if (on == IsOn)
        return;
    SetSilently(on);
    Changed(on);
}

void Toggle::SetSilently(bool on)
{
    IsOn = on;
    if (OnPart)
        OnPart->SetActive(on);
    if (OffPart)
        OffPart->SetActive(!on);
}

void Toggle::Release(bool inside)
{
    if (inside)
        Set(!IsOn);
}
