#pragma once

#include "BoardPos.h"
#include "engine/world/Component.h"

namespace Match3
{
class Piece;
class Tile;

// Gravity: where a piece falls next, and whether anything can still come down to a cell. It moves nothing itself.
class FallCalculator : public Component
{
public:
    static inline Ref<FallCalculator> Instance;

    // Straight down as far as it goes, through holes in the board; else aside. None when the piece stays.
    Tile* GetNextTile(const Piece& piece) const;
    Tile* GetNextTile(BoardPos boardPos, const Piece& piece, bool checkDiagonal) const;
    Tile* GetNextTile(BoardPos piecePos, BoardPos dir, const Piece& piece, bool fallThroughEmpty) const;
    // For pieces that move as one.
    Tile* GetNextTileForGroup(BoardPos piecePos, BoardPos dir, const Piece& piece, bool fallThroughEmpty,
                              const std::vector<Ref<Piece>>& tetheredPieces) const;

    bool IsValidNextTile(BoardPos piecePos, const Tile* tile, const Piece& piece, bool fallThroughEmpty) const;
    bool IsValidNextTile(const Piece& piece, BoardPos piecePos, BoardPos nextPos, BoardPos offset,
                         bool fallThroughEmpty) const;
    bool IsOnMissingTile(const Piece& piece, BoardPos piecePos) const;

    // Of two pieces that could slide into one hole, which one goes? What can drop straight in goes first.
    bool ShouldServePiece(BoardPos pieceSource, BoardPos pieceDest) const;
    static int GetPreferenceForColumn(int column) { return column % 2 != 0 ? -1 : 1; }

    // Can a piece still arrive here from above?
    bool HasFallablePiece(BoardPos boardPos, bool fallThroughEmpty, bool checkingDiagonal,
                          bool checkForLoadedPieceSpawner) const;

    // Nothing sets out to fall until the source resumes it, or is gone.
    void Pause(Referable& source) { _pausedBy.emplace_back(&source); }
    void Resume(const Referable& source);

    void OnCreated() override;

private:
    bool _canFallDiagonally = false;
    std::vector<Ref<Referable>> _pausedBy;

    // The arrival test asks three ways up from each cell, so it remembers its answers for the length of one question.
    struct Question
    {
        bool FallThroughEmpty;
        bool CheckingDiagonal;
        bool CheckForLoadedPieceSpawner;
    };
    mutable std::vector<unsigned> _answers;
    mutable unsigned _asked = 0;

    bool IsPaused() const;
    bool CanArrive(BoardPos pos, Question question) const;
    bool FindArrival(BoardPos pos, Question question) const;
    Tile* GetNextTileOfLinkedPart(const Piece& piece) const;

    FIELDS(_canFallDiagonally)
};
}
