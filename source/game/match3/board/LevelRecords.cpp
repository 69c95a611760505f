/*
 * Resolves the names in level records to piece types through LevelConfigFile, and shuffles and
 * rewinds a spawner's queue.
 */
#include "LevelRecords.h"

#include "LevelConfigFile.h"
#include "game/match3/input/MyExtensions.h"

namespace Match3
{
PieceType SpecifiedPiecePosition::GetPieceType() const
{
    return LevelConfigFile::GetPieceType(PieceType);
}

PieceType SpecifiedPiecePosition::GetColorType() const
{
    return LevelConfigFile::GetPieceType(ColorType);
}

PieceType ObstaclePieceBoardLimit::GetPieceType() const
{
    return LevelConfigFile::GetPieceType(PieceType);
}

void ColumnSpecifiedPieces::Shuffle(bool forceShuffle)
{
    if (_hasShuffled && !forceShuffle)
        return;
    MyExtensions::Shuffle(Pieces);
    _hasShuffled = true;
}

void ColumnSpecifiedPieces::Reset()
{
    _currIndex = 0;
    // Pieces keep their shuffled order; clearing the flag only lets the next unforced Shuffle work
    // again.
    _hasShuffled = false;
}
}
