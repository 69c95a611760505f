#pragma once

#include "engine/world/Object.h"

namespace Common
{
// For what exists once and survives scene changes. False for a later one, whose whole object then goes.
template <class T>
bool BecomeInstance(Ref<T>& instance, T& self)
{
    if (instance)
    {
        self.GetObject().Destroy();
        return false;
    }
    instance = &self;
    self.GetObject().MakePersistent();
    return true;
}
}
