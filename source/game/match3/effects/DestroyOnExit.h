#pragma once

#include "engine/world/Component.h"

namespace Match3
{
// A part of an effect that ends with its animation: when the animator leaves the state of this number.
class DestroyOnExit : public Component
{
public:
    int State = 1;

    void OnStarted() override;

private:
    void OnStateExited(int state);

    FIELDS(State)
};
}
