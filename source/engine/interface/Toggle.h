#pragma once

#include "Control.h"

// A switch that each tap turns over.
class Toggle : public Control
{
public:
    bool IsOn = false;
    Ref<Object> OnPart;   // shown while on
    Ref<Object> OffPart;  // shown while off
    Action<bool> Changed; // also when code sets another value

    void Set(bool on);
    void SetSilently(bool on);

    void OnCreated() override;
    void Release(bool inside) override;

private:
    FIELDS_OF(Control, IsOn, OnPart, OffPart, Changed)
};
