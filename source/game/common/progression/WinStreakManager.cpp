/*
 * Keeps the bonus streak from before SetWinStreaks takes in the level's result, and passes
 * completion on to the listeners.
 */
#include "WinStreakManager.h"

#include "ProgressionHandler.h"

namespace Common
{
void WinStreakManager::OnComplete()
{
    _onCompleteSpawnAction();
}

void WinStreakManager::SetWinStreak(bool didWin)
{
    if (!ProgressionHandler::Exists())
        return;
    ProgressionHandler& player = *ProgressionHandler::Instance();
    PreviousStreak = player.GetTempCachedBonusWinStreak();
    player.SetWinStreaks(didWin);
}
}
