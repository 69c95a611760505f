#pragma once

#include "BaseRadialEventIcon.h"

namespace Common
{
class CollectionEventOrganizer;

// For events that collect something in levels.
class CollectionEventRadialEventIcon : public BaseRadialEventIcon
{
protected:
    void SetUpIconInternal() override;
    StepProgress GetStepProgress() const override;
    int GetFinalStepIndex() const override;
    int CountReadySteps() const override;
    Gain GetGain(const EventLastGameProgressData& lastProgressData) const override;
    bool HasCeasedCollecting() const override;

private:
    CollectionEventOrganizer& GetCollection() const;

    FIELDS_OF(BaseRadialEventIcon)
};
}
