/*
 * Saves the cameras' depths, then overrides and restores them. Remember comes first, and calling
 * it again discards the earlier depths.
 */
#include "CameraDepths.h"

namespace Common
{
void CameraDepths::Remember(const std::vector<Ref<Camera>>& cameras)
{
    _places.clear();
    for (const Ref<Camera>& camera : cameras)
        if (camera)
            _places.push_back({camera, camera->Depth});
}

void CameraDepths::PushBack(int depth)
{
    // A camera that is gone uses up no depth: from 5, the two that are left get 5 and 4.
    for (const Place& place : _places)
        if (place.Which)
            place.Which->Depth = depth--;
}

void CameraDepths::Restore()
{
    for (const Place& place : _places)
        if (place.Which)
            place.Which->Depth = place.Depth;
}
}
