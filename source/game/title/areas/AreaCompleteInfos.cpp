/*
 * Finds an area's chest by walking the whole table.
 */
#include "AreaCompleteInfos.h"

const AreaCompleteInfo* AreaCompleteInfos::FindFor(int areaIndex) const
{
    const AreaCompleteInfo* found = AllAreaCompleteInfos.empty() ? nullptr : &AllAreaCompleteInfos.front();
    // No early exit, so a later duplicate can win.
    for (const AreaCompleteInfo& info : AllAreaCompleteInfos)
        if (info.AreaNumber == areaIndex)
            found = &info;
    return found;
}
