#pragma once

#include "BaseRadialEventIcon.h"

namespace Common
{
class WatchAdsEventOrganizer;

// For events that are filled by watching adverts. Nobody waits for it: one thing flies in for each advert.
class WatchAdsEventRadialEventIcon : public BaseRadialEventIcon
{
protected:
    StepProgress GetStepProgress() const override;
    int GetFinalStepIndex() const override;
    int CountReadySteps() const override;
    Gain GetGain(const EventLastGameProgressData&) const override { return {1, 1}; }
    bool HasCeasedCollecting() const override;

private:
    WatchAdsEventOrganizer& GetAdverts() const;

    FIELDS_OF(BaseRadialEventIcon)
};
}
