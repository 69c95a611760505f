/*
 * Carries a match through the square: its state, the score, the goals, its look and the lines of
 * its card, and last the obstacles around it.
 */
#include "Tile.h"

#include "BingoCalculator.h"
#include "Board.h"
#include "TileView.h"
#include "game/bingo/obstacles/Obstacle.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/bingo/session/GoalsManager.h"

REGISTER_COMPONENT(Bingo::Tile)

namespace Bingo
{
TileView& Tile::GetView() const
{
    return *_tileView;
}

bool Tile::IsOpen() const
{
    return !_matched && Type != TileType::POWERUP_ONLY && !Obstacle;
}

void Tile::Match(bool matchAdjacentTiles)
{
    if (_matched)
        return;
    // The blow ends here: the square stays unmatched, and neither score nor neighbours follow.
    if (Obstacle && Obstacle->PreventsMatching)
        return Obstacle->OnTileMatched();

    // Set before the view and the lines are updated, since they go by it. It also makes a second
    // match do nothing.
    _matched = true;
    GoalsManager::AddScore(GameModeBingo::Instance->Settings->ScoreForMatch);
    GoalsManager::Count(GoalsManager::GoalTypes::TILES_MATCHED);
    if (Type == TileType::SPECIAL)
        GoalsManager::Count(GoalsManager::GoalTypes::SPECIAL_TILES_MATCHED);
    _tileView->UpdateView();
    Board->GetBingoCalculator().Run();

    if (Obstacle)
        Obstacle->OnTileMatched();
    if (!matchAdjacentTiles)
        return;
    for (const Tile* neighbour : Board->GetAdjacentTiles(*this))
        if (neighbour->Obstacle)
            neighbour->Obstacle->OnAdjacentTileMatched();
}
}
