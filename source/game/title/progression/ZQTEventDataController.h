#pragma once

#include "JamSessionScriptableObject.h"
#include "engine/world/Component.h"

// Holds the settings of the jam session for the whole run of the game.
class ZQTEventDataController : public Component
{
public:
    static inline Ref<ZQTEventDataController> Instance;

    const JamSessionScriptableObject* JamSessionData() const { return _jamSessionData.Get(); }

    void OnCreated() override;

private:
    Asset<JamSessionScriptableObject> _jamSessionData;

    FIELDS(_jamSessionData)
};
