#include "Notifications.h"

#include "engine/world/Phases.h"

namespace
{
StandIn notificationService("notifications");
std::vector<Notifications::Notification> scheduled;

AT_START(Phases::AddReset([] { scheduled.clear(); }));
}

bool Notifications::IsAvailable()
{
    return notificationService.GetAnswer("device", "none") != "none";
}

bool Notifications::IsPermitted()
{
    return notificationService.GetAnswer("permission", "granted") == "granted";
}

Task<Verdict> Notifications::RequestPermission()
{
    return notificationService.Ask();
}

void Notifications::Schedule(Notification notification)
{
    scheduled.push_back(std::move(notification));
}

void Notifications::CancelAll()
{
    scheduled.clear();
}

const std::vector<Notifications::Notification>& Notifications::GetScheduled()
{
    return scheduled;
}
