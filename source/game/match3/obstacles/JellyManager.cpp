/*
 * Puts jelly on tiles and makes it grow in, one jelly after another per spawner. HandleMatches
 * picks the tile that jelly spreads from and calls SpawnJelly for the tiles of the match; that
 * creates the obstacle and queues it under the spawner's id. The new jelly itself calls
 * AddJellyObstacle, which lists it so that the borders around it are rebuilt once. Update then
 * redraws those borders and moves each queue on by at most one step a frame. Clearing the board
 * empties both the list and the queues.
 */
#include "JellyManager.h"

#include "JellyObstacle.h"
#include "ObstacleFactory.h"

#include "game/match3/board/Board.h"
#include "game/match3/matching/MatchHandler.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::JellyManager)

namespace Match3
{
namespace
{
// Takes a null tile and gives null for it, so callers can pass the result of a board lookup or a
// search straight in.
JellyObstacle* GetJelly(const Tile* tile)
{
    return tile ? dynamic_cast<JellyObstacle*>(tile->GetObstacle(ObstacleType::JELLY)) : nullptr;
}

// The side of the target that faces the origin, so that the jelly seems to flow out of it. From
// (3,4) to (1,4) the way is -2 in X, so it grows from the RIGHT. X decides before Y when both
// differ, and a tile measured against itself gives NONE.
JellySpawnOrigin GetSpawnOriginFromMatch(const Tile& originTile, const Tile& targetTile)
{
    const BoardPos way = targetTile.BoardPos - originTile.BoardPos;
    if (way.X != 0)
        return way.X < 0 ? JellySpawnOrigin::RIGHT : JellySpawnOrigin::LEFT;
    if (way.Y != 0)
        return way.Y < 0 ? JellySpawnOrigin::UP : JellySpawnOrigin::DOWN;
    return JellySpawnOrigin::NONE;
}

JellySpawnOrigin GetOriginBehind(Directions travel)
{
    switch (travel)
    {
    case Directions::UP: return JellySpawnOrigin::DOWN;
    case Directions::DOWN: return JellySpawnOrigin::UP;
    case Directions::LEFT: return JellySpawnOrigin::RIGHT;
    case Directions::RIGHT: return JellySpawnOrigin::LEFT;
    case Directions::NONE: break;
    }
    return JellySpawnOrigin::NONE;
}

// A tile holds one jelly at most, whatever the flag says. With checkForObstacles it must also be
// free of obstacles and obstacle pieces; without it, jelly may slip under an obstacle as long as
// the topmost one can be destroyed.
bool CanReceiveJelly(const Tile& tile, bool checkForObstacles)
{
    if (tile.IsMissingTile || GetJelly(&tile))
        return false;
    if (checkForObstacles)
        return !tile.HasObstacle() && !(tile.Piece && tile.Piece->IsObstaclePiece());
    const Obstacle* top = tile.GetObstacleOnTop();
    return !top || top->CanBeDestroyed();
}
}

// The first manager stays the instance; a later one destroys itself and leaves Instance alone.
void JellyManager::OnCreated()
{
    if (Instance)
        return Destroy();
    Instance = this;
}

void JellyManager::OnStarted()
{
    if (MatchHandler::Instance)
        MatchHandler::Instance->PreHandleMatches.Add(this, &JellyManager::HandleMatches);
}

void JellyManager::OnBoardBuilt(const LevelConfigFile&)
{
    // Has to come before BuildBorders, which empties this list. Jelly with no spawn origin has no
    // growth to play and is shown at once.
    for (const Ref<JellyObstacle>& jelly : _jelliesToAssess)
        jelly->StartAnimate();
    BuildBorders();
}

void JellyManager::OnBoardCleared()
{
    // Both hold references to jellies of the old board, which Update would otherwise go on using.
    _jelliesToAssess.clear();
    _animationSequenceDict.clear();
}

// --- Spreading ------------------------------------------------------------------------------------------------------

void JellyManager::SpawnJelly(Tile* tile, std::uint64_t spawner, JellySpawnOrigin origin, bool checkForObstacles)
{
    // Asked anew for each tile, because SpawnIn counts each jelly for the goal as it is added.
    // With one left to reach the goal, a match over three bare tiles gets a single new jelly.
    if (!tile || !GameModeBase::Instance->HasGoalRemaining(GoalType::JELLY, PieceType::NONE) ||
        !CanReceiveJelly(*tile, checkForObstacles))
        return;
    auto* jelly = dynamic_cast<JellyObstacle*>(ObstacleFactory::Instance->CreateObstacle(
        ObstacleType::JELLY, PieceType::NONE, tile->BoardPos.X, tile->BoardPos.Y));
    if (!jelly)
        return;
    // This only notes the side. The growth starts in Advance, when the jellies queued before it
    // under the same spawner are done.
    jelly->SpawnIn(origin);
    // An entry is made together with its first jelly, so a sequence in the dictionary is never
    // empty and Advance can index it without a check.
    _animationSequenceDict[spawner].Jellies.emplace_back(jelly);
}

void JellyManager::SpawnJelly(Tile* tile, std::uint64_t spawner, Directions travel, bool checkForObstacles)
{
    SpawnJelly(tile, spawner, GetOriginBehind(travel), checkForObstacles);
}

bool JellyManager::HasTileWithJelly(const Tile* tile, bool checkForObstacles) const
{
    if (!GetJelly(tile))
        return false;
    // The tile is known to hold jelly here, so there is a topmost obstacle to ask. Jelly counts as
    // open only if it is that one and no obstacle piece lies over it.
    return !checkForObstacles || (tile->GetObstacleOnTop()->GetObstacleType() == ObstacleType::JELLY &&
                                  !(tile->Piece && tile->Piece->IsObstaclePiece()));
}

// Expects the jelly to be on its tile already. If the lookup finds another jelly there, the
// newcomer is taken off and destroyed, so the caller must not touch it after this call.
void JellyManager::AddJellyObstacle(JellyObstacle& jelly)
{
    Tile& tile = *jelly.GetTile();
    if (GetJelly(&tile) == &jelly)
    {
        _jelliesToAssess.emplace_back(&jelly);
        return;
    }
    tile.RemoveObstacle(jelly);
    jelly.GetObject().Destroy();
}

// A match spreads the jelly that lies below it. Without any, a piece that was swapped off jelly brings it along: first to
// where it landed, then over its match. Jelly that came with one match can't be taken away by the next.
void JellyManager::HandleMatches(const std::vector<SharedMatch>& matches, const std::vector<Ref<Tile>>& swappedTiles,
                                 bool /*automatch*/)
{
    // Swapped tiles that a match in this call has already dealt with. It lives across the loop, so
    // that a later match doesn't take their jelly for jelly that lay there before the move.
    std::vector<Ref<Tile>> used;
    for (const SharedMatch& match : matches)
    {
        const auto under = std::ranges::find_if(match->Tiles, &GetJelly);
        const Tile* origin = under == match->Tiles.end() ? nullptr : under->Get();
        if (!origin)
        {
            // The swapped tile that the piece left: it has jelly, and no earlier match of this
            // call has marked it.
            const auto left =
                std::ranges::find_if(swappedTiles, [&](const Ref<Tile>& tile)
                                     { return GetJelly(tile) && std::ranges::find(used, tile) == used.end(); });
            // The other swapped tile. When no tile with jelly was found the test fails for all of
            // them, so one check below covers both cases. If A has jelly and B is bare, left is A
            // and landing is B.
            const auto landing = std::ranges::find_if(swappedTiles, [&](const Ref<Tile>& tile)
                                                      { return left != swappedTiles.end() && tile != *left; });
            if (landing == swappedTiles.end())
                continue;
            // The landing tile grows its jelly from the side of the tile that was left. If
            // SpawnJelly refuses it, the landing tile still serves as the origin for the rest of
            // the match.
            SpawnJelly(*landing, match->Id(), GetSpawnOriginFromMatch(**left, **landing), true);
            used.push_back(*landing);
            origin = *landing;
        }
        for (const Ref<Tile>& tile : match->Tiles)
        {
            // Tiles that have jelly, the origin among them, are turned down by CanReceiveJelly, so
            // the loop needn't skip them. The match id puts all these jellies into one queue, in
            // the order of the tiles.
            SpawnJelly(tile, match->Id(), GetSpawnOriginFromMatch(*origin, *tile), true);
            if (std::ranges::find(swappedTiles, tile) != swappedTiles.end())
                used.push_back(tile);
        }
    }
}

// --- Looks ----------------------------------------------------------------------------------------------------------

void JellyManager::Update()
{
    // Borders come first, so that a jelly has its edges before Advance makes it visible.
    BuildBorders();
    // Erasing hands back the next entry, which keeps the loop valid while finished sequences drop
    // out.
    for (auto entry = _animationSequenceDict.begin(); entry != _animationSequenceDict.end();)
        entry = Advance(entry->second) ? _animationSequenceDict.erase(entry) : std::next(entry);
}

// Only a new jelly changes edges: its own, and those of the jellies around it.
void JellyManager::BuildBorders()
{
    // The block of nine tiles includes the new jelly itself, at offset 0,0. GetJelly filters out
    // tiles that are null or bare. Where new jellies lie side by side, some borders are built more
    // than once with the same result.
    for (const Ref<JellyObstacle>& added : _jelliesToAssess)
        for (int column = -1; column <= 1; ++column)
            for (int row = -1; row <= 1; ++row)
                if (JellyObstacle* jelly =
                        GetJelly(Board::Instance->GetTile(added->GetTile()->BoardPos + BoardPos{column, row})))
                    jelly->BuildBorder();
    _jelliesToAssess.clear();
}

// True when all its jellies have appeared.
bool JellyManager::Advance(JellyAnimationSequence& sequence)
{
    // Index stays below the size, since the sequence is erased as soon as it reaches it. With two
    // jellies the first is started, then its end raises Index to 1 and starts the second, and the
    // end of that raises it to 2 and finishes the sequence. A jelly that doesn't grow is done at
    // once, so the next one follows a frame later.
    JellyObstacle& current = *sequence.Jellies[sequence.Index];
    if (current.IsAnimating)
        return false;
    if (!current.DoneAnimating)
        current.StartAnimate(); // the first one, a frame after it was added
    else if (++sequence.Index == sequence.Jellies.size())
        return true;
    else
        sequence.Jellies[sequence.Index]->StartAnimate();
    return false;
}
}
