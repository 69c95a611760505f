/*
 * Binds the age gate to the platform's age signals: the override starts Ask, a coroutine that
 * reports through the base class's static callback.
 */
#pragma once

#include "PlatformBindingInterface.h"

#include "engine/world/Task.h"

namespace UserAgeGate
{
// Asks the platform's age signals.
class AndroidAgeSignalsBindings : public PlatformBindingInterface
{
public:
    using PlatformBindingInterface::PlatformBindingInterface;

protected:
    void _PlatformRequestProcess(int MinimumAge, bool DefaultValue, int AgeRequestId) override;

private:
    static Task<> Ask(int minimumAge, int ageRequestId);
};
}
