#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"

// Starts the attribution service, which learns what brought a player here.
class AppsFlyerHandler : public Component
{
public:
    static inline Ref<AppsFlyerHandler> Instance;

    static void Initialize();      // nothing happens without a handler
    static std::string Raf_Link(); // by which a friend comes from this player; "" without an address

    void onConversionDataSuccess(const std::string& conversionData);

    void OnCreated() override;

private:
    static Task<> Begin();
};
