#pragma once

#include "engine/world/Component.h"
#include "game/match3/board/BoardPos.h"

#include <optional>

namespace Match3
{
class Piece;
class Tile;

// Where new pieces enter the board. It keeps a few ready, which ask it when they may drop.
class PieceSpawner : public Component
{
public:
    void Init(Tile& tile) { Init(&tile, 0); }
    void Init(int column) { Init(nullptr, column); }
    virtual void Init(Tile* tile, int column) = 0;
    virtual void UpdateSpawnInfo() = 0;

    BoardPos GetBoardPos() const { return _boardPos; }

    // Without a value for pieces that it doesn't hold.
    std::optional<BoardPos> GetBoardPos(const Piece& piece) const;
    std::optional<Vector2> GetServeDest(const Piece& piece) const;
    std::optional<bool> ShouldServe(const Piece& piece) const;
    void RemovePending(const Piece& piece);
    bool IsLoaded() const { return !_pendingPieces.empty(); }

protected:
    std::vector<Ref<Piece>> _pendingPieces; // the first one drops next
    Ref<Tile> _tile;
    BoardPos _boardPos;
    int _originalYPos = -1; // names its queue in the level file, wherever it moves

    std::optional<int> GetPlace(const Piece& piece) const;

    WATCH(_pendingPieces, _boardPos, _originalYPos)
};
}
