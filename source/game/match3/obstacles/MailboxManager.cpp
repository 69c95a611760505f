/*
 * Keeps two counts per goal, items promised and items handed out, so that several obstacles
 * serving one goal don't give more than it needs.
 */
#include "MailboxManager.h"

#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::MailboxManager)

namespace Match3
{
int MailboxManager::GetRemaining(GoalType goalType, bool checkForClose)
{
    const LevelGoal* goal = Board::Instance->GetLevelConfigFile().GetGoal(goalType);
    if (!goal)
        return 0;
    // With a threshold of 10, 6 spawned and 3 queued, 1 more hit is welcome, but for closing 4 are
    // still to leave. A goal not counted yet starts at 0.
    const int gone = _spawnedDict[goalType] + (checkForClose ? 0 : _queuedDict[goalType]);
    return std::max(goal->GetThreshold() - gone, 0);
}

// Moves one item from queued to spawned, so their sum stays the same. It must follow an AddToQueue
// for the same goal.
void MailboxManager::Spawn(GoalType goalType)
{
    const auto queued = _queuedDict.find(goalType);
    if (queued == _queuedDict.end())
        return Log::Error("Missing queue dict entry for {}", NameOf(goalType));
    --queued->second;
    ++_spawnedDict[goalType];
}

void MailboxManager::Reset()
{
    _spawnedDict.clear();
    _queuedDict.clear();
}
}
