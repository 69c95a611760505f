/*
 * Sorts the areas by starting level on the first request; areas with equal levels keep their
 * order.
 */
#include "MetaAreasScriptableObject.h"

#include <algorithm>

const std::vector<MetaAreaData>& MetaAreasScriptableObject::GetSortedAreaData() const
{
    if (!_sorted)
        std::ranges::stable_sort(_metaAreas, {}, &MetaAreaData::StartingLevel);
    _sorted = true;
    return _metaAreas;
}
