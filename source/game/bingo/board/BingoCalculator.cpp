/*
 * Finds the completed lines of a board and scores them. FindLines lists the lines from the board's
 * tiles and has to come before Run, which takes the completed ones out of the list, rewards each,
 * and then counts the board as cleared once all its tiles are matched.
 */
#include "BingoCalculator.h"

#include "TileView.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/bingo/session/GoalsManager.h"
#include "game/common/sound/SoundManager.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::BingoCalculator)

namespace Bingo
{
bool BingoDescription::IsBingo() const
{
    return std::ranges::all_of(Tiles, [](const Ref<Tile>& tile) { return tile->IsMatched(); });
}

// Lines are only added here, so a second call would list each one twice. A board of 5 by 5 has 5
// columns, 5 rows, 2 diagonals and the corners: 13 lines.
void BingoCalculator::FindLines()
{
    std::vector<TilePosition> rising;
    std::vector<TilePosition> falling;
    for (int x = 0; x < _board->Width; ++x)
    {
        std::vector<TilePosition> column;
        for (int y = 0; y < _board->Height; ++y)
            column.push_back({x, y});
        AddLine(column);
        rising.push_back({x, x});
        // With a height of 5 this runs from (0, 4) to (4, 0).
        falling.push_back({x, _board->Height - 1 - x});
    }
    for (int y = 0; y < _board->Height; ++y)
    {
        std::vector<TilePosition> row;
        for (int x = 0; x < _board->Width; ++x)
            row.push_back({x, y});
        AddLine(row);
    }
    AddLine(rising);
    AddLine(falling);
    // The four corners and the centre, at fixed places for a board of 5 by 5.
    AddLine({{0, 0}, {4, 0}, {4, 4}, {0, 4}, {2, 2}});
}

void BingoCalculator::AddLine(const std::vector<TilePosition>& positions)
{
    BingoDescription& line = _bingos.emplace_back();
    for (const TilePosition position : positions)
        line.Tiles.emplace_back(_board->GetTile(position));
}

void BingoCalculator::Run()
{
    // Moves the completed lines to the back and keeps the order within both groups.
    const auto firstCompleted =
        std::stable_partition(_bingos.begin(), _bingos.end(), [](const auto& line) { return !line.IsBingo(); });
    // Copied out first, because the erase below destroys the originals.
    const std::vector<BingoDescription> completed(firstCompleted, _bingos.end());
    _bingos.erase(firstCompleted, _bingos.end()); // a line counts once
    for (const BingoDescription& line : completed)
        CompleteLine(line);
    // One call appears over the middle tile, however many lines were completed at once.
    if (!completed.empty() && _bingoCall)
        Object::Create(*_bingoCall,
                       _board->GetTile({_board->Width / 2, _board->Height / 2})->GetObject().GetPosition());

    // The flag lets a cleared board count only once, though Run may come again.
    if (_board->IsCleared || !IsBoarCleared())
        return;
    _board->IsCleared = true;
    GoalsManager::Count(GoalsManager::GoalTypes::BOARD_CLEARS);
}

void BingoCalculator::CompleteLine(const BingoDescription& line) const
{
    SoundManager::SoundManager::TryPlayRestart(_bingoCompleteSFX);
    GoalsManager::AddScore(GameModeBingo::Instance->Settings->ScoreForBingo);
    GoalsManager::Count(GoalsManager::GoalTypes::BINGOS);
    for (const Ref<Tile>& tile : line.Tiles)
    {
        // A tile counts each of its lines: the centre of a 5 by 5 board can reach 5, from its
        // column, its row, both diagonals and the corners.
        ++tile->BingoCount;
        tile->GetView().UpdateView();
    }
}

bool BingoCalculator::IsBoarCleared() const
{
    return std::ranges::all_of(_board->Tiles, [](const Ref<Tile>& tile) { return tile->IsMatched(); });
}
}
