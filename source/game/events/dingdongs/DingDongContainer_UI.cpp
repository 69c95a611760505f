/*
 * Shows as many places as asked for and hands them out in order, never taking one back.
 */
#include "DingDongContainer_UI.h"

REGISTER_COMPONENT(Common::DingDongContainer_UI)

namespace Common
{
void DingDongContainer_UI::SetActiveSpaces(int numSpaces)
{
    // A row shows once its first place is needed: with 2 per row and 3 places, rows 0 and 1.
    for (int row = 0; row < static_cast<int>(_rewardRows.size()); ++row)
        _rewardRows[row]->SetActive(row * _maxIconsPerRow < numSpaces);
    for (int spot = 0; spot < static_cast<int>(_rewardSpots.size()); ++spot)
        _rewardSpots[spot]->SetActive(spot < numSpaces);
}

bool DingDongContainer_UI::IsSpotAvailable() const
{
    return _numIconsUsed < static_cast<int>(_rewardSpots.size()) && _rewardSpots[_numIconsUsed]->IsActive();
}

Object* DingDongContainer_UI::GetAvailableSpace()
{
    return _rewardSpots.at(_numIconsUsed++);
}
}
