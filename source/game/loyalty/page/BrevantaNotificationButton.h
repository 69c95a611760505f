#pragma once

#include "engine/world/Component.h"

// The dot on the way to the loyalty page, until the player has been there.
class BrevantaNotificationButton : public Component
{
public:
    static constexpr const char* PageSeenKey = "BREVANTA_PAGE_SEEN";

    static void HideButton();
    static void ShowButton();
    static bool HasPageBeenSeen();

    void OnStarted() override;
};
