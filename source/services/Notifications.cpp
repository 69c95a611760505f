#include "Notifications.h"

#include "engine/world/Phases.h"

namespace
{
StandIn standIn("notifications");
std::vector<Notifications::Notification> scheduled;

AT_START(Phases::AddReset([] { scheduled.clear(); }));
}

bool Notifications::IsPermitted()
{
    return standIn.GetAnswer("permission", "granted") == "granted";
}

Task<Verdict> Notifications::RequestPermission()
{
    return standIn.Ask();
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
