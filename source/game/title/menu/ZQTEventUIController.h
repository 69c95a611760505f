#pragma once

#include "engine/world/Component.h"

class InGameEventIcon;

// The jam session on the main menu: its icon, and its dialog by itself when a session has begun.
class ZQTEventUIController : public Component
{
public:
    static inline Ref<ZQTEventUIController> Instance;

    bool CanStartJamSession() const;
    void StartJamSession();
    void UpdateJamSessionUI();

    void OnCreated() override;
    void OnStarted() override;

private:
    Ref<InGameEventIcon> _jamSessionEventIcon;

    void IntroduceJamSession();

    FIELDS(_jamSessionEventIcon)
};
