#pragma once

#include "LadderRadialEventIcon.h"

namespace Common
{
class WatchAdsEventOrganizer;

// For events that are filled by watching adverts. Nobody waits for it: one thing flies in for each advert.
class WatchAdsEventRadialEventIcon : public LadderRadialEventIcon
{
protected:
    StepLadder GetLadder() const override;
    Gain GetGain(const EventLastGameProgressData&) const override { return {1, 1}; }
    bool HasCeasedCollecting() const override;

private:
    WatchAdsEventOrganizer& GetAdverts() const;

    FIELDS_OF(LadderRadialEventIcon)
};
}
