/*
 * Builds the cards of a level from their descriptions and keeps track of the one on the table. A
 * new card gets its squares first, then its lines, then its obstacles, and joins the list hidden.
 * ShowNext and ShowPrevious go through ShowBoard, which hides the old card, moves the index and
 * shows the new one. SetCurrentBoardIndex alone moves the index and leaves the views as they are.
 */
#include "BoardManager.h"

#include "BingoCalculator.h"
#include "BoardNumberGenerator.h"
#include "BoardView.h"
#include "MultiboardSelection.h"
#include "TileView.h"
#include "engine/core/Log.h"
#include "game/bingo/obstacles/ObstacleSpawner.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Bingo::BoardManager)

namespace Bingo
{
namespace
{
constexpr Vector2 CardCenter{0, -0.85f}; // below the drawn balls
}

Board& BoardManager::SpawnBoard(const BoardDescription& boardDescription)
{
    Board& board = *Object::Create(*_boardPrefab, _boardParent).Get<Board>();
    for (int x = 0; x < board.Width; ++x)
        for (int y = 0; y < board.Height; ++y)
            SpawnTile(board, boardDescription, {x, y});
    board.GetBingoCalculator().FindLines();

    // Obstacles come after the squares, since placing a crate reads the number of its square and
    // hides the text that UpdateView has written.
    for (const ObstacleDescription& obstacle : boardDescription.Obstacles)
        if (Tile* tile = board.GetTile(obstacle.PositionX, obstacle.PositionY))
            ObstacleSpawner::Instance->Spawn(obstacle.GetObstacleType(), *tile);
        else
            Log::Error("An obstacle lies outside its card, at {}, {}", obstacle.PositionX, obstacle.PositionY);

    board.GetBoardView().SetCenter(CardCenter);
    Boards.emplace_back(&board);
    board.GetBoardView().Hide();
    return board;
}

void BoardManager::SpawnTile(Board& board, const BoardDescription& description, TilePosition position)
{
    Tile& tile = *Object::Create(*_tilePrefab, &board.GetObject()).Get<Tile>();
    tile.Type = description.GetTileType(position.X, position.Y);
    tile.Board = &board;
    tile.Pos = position;
    tile.Number = board.GetNumberGenerator().GenerateNumber(position.X);
    tile.GetView().UpdateView();
    if (const std::string name = description.GetTileName(position.X, position.Y); !name.empty())
        tile.GetObject().Name = name;
    board.AddTile(tile);
}

void BoardManager::ShowBoard(int boardIndex)
{
    // The index still points to the old card here; after the next step it would be lost.
    if (Board* shown = GetCurrentBoard())
        shown->GetBoardView().Hide();
    SetCurrentBoardIndex(boardIndex);
    if (Board* shown = GetCurrentBoard())
        shown->GetBoardView().Show();
    // Gets the index after wrapping, not the argument, which may lie outside the list.
    if (MultiboardSelection::Instance)
        MultiboardSelection::Instance->ShowSelected(_currentBoardIndex);
}

void BoardManager::Swap(int step)
{
    if (Boards.size() <= 1)
        return;
    SoundManager::SoundManager::TryPlayRestart(_swapBoardSFX);
    ShowBoard(_currentBoardIndex + step);
}

void BoardManager::SetCurrentBoardIndex(int index)
{
    // With three cards, 3 becomes 0 and -1 becomes 2: the added count lifts the negative remainder
    // that C++ gives. With no cards the index is -1, for which GetCurrentBoard gives null.
    const int count = static_cast<int>(Boards.size());
    _currentBoardIndex = count > 0 ? (index % count + count) % count : -1;
}

Board* BoardManager::GetCurrentBoard() const
{
    const bool isInside = _currentBoardIndex >= 0 && _currentBoardIndex < std::ssize(Boards);
    return isInside ? Boards[_currentBoardIndex].Get() : nullptr;
}

bool BoardManager::HasBoardWithNumber(int number) const
{
    return std::ranges::any_of(Boards, [number](const Ref<Board>& board) { return board->HasUnusedNumber(number); });
}
}
