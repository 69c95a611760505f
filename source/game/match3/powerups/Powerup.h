#pragma once

#include "engine/world/Component.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/obstacles/JellyManager.h"

#include <set>

namespace Match3
{
class Piece;
class Tile;

using TileSet = std::set<Ref<Tile>>;

// What a powerup piece turns into when it fires: the piece hides, and this does the work on the board.
class Powerup : public Component
{
public:
    Match3::BoardPos BoardPos;      // where it fires
    std::set<Ref<Piece>> PiecesHit; // each of them once

    // Hits what can be reached on one cell: the obstacle on top, and the piece unless it is locked in. A piece keeps its
    // tile until `destroyEvent` is called; without one it goes at once.
    void Match(Match3::BoardPos boardPos, Action<>* destroyEvent, Referable* source, bool allowMultihitPieces);
    // The piece alone.
    void MatchIgnoreObstacles(Piece* piece, Referable* source, Action<>* destroyEvent, int numHits,
                              bool doColorMatchSfx);

    void OnDestroyed() override;

protected:
    Action<> _destroyEvent; // the pieces that it exploded wait for this

    // Lets them go; also when it ends early, so that no hidden piece keeps its tile.
    void DestroyExplodedPieces();
    void PlaceOnTile();
    // An obstacle of several tiles that this hit will break takes it once. Answers its tiles.
    static std::vector<Ref<Tile>> GetTilesOfBreakingObstacle(const Tile& tile);

    // Powerups that begin on jelly spread it.
    bool StandsOnJelly() const;
    template <class Origin>
    void SpreadJellyTo(Tile* tile, Origin origin, bool checkForObstacles = true) const
    {
        if (JellyManager::Instance)
            JellyManager::Instance->SpawnJelly(tile, Id(), origin, checkForObstacles);
    }

    static void PlaySfx(const std::string& id, bool loop = false);
    static void PlaySingleInstanceSfx(const std::string& id, bool loop = false); // starts anew
    static void StopSfx(const std::string& id);

    WATCH(BoardPos)
};
}
