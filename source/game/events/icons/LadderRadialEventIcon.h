#pragma once

#include "BaseRadialEventIcon.h"

namespace Common
{
class StepLadder;

// For events whose steps are filled one after another.
class LadderRadialEventIcon : public BaseRadialEventIcon
{
protected:
    virtual StepLadder GetLadder() const = 0;

    StepProgress GetStepProgress() const override;
    int GetFinalStepIndex() const override;
    int CountReadySteps() const override;

    FIELDS_OF(BaseRadialEventIcon)
};
}
