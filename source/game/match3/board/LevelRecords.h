#pragma once

#include "BoardPos.h"
#include "engine/core/Named.h"
#include "game/match3/input/Directions.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceType.h"

#include <string>
#include <vector>

// What a level file says about single cells, spawners and kinds of pieces.
namespace Match3
{
struct TilePosition
{
    int PositionX = 0;
    int PositionY = 0;

    BoardPos GetBoardPos() const { return {PositionX, PositionY}; }
    FIELDS(PositionX, PositionY)
};

// A piece that stands on the board at the start.
struct SpecifiedPiecePosition
{
    int PositionX = 0;
    int PositionY = 0;
    Named<Match3::PieceType> PieceType;
    Named<Match3::PieceType> ColorType;
    int StartState = 0;
    std::vector<std::string> ExtraDetails;

    Match3::PieceType GetPieceType() const;
    Match3::PieceType GetColorType() const;
    FIELDS(PositionX, PositionY, PieceType, ColorType, StartState, ExtraDetails)
};

// An obstacle that stands on the board at the start.
struct SpecifiedObstaclePosition
{
    int PositionX = 0;
    int PositionY = 0;
    Named<Match3::ObstacleType> ObstacleType;
    Named<Match3::PieceType> ColorType;
    int Width = -1; // the kind's own size
    int Height = -1;
    Named<Directions> Direction;
    int HitsRemaining = 1;
    std::vector<TilePosition> TilePositions; // instead of width and height
    std::vector<Named<Match3::PieceType>> IgnoreColorTypes;

    FIELDS(PositionX, PositionY, ObstacleType, ColorType, Width, Height, Direction, HitsRemaining, TilePositions,
           IgnoreColorTypes)
};

struct PieceStringInfo
{
    Named<Match3::PieceType> PieceType;
    Named<Match3::PieceType> ColorType;
    int StartState = 0;
    std::vector<std::string> ExtraDetails;

    FIELDS(PieceType, ColorType, StartState, ExtraDetails)
};

// The pieces that one spawner drops, in their order.
struct ColumnSpecifiedPieces
{
    int Column = 0;
    int Row = -1; // above the board; else the cell of a spawner on the board
    bool LoopSpawn = false;
    bool RandomizeOrder = false;
    std::vector<PieceStringInfo> Pieces;

    void Shuffle(bool forceShuffle);
    void Reset();
    unsigned GetCurrIndex() const { return _currIndex; }
    void SetCurrIndex(unsigned index) { _currIndex = index; }

    FIELDS(Column, Row, LoopSpawn, RandomizeOrder, Pieces)

private:
    unsigned _currIndex = 0;
    bool _hasShuffled = false;
};

// How many pieces of a type may be in play at once.
struct ObstaclePieceBoardLimit
{
    Named<Match3::PieceType> PieceType;
    int BoardLimit = 1000;
    int ColumnSpecifiedBoardLimit = 1000; // for those that a column queue drops
    bool UseBoardLimitAsMaster = false;   // for those too

    Match3::PieceType GetPieceType() const;
    FIELDS(PieceType, BoardLimit, ColumnSpecifiedBoardLimit, UseBoardLimitAsMaster)
};

// The start states that randomly dealt pieces of a kind may have.
struct ValidRandomPieceSpawnInfo
{
    Named<Match3::PieceType> PieceType;
    Named<Match3::PieceType> ColorType;
    std::vector<int> StartStates;

    FIELDS(PieceType, ColorType, StartStates)
};
}
