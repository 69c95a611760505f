#pragma once

#include "Component.h"

// The scheduler behind Component::StartRoutine.
class Routines
{
public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void Stop(const RoutineHandle& handle);
    static void StopAllOf(const Component& owner);
    static void Step(bool atEndOfFrame); // all that are due
    static void Clear();
};
