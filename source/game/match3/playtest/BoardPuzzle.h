#pragma once

#include "MoveChooser.h"

#include "game/common/modes/PuzzleMode.h"

namespace Match3
{
// A mode whose levels are played on the match-3 board. What it adds is how a move is found.
class BoardPuzzle : public CoreKit::PuzzleMode
{
public:
    using PuzzleMode::PuzzleMode;

    std::optional<CoreKit::LevelOutline> ReadLevel(int level) const override;

    bool IsPlayersTurn() const override;
    bool MakeMove(CoreKit::Skill skill) override;
    Result GetResult() const override;
    bool AreGoalsMet() const override;
    int GetMovesLeft() const override;
    bool IsHelperInHand() const override;
    void StartCounting(CoreKit::GameCounts& counts) const override;

protected:
    virtual std::optional<Move> ChooseMove(CoreKit::Skill skill) const = 0;
};
}
