#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Lets content react to the beginning and end of an object.
class LifecycleEventTrigger : public Component
{
public:
    void OnStarted() override { _onStartEvent(); }
    void OnDestroyed() override { _onDestroyEvent(); }

private:
    Action<> _onStartEvent;
    Action<> _onDestroyEvent;

    FIELDS(_onStartEvent, _onDestroyEvent)
};
}
