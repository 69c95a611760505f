#pragma once

#include "PieceInfo.h"
#include "engine/world/Component.h"
#include "game/match3/board/BoardPos.h"

#include <memory>

namespace Match3
{
class Board;
class Piece;
class Tile;
struct LevelConfigFile;
struct SpecifiedPiecePosition;

// Makes every piece of a level: the fresh board, and what the spawners drop during play.
class PieceFactory : public Component
{
public:
    static inline Ref<PieceFactory> Instance;

    // Specified pieces first, then random ones without a ready match; dealt again until there is a move.
    void CreateInitialPieces(Board& board, std::shared_ptr<LevelConfigFile> config);
    void CreateSpecifiedPiece(const SpecifiedPiecePosition& specifiedPiece);
    Piece* CreatePiece(BoardPos boardPos, const LevelConfigFile& config);
    Piece& CreatePiece(PieceType pieceType); // on no tile
    Piece* CreatePendingPiece(int columnIndex, int rowIndex, int spawnHeightOffset, float padding, Tile* tile);
    Piece* CreatePendingPiece(int columnIndex, int rowIndex, Tile* tile)
    {
        return CreatePendingPiece(columnIndex, rowIndex, 0, 0, tile);
    }
    bool CanCreatePieceWithObstacle(const Tile& tile) const;
    static bool HasRoomForPiece(const Tile& tile); // for a piece that the level puts there
    // Colours and coins only, for the end of a won level.
    void SetFanfareValidPieceTypes();

    PieceType ChooseRandomPieceType(BoardPos boardPos);
    std::optional<PieceInfo> ChooseRandomPieceType(int column, int row);
    std::vector<PieceType> GetEligiblePieceTypes(BoardPos boardPos);
    bool IsColumnSpecifiedSpawnable(const PieceInfo& info) const;
    void ScramblePieces(LevelConfigFile& config);
    void ScramblePieceType(Piece& piece, LevelConfigFile& config);
    Piece& InstantiatePiece();

    void OnCreated() override;

private:
    static constexpr int SCRAMBLE_COUNT = 100;
    static inline int _nextPieceIndex = 1;

    Ref<Object> _piecesParent;
    std::vector<PieceInfo> _pieceInfos; // what may be dealt
    std::shared_ptr<LevelConfigFile> _config;

    FIELDS(_piecesParent)
};
}
