#pragma once

#include "PieceInfo.h"
#include "engine/world/Component.h"

#include <map>

namespace Match3
{
struct LevelConfigFile;
struct ObstaclePieceBoardLimit;

// Lets the pieces that the goals ask for come into play without flooding the board.
class ObstaclePieceGoalTracker : public Component
{
public:
    static inline Ref<ObstaclePieceGoalTracker> Instance;

    void Init(std::vector<PieceInfo>& availableTypes, const LevelConfigFile& config);
    // A piece of this kind was made.
    void CalculateForSpawn(std::vector<PieceInfo>& availableTypes, PieceInfo info, int value);
    void IncrementNumActive(PieceType pieceType, int value);
    // Where the kinds that are still wanted stand in the list.
    std::vector<int> GetGoalIndices(const std::vector<PieceInfo>& availableTypes) const;
    bool HasReachedPercentageLimit() const { return _totalActive >= _numValidTiles; }
    bool HasReachedSpecificLimit(const PieceInfo& info, bool columnSpecified) const;
    int GetObstaclePieceBoardLimit(const PieceInfo& info, bool columnSpecified) const;

    void OnCreated() override;

private:
    std::vector<std::pair<PieceInfo, int>> _obstaclePieceGoalCounts; // still to appear, in the order of the goals
    int _numValidTiles = 0;                                          // the most that may be on the board at once
    int _totalActive = 0;
    std::map<PieceType, int> _obstaclePieceActiveCounts;
    std::vector<ObstaclePieceBoardLimit> _obstaclePieceBoardLimits;

    WATCH(_numValidTiles, _totalActive)
};
}
