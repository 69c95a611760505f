#include "InGameStats.h"

namespace Common
{
void InGameStats::OnCreated()
{
    if (Instance)
    {
        GetObject().Destroy();
        return;
    }
    Instance = this;
    GetObject().MakePersistent();
}
}

REGISTER_COMPONENT(Common::InGameStats)
