#pragma once

#include "StandIn.h"
#include "engine/core/DateTime.h"

// Messages that the device shows later, while the game is closed.
class Notifications
{
public:
    struct Notification
    {
        std::string Title;
        std::string Body;
        DateTime DeliveryTime;
        int Badge = 0;
    };

    static bool IsAvailable(); // not on a desktop, where they are only noted
    static bool IsPermitted();
    static Task<Verdict> RequestPermission();

    static void Schedule(Notification notification);
    static void CancelAll();
    static const std::vector<Notification>& GetScheduled();
};
