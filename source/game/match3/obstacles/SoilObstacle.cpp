/*
 * Runs a patch of soil whose tiles wear down separately but fall together. The obstacle itself
 * stands for one tile and helpers for the others; hits on either end in the same OnHit. The first
 * tile to run out starts DoMatch, which clears the patch from there outwards, ring by ring, and
 * takes the obstacle off the board after the last one.
 */
#include "SoilObstacle.h"

#include "SoilGround.h"
#include "SoilHelperObstacle.h"

#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/GoalsManager.h"

REGISTER_COMPONENT(Match3::SoilObstacle)

namespace Match3
{
namespace
{
// What lies beside the last ring. An islet that the crumbling can't reach goes all at once, after the rest.
std::vector<Ref<Tile>> TakeNextRing(std::vector<Ref<Tile>>& standing, const std::vector<Ref<Tile>>& ring)
{
    // Tiles leave standing as they are taken, so one that touches two cleared tiles is still
    // listed once. In a row of four that starts at the second, the rings are 2, then 1 and 3, then
    // 4.
    std::vector<Ref<Tile>> next;
    for (const Ref<Tile>& cleared : ring)
        for (const Ref<Tile>& neighbour : Board::Instance->GetAdjacentTiles(*cleared))
            if (std::erase(standing, neighbour) > 0)
                next.push_back(neighbour);
    // The exchange also empties standing. Without that, an empty ring would follow another and
    // DoMatch would never end.
    return next.empty() ? std::exchange(standing, {}) : next;
}
}

void SoilObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    HitsRemaining = MAX_HITS;
    // Has to come before the loop below, which gives each helper's ground its hits and edges.
    CreateHelpers(GetObject(), ObstacleType::SOILHELPER);
    _ground->Init(MAX_HITS, GetAdjacencyMatrix(*GetTile()));
    for (const Ref<HelperObstacle>& helper : _helperObstacles)
        dynamic_cast<SoilHelperObstacle&>(*helper).GetGround()->Init(MAX_HITS, GetAdjacencyMatrix(*helper->GetTile()));
}

void SoilObstacle::OnHit(int numHits)
{
    OnHit(numHits, *this, *_ground);
}

void SoilObstacle::OnHit(int numHits, Obstacle& part, SoilGround& ground)
{
    // Hits during the crumbling are dropped; another tile that ran out would otherwise start a
    // second DoMatch.
    if (IsMatching())
        return;
    part.HitsRemaining -= numHits;
    PlayRestartSfx(SoundDictionary::SOIL_HIT);
    ground.ShowHit(part.HitsRemaining);
    if (part.HitsRemaining <= 0)
        OnMatch(*part.GetTile());
}

// The most hits taken means the fewest left. A lower count starts the list anew and an equal one
// joins it: with 3 on its own tile and helpers at 2, 3 and 2, the two helpers' tiles are returned.
std::vector<Ref<Tile>> SoilObstacle::GetTilesWithMostHits() const
{
    int fewest = HitsRemaining;
    std::vector<Ref<Tile>> weakest{GetTile()};
    for (const Ref<HelperObstacle>& helper : _helperObstacles)
    {
        if (!helper || helper->HitsRemaining > fewest)
            continue;
        if (helper->HitsRemaining < fewest)
            weakest.clear();
        fewest = helper->HitsRemaining;
        weakest.emplace_back(helper->GetTile());
    }
    return weakest;
}

// --- Crumbling ------------------------------------------------------------------------------------------------------

void SoilObstacle::OnMatch()
{
    OnMatch(*GetTile());
}

void SoilObstacle::OnMatch(Tile& startTile)
{
    DamageState = DamageStates::MATCH;
    RemoveHelicopterTarget();
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(GetObject()); // the level waits for the last ring
    StartRoutine(DoMatch(&startTile));
}

Routine SoilObstacle::DoMatch(Ref<Tile> startTile)
{
    // A copy, since the rings use it up while Tiles must not be touched by that.
    std::vector<Ref<Tile>> standing = Tiles;
    std::erase(standing, startTile);
    std::vector<Ref<Tile>> ring{startTile};
    while (true)
    {
        for (const Ref<Tile>& tile : ring)
            ClearPart(*tile);
        // Tested between clearing and waiting, so the first ring goes at once and no delay follows
        // the last.
        if (standing.empty())
            break;
        ring = TakeNextRing(standing, ring);
        co_await Seconds{_chainReactionDelay};
    }
    RemoveFromBoard();
}

void SoilObstacle::ClearPart(Tile& tile)
{
    PlayRestartSfx(SoundDictionary::SOIL_MATCH);
    // Each tile counts, so a patch of six adds six to the goal.
    GoalsManager::Instance->Increment(GoalType::SOIL, GetColorType(), 1);
    // Its own tile isn't among the helpers. Here the obstacle only leaves the tile and isn't
    // destroyed, because it still runs the routine for the remaining rings.
    if (&tile == GetTile())
    {
        _ground->Clear();
        return tile.RemoveObstacle(*this);
    }
    // A helper is found by its first tile; one that has already left its tiles has no front to
    // compare and is skipped.
    for (const Ref<HelperObstacle>& helper : _helperObstacles)
        if (helper && !helper->Tiles.empty() && helper->Tiles.front() == &tile)
        {
            dynamic_cast<SoilHelperObstacle&>(*helper).GetGround()->Clear();
            helper->DoDestroy();
        }
}
}
