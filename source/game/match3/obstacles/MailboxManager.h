#pragma once

#include "engine/world/Component.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/goals/GoalType.h"

#include <map>

namespace Match3
{
// Counts what mailboxes, cookie jars and ufo launchers hand out. All that serve one goal share its count.
class MailboxManager : public Component, public BoardListener
{
public:
    static inline Ref<MailboxManager> Instance;

    // How many items the goal still needs: without those that are queued, or for closing only without those that have
    // left.
    int GetRemaining(GoalType goalType, bool checkForClose);
    void AddToQueue(GoalType goalType) { ++_queuedDict[goalType]; }
    void Spawn(GoalType goalType); // a queued one has left
    void Reset();

    void OnBoardCleared() override { Reset(); }
    void OnCreated() override { Instance = this; }

private:
    std::map<GoalType, int> _spawnedDict;
    std::map<GoalType, int> _queuedDict;
};
}
