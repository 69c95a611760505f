#pragma once

#include "engine/world/Component.h"

// A booster that was chosen before the level and acts once when it begins.
class Boost : public Component
{
public:
    virtual void Use() = 0;
    virtual bool IsDone() = 0; // nothing of it moves any more; also while it is unused

protected:
    FIELDS()
};
