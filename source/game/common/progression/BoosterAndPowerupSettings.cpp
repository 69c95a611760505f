/*
 * Finds an item by its NumKey, not its place; the first match wins.
 */
#include "BoosterAndPowerupSettings.h"

#include <algorithm>

namespace Common
{
const BoosterOrPowerupInfo* FindItem(const ItemInfos& items, int numKey)
{
    const auto item = std::ranges::find(items, numKey, &BoosterOrPowerupInfo::NumKey);
    return item == items.end() ? nullptr : &*item;
}
}
