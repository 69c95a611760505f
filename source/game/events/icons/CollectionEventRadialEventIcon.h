/*
 * Declares the radial icon whose numbers come from a collection event's organizer.
 */
#pragma once

#include "LadderRadialEventIcon.h"

namespace Common
{
class CollectionEventOrganizer;

// For events that collect something in levels.
class CollectionEventRadialEventIcon : public LadderRadialEventIcon
{
protected:
    void SetUpIconInternal() override;
    StepLadder GetLadder() const override;
    Gain GetGain(const EventLastGameProgressData& lastProgressData) const override;
    bool HasCeasedCollecting() const override;

private:
    // Throws std::bad_cast when the organizer is of another kind.
    CollectionEventOrganizer& GetCollection() const;

    FIELDS_OF(LadderRadialEventIcon)
};
}
