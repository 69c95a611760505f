/*
 * Gives the rest of the game one place to ask about pieces that are not on the board yet, without
 * knowing which spawner holds them.
 */
#pragma once

#include "engine/world/Template.h"
#include "game/match3/board/BoardPos.h"

namespace Match3
{
class Piece;
class PieceSpawner;
class Tile;
struct LevelConfigFile;

// All spawners of the level: one above each column, then those on the board.
class PieceSpawnerManager : public Component
{
public:
    static inline Ref<PieceSpawnerManager> Instance;

    void Init(const std::vector<Ref<Tile>>& tiles, const LevelConfigFile& config);

    BoardPos GetBoardPos(const Piece& piece) const;
    // Gives (1000, 1000) for a piece that no spawner holds, so ask IsPending first where that can
    // happen.
    Vector2 GetServeDest(const Piece& piece) const;
    bool ShouldServe(const Piece& piece) const;
    bool IsPending(const Piece& piece) const;
    // With checkIfLoaded a spawner whose queue is empty doesn't count.
    bool HasPieceSpawner(BoardPos boardPos, bool checkIfLoaded) const;
    void RemoveFromPending(const Piece& piece);

    void OnCreated() override;

private:
    Asset<Template> _pieceSpawnerObjectPrefab;
    bool _allowInBoardSpawners = true;
    // Filled by Init and searched from the front, so the first spawner that knows a piece answers.
    std::vector<Ref<PieceSpawner>> _spawners;

    PieceSpawner& CreateSpawner();

    FIELDS(_pieceSpawnerObjectPrefab, _allowInBoardSpawners)
    WATCH(_spawners)
};
}
