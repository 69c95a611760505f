#include "LeaderboardEventDataScriptableObject.h"

namespace Common
{
std::string LeaderboardEventDataScriptableObject::GetFault() const
{
    if (_eventID.empty())
        return "it has no id";
    return HasValidSchedule() ? "" : "its times can't be read";
}
}
