#pragma once

#include "IceMachineObstacle.h"

namespace Match3
{
// An ice machine with a pipe to chew on. Only powerups and consumables make it bite.
class SteelPipeObstacle : public IceMachineObstacle
{
public:
    bool MindsOnlyPowerups() const override { return true; }
    void SetKindValues() override;

private:
    FIELDS_OF(IceMachineObstacle)
};
}
