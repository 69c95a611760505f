#include "ZQTNakamaLeaderboardManager.h"

#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"

REGISTER_COMPONENT(ZQTNakamaLeaderboardManager)

// A row takes the player's new name only when its score changes: hence two writes.
Task<> ZQTNakamaLeaderboardManager::UpdateAllGlobalBoards()
{
    for (const int above : {0, 1})
    {
        const Ref<ZQTProgressionHandler> player = ZQTProgressionHandler::ZQTInstance;
        const int levels = player ? player->GetLevelsCompleted(StatDescriptions::GAME_MODE) : 0;
        co_await UpdateLeaderboardAsync(StatDescriptions::GLOBAL_LEADERBOARD, levels + above, BoardOperator::Set);
    }
    Refresh();
}
