/*
 * Works out where a piece falls next and whether a cell can still be supplied from above, reading
 * the tiles of Board::Instance and moving nothing. GetNextTile walks cell by cell from the piece
 * and returns the last place where its whole shape can rest, first straight down, then to the
 * sides. A sideways step has to pass ShouldServePiece, which asks HasFallablePiece whether another
 * cell has the better claim. That question climbs row by row through CanArrive, which remembers
 * answers, and FindArrival, which works them out.
 */
#include "FallCalculator.h"

#include "Board.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceSpawnerManager.h"

REGISTER_COMPONENT(Match3::FallCalculator)

namespace Match3
{
namespace
{
constexpr BoardPos DownLeft{-1, -1};
constexpr BoardPos DownRight{1, -1};

bool HasSpawner(BoardPos pos, bool checkIfLoaded)
{
    // Without a spawner manager, no cell counts as having a spawner.
    const PieceSpawnerManager* spawners = PieceSpawnerManager::Instance;
    return spawners && spawners->HasPieceSpawner(pos, checkIfLoaded);
}

// By a chain or a cover on any of its tiles. One that still waits for its turn comes out from under a cover.
bool IsHeld(const Piece& piece)
{
    if (!piece.Tile || piece.IsSpawningOrServing())
        return false;
    // One locked or covered cell is enough to hold the whole shape. Offsets that lie off the board
    // are passed over.
    return std::ranges::any_of(piece.GetShapeOffsets(),
                               [&](BoardPos offset)
                               {
                                   const Tile* tile = Board::Instance->GetTile(piece.Tile->BoardPos + offset);
                                   return tile && (tile->IsPieceLocked() || tile->IsPieceCovered());
                               });
}
}

void FallCalculator::OnCreated()
{
    Instance = this;
}

void FallCalculator::Resume(const Referable& source)
{
    // Drops all entries of the source, so a single Resume ends several Pause calls made by it.
    // Entries whose source is gone are cleared out here too.
    std::erase_if(_pausedBy, [&](const Ref<Referable>& one) { return !one || one == &source; });
}

bool FallCalculator::IsPaused() const
{
    return std::ranges::any_of(_pausedBy, [](const Ref<Referable>& one) { return static_cast<bool>(one); });
}

// --- Where a piece goes ---------------------------------------------------------------------------------------------

Tile* FallCalculator::GetNextTile(const Piece& piece) const
{
    if (IsPaused())
        return nullptr;
    // A part follows its master without the tests for chains, covers or free cells, so it has
    // somewhere to go only after the master's Tile has changed.
    if (piece.MasterPiece && piece.MasterPiece != &piece)
        return GetNextTileOfLinkedPart(piece);
    return GetNextTile(Board::Instance->GetBoardPos(piece), piece, true);
}

Tile* FallCalculator::GetNextTile(BoardPos boardPos, const Piece& piece, bool checkDiagonal) const
{
    if (IsPaused() || IsHeld(piece))
        return nullptr;
    // A group goes straight down or stays. The sideways steps further down are not tried for it.
    if (!piece.GetTetheredPieces().empty())
        return GetNextTileForGroup(boardPos, Down, piece, true, piece.GetTetheredPieces());
    if (Tile* below = GetNextTile(boardPos, Down, piece, true))
        return below;
    if (!checkDiagonal || !piece.FallDiagonally())
        return nullptr;
    // For one piece left is tried before right. Which of two pieces may enter the same hole is
    // settled by ShouldServePiece, not by this order.
    if (Tile* left = GetNextTile(boardPos, DownLeft, piece, false))
        return left;
    return GetNextTile(boardPos, DownRight, piece, false);
}

Tile* FallCalculator::GetNextTile(BoardPos piecePos, BoardPos dir, const Piece& piece, bool fallThroughEmpty) const
{
    // Remembers the last place to rest, while holes are stepped through without being returned.
    // From row 5, with row 4 free, row 3 a hole, row 2 free and row 1 taken, the result is row 2.
    // Were row 2 taken as well, it would be row 4.
    Tile* furthest = nullptr;
    for (BoardPos pos = piecePos + dir;; pos = pos + dir)
    {
        Tile* tile = Board::Instance->GetTile(pos);
        if (!IsValidNextTile(piecePos, tile, piece, fallThroughEmpty))
            return furthest;
        if (!IsOnMissingTile(piece, pos))
            furthest = tile;
    }
}

// The parts of a big piece keep their places around the one that leads.
Tile* FallCalculator::GetNextTileOfLinkedPart(const Piece& piece) const
{
    const Tile* masterTile = piece.MasterPiece->Tile;
    if (!masterTile)
        return nullptr;
    Tile* place = Board::Instance->GetTile(masterTile->BoardPos + piece.OffsetFromMaster);
    // With the master at (2, 3) and an offset of (1, 0) the part belongs at (3, 3). Null means it
    // is already there, or that the place is off the board.
    return place == piece.Tile ? nullptr : place;
}

Tile* FallCalculator::GetNextTileForGroup(BoardPos piecePos, BoardPos dir, const Piece& piece, bool fallThroughEmpty,
                                          const std::vector<Ref<Piece>>& tetheredPieces) const
{
    // Parts of the group don't block each other. A piece two cells high that goes from row 4 to
    // row 3 covers rows 3 and 4, and its own parts may still stand in row 4.
    const auto isOfGroup = [&](const Piece* other)
    { return std::ranges::any_of(tetheredPieces, [&](const Ref<Piece>& part) { return part == other; }); };

    Tile* furthest = nullptr;
    for (BoardPos pos = piecePos + dir;; pos = pos + dir)
    {
        Tile* next = Board::Instance->GetTile(pos);
        if (!next || HasSpawner(pos, false))
            return furthest;
        bool touchesMissing = false;
        for (int column = 0; column < piece.GetWidth(); ++column)
            for (int row = 0; row < piece.GetHeight(); ++row)
            {
                const Tile* cell = Board::Instance->GetTile(pos + BoardPos{column, row});
                if (!cell || cell->ObstacleBlocksFalling() || (cell->Piece && !isOfGroup(cell->Piece)))
                    return furthest;
                touchesMissing |= cell->IsMissingTile;
            }
        // A position that touches a hole is no resting place. The walk goes on below it if falling
        // through is allowed, otherwise the last good position stands.
        if (!touchesMissing)
            furthest = next;
        else if (!fallThroughEmpty)
            return furthest;
    }
}

bool FallCalculator::IsValidNextTile(BoardPos piecePos, const Tile* tile, const Piece& piece,
                                     bool fallThroughEmpty) const
{
    return tile &&
           std::ranges::all_of(piece.GetShapeOffsets(), [&](BoardPos offset)
                               { return IsValidNextTile(piece, piecePos, tile->BoardPos, offset, fallThroughEmpty); });
}

// Nearly every cell of a board at rest is taken, so that is looked at first.
bool FallCalculator::IsValidNextTile(const Piece& piece, BoardPos piecePos, BoardPos nextPos, BoardPos offset,
                                     bool fallThroughEmpty) const
{
    const BoardPos pos = nextPos + offset;
    const Tile* target = Board::Instance->GetTile(pos);
    // Cells held by the piece itself count as free, because a shape of several cells overlaps its
    // old place when it moves by one.
    if (!target || (target->Piece && target->Piece != &piece) || (target->IsMissingTile && !fallThroughEmpty))
        return false;
    // ShouldServePiece stands last because it may search far up the board, which the cheaper tests
    // spare for cells that are ruled out anyway.
    return !target->IsClaimedByFlyingGem && !target->ObstacleBlocksFalling() && !HasSpawner(pos, false) &&
           ShouldServePiece(piecePos + offset, pos);
}

bool FallCalculator::IsOnMissingTile(const Piece& piece, BoardPos piecePos) const
{
    return std::ranges::any_of(piece.GetShapeOffsets(),
                               [&](BoardPos offset)
                               {
                                   const Tile* tile = Board::Instance->GetTile(piecePos + offset);
                                   return !tile || tile->IsMissingTile;
                               });
}

bool FallCalculator::ShouldServePiece(BoardPos pieceSource, BoardPos pieceDest) const
{
    if (pieceSource.X == pieceDest.X)
        return true;
    if (HasFallablePiece(pieceDest + Up, true, false, true))
        return false;
    // Odd columns prefer the upper left neighbour, even ones the upper right. For a hole at (3, 2)
    // that is (2, 3), so a piece at (4, 3) has to wait as long as something can still come by way
    // of (2, 3).
    const BoardPos preferred = pieceDest + BoardPos{GetPreferenceForColumn(pieceDest.X), 1};
    return pieceSource == preferred || !HasFallablePiece(preferred, false, true, true);
}

// --- What can still arrive ------------------------------------------------------------------------------------------

bool FallCalculator::HasFallablePiece(BoardPos boardPos, bool fallThroughEmpty, bool checkingDiagonal,
                                      bool checkForLoadedPieceSpawner) const
{
    // A new number makes all remembered answers stale at once, with no need to clear the table. It
    // is raised before the first use, so the zeros of a fresh table don't pass for answers.
    ++_asked;
    return CanArrive(boardPos, {fallThroughEmpty, checkingDiagonal, checkForLoadedPieceSpawner});
}

bool FallCalculator::CanArrive(BoardPos pos, Question question) const
{
    const Board& board = *Board::Instance;
    // The sides are tested before the top. Otherwise the diagonal step from a corner of the top
    // row would count as an endless supply from beside the board.
    if (pos.X < 0 || pos.X >= board.Width)
        return false;
    if (pos.Y >= board.Height)
        return true; // the spawners above the board never run dry
    if (pos.Y < 0)
        return false;

    constexpr int Questions = 8;
    // Each cell has eight slots, one for every mix of the three flags. On a board 9 high, cell (2,
    // 3) starts at (2 * 9 + 3) * 8 = 168, and with FallThroughEmpty alone its slot is 172.
    const int place = ((pos.X * board.Height + pos.Y) * Questions) + question.FallThroughEmpty * 4 +
                      question.CheckingDiagonal * 2 + question.CheckForLoadedPieceSpawner;
    _answers.resize(static_cast<std::size_t>(board.Width * board.Height * Questions));
    if (_answers[place] / 2 == _asked)
        return _answers[place] % 2 != 0;
    const unsigned asked = _asked;
    const bool answer = FindArrival(pos, question);
    // The question's number and the answer share one value. For question 5 a yes is stored as 11,
    // and 11 / 2 gives back 5 while 11 % 2 gives 1.
    _answers[place] = asked * 2 + answer;
    return answer;
}

bool FallCalculator::FindArrival(BoardPos pos, Question question) const
{
    if (HasSpawner(pos, question.CheckForLoadedPieceSpawner))
        return !question.CheckingDiagonal; // they drop straight down only
    const Tile* tile = Board::Instance->GetTile(pos);
    if (!tile)
        return false;
    if (tile->ObstacleBlocksFalling())
        return false;
    // A hole hands on what comes from straight above, and just when falling through is allowed.
    // Its diagonals are not asked.
    if (tile->IsMissingTile)
        return question.FallThroughEmpty && CanArrive(pos + Up, {true, false, true});

    if (const Piece* piece = tile->Piece)
    {
        if (question.CheckingDiagonal && !piece->FallDiagonally())
            return false;
        // A big piece can stand wedged, so it must have a real place to go further down. The
        // search starts from the master's tile, whichever part lies in this cell.
        if (piece->GetWidth() > 1 || piece->GetHeight() > 1)
        {
            const Piece& master = piece->MasterPiece ? *piece->MasterPiece : *piece;
            return master.Tile && !IsHeld(master) &&
                   GetNextTileForGroup(master.Tile->BoardPos, Down, master, question.FallThroughEmpty,
                                       master.GetTetheredPieces());
        }
        if (piece->GetShapeOffsets().size() > 1)
            return piece->Tile && !IsHeld(*piece) &&
                   GetNextTile(piece->Tile->BoardPos, Down, *piece, question.FallThroughEmpty);
    }
    // A piece on the way is taken to move along.
    if (CanArrive(pos + Up, {true, false, false}))
        return true;
    // What comes diagonally must be able to leave its cell sideways, so spawners, holes and pieces
    // that don't fall diagonally end that way. Each step of the search goes one row up, which is
    // why it comes to an end.
    return _canFallDiagonally &&
           (CanArrive(pos + Up + Left, {false, true, true}) || CanArrive(pos + Up + Right, {false, true, true}));
}
}
