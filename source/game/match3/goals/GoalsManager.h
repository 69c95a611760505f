#pragma once

#include "GoalType.h"

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceType.h"

#include <map>

namespace Match3
{
class Match3GameSettings;

// Counts the progress towards the level's goals during one attempt.
class GoalsManager : public Component, public BoardListener
{
public:
    using GoalType = Match3::GoalType;
    static inline Ref<GoalsManager> Instance;

    void Increment(GoalType goalType, PieceType colorType, int val);
    int GetCurrentVal(GoalType goalType, PieceType colorType, int defaultVal = 0) const;
    void Reset() { _stats.clear(); }
    void OnBoardCleared() override { Reset(); }

    static bool IsAlwaysColorlessGoal(GoalType goalType);                        // ducks
    static Asset<Picture> GetGoalSprite(GoalType goalType, PieceType colorType); // in the level being played
    static Asset<Picture> GetGoalSprite(const Match3GameSettings& settings, GoalType goalType, PieceType colorType);
    static GoalType GetPieceGoal(PieceType pieceType);
    static GoalType GetObstacleGoal(ObstacleType obstacleType);

    void OnCreated() override;

private:
    std::map<std::string, int> _stats;

    // Colours that are no goal of their own count for the goal of any colour.
    std::string GetGoalKey(GoalType goalType, PieceType colorType) const;

    WATCH(_stats)
};
}
