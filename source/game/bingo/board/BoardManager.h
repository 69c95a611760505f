#pragma once

#include "Board.h"
#include "LevelConfigFile.h"

#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"

namespace Bingo
{
// The cards of a level, of which one is on the table.
class BoardManager : public Component
{
public:
    static inline Ref<BoardManager> Instance;

    std::vector<Ref<Board>> Boards; // as in the level file

    Board& SpawnBoard(const BoardDescription& boardDescription);
    void ShowBoard(int boardIndex);
    // They form a ring; one card alone stays.
    void ShowNext() { Swap(1); }
    void ShowPrevious() { Swap(-1); }

    int GetCurrentBoardIndex() const { return _currentBoardIndex; }
    void SetCurrentBoardIndex(int index); // round the ring
    Board* GetCurrentBoard() const;
    bool HasBoardWithNumber(int number) const;

    void OnCreated() override { Instance = this; }

private:
    Asset<Template> _boardPrefab;
    Asset<Template> _tilePrefab;
    SoundName _swapBoardSFX = "bingo_swap_boards";
    Ref<Object> _boardParent;
    int _currentBoardIndex = -1;

    void SpawnTile(Board& board, const BoardDescription& description, TilePosition position);
    void Swap(int step);

    FIELDS(_boardPrefab, _tilePrefab, _swapBoardSFX, _boardParent)
    WATCH(Boards, _currentBoardIndex)
};
}
