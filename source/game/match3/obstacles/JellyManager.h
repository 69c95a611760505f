#pragma once

#include "JellySpawnOrigin.h"

#include "engine/world/Component.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/board/Match.h"
#include "game/match3/input/Directions.h"

#include <map>

namespace Match3
{
class JellyObstacle;
class Tile;

// Spreads jelly over the board: a match takes it along to all its tiles, a powerup to whatever it strikes. Each jelly
// that is added counts for the goal, and once the goal is met no more is.
class JellyManager : public Component, public BoardListener
{
public:
    static inline Ref<JellyManager> Instance;

    // The spawner is the id of the match, powerup or consumable that brings it: jellies of one appear one after another.
    void SpawnJelly(Tile* tile, std::uint64_t spawner, JellySpawnOrigin origin, bool checkForObstacles);
    // Grows from behind, seen the way its bringer travels.
    void SpawnJelly(Tile* tile, std::uint64_t spawner, Directions travel, bool checkForObstacles);
    // None for jelly that lies under something, when obstacles are checked.
    bool HasTileWithJelly(const Tile* tile, bool checkForObstacles) const;
    // A new jelly's own call: a tile holds only one.
    void AddJellyObstacle(JellyObstacle& jelly);

    void OnBoardBuilt(const LevelConfigFile& config) override;
    void OnBoardCleared() override;
    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

private:
    struct JellyAnimationSequence
    {
        std::size_t Index = 0; // the one that grows now
        std::vector<Ref<JellyObstacle>> Jellies;
    };

    std::vector<Ref<JellyObstacle>> _jelliesToAssess; // new to the board: edges change around them
    std::map<std::uint64_t, JellyAnimationSequence> _animationSequenceDict; // by spawner

    void HandleMatches(const std::vector<SharedMatch>& matches, const std::vector<Ref<Tile>>& swappedTiles,
                       bool automatch);
    void BuildBorders();
    static bool Advance(JellyAnimationSequence& sequence);
};
}
