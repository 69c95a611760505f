/*
 * Tells the listeners that placing is over, then empties the list.
 */
#include "BoostManager.h"

namespace Common
{
void BoostManager::OnCompleteSpawn()
{
    _onCompleteSpawnAction();
    _allBoosts.clear();
}
}
