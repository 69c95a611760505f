#include "InGameStats.h"

#include "game/common/singletons/BecomeInstance.h"

namespace Common
{
void InGameStats::OnCreated()
{
    BecomeInstance(Instance, *this);
}
}

REGISTER_COMPONENT(Common::InGameStats)
