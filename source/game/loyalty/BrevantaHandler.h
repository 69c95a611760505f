#pragma once

#include "engine/world/Component.h"
#include "game/loyalty/client/LmxRecords.h"

namespace Brevanta
{
// Starts the partner's loyalty programme with the game. A member of last time is signed in again by himself.
class BrevantaHandler : public Component
{
public:
    static inline Ref<BrevantaHandler> CurrentBrevantaHandlerInstance;
    static BrevantaHandler* Instance() { return CurrentBrevantaHandlerInstance; }

    void Initialize(); // nobody waits for it

    static void ReconnectCallback(ZQ_Lumiscape::eLmxError error);
    static void MemberConsentCallback(ZQ_Lumiscape::eLmxError error);
    static void MemberSummaryCallback(const ZQ_Lumiscape::SummaryData& /*summary*/) {}

    void OnCreated() override;
    void OnDestroyed() override;
};
}
