/*
 * Declares the radial icon of the season pass, which replaces the base's sources for steps, gains
 * and notifiers.
 */
#pragma once

#include "BaseRadialEventIcon.h"

namespace Common
{
class SeasonPassEventOrganizer;

// For the season; its ring goes on with the looping track.
class SeasonPassRadialEventIcon : public BaseRadialEventIcon
{
public:
    void UpdateNotifiers() override;
    // Expiry takes the same path as any refresh, since UpdateNotifiers itself asks the season
    // whether it has expired.
    void ShowExpiredState() override { UpdateNotifiers(); }

protected:
    void SetUpIconInternal() override;
    StepProgress GetStepProgress() const override;
    int GetFinalStepIndex() const override;
    int CountReadySteps() const override;
    Gain GetGain(const EventLastGameProgressData& lastProgressData) const override;
    bool HasCeasedCollecting() const override;

private:
    SeasonPassEventOrganizer& GetSeason() const;

    FIELDS_OF(BaseRadialEventIcon)
};
}
