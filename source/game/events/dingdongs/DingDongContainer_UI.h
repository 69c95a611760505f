#pragma once

#include "engine/world/Component.h"

#include <vector>

namespace Common
{
// Places for ding-dongs, taken one after another.
class DingDongContainer_UI : public Component
{
public:
    void SetActiveSpaces(int numSpaces);
    bool IsSpotAvailable() const;
    Object* GetAvailableSpace(); // only while there is one

private:
    int _maxIconsPerRow = 2;
    std::vector<Ref<Object>> _rewardRows;
    std::vector<Ref<Object>> _rewardSpots;
    int _numIconsUsed = 0;

    FIELDS(_maxIconsPerRow, _rewardRows, _rewardSpots)
    WATCH(_numIconsUsed)
};
}
