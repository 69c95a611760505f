/*
 * Registers the match-3 mode at the start as a puzzle for playtests, with the player's progress
 * naming the level and MoveChooser the move.
 */
#include "BoardPuzzle.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/match3/session/GameModeMatch3.h"

namespace Match3
{
namespace
{
class Match3Puzzle : public BoardPuzzle
{
public:
    Match3Puzzle() : BoardPuzzle(GameModeMatch3::GAME_MODE, "ui/mode_match3") {}

    // After the last level they come back at random.
    int GetNextLevel() const override
    {
        // With no progress to read, play begins at level 1.
        if (!Common::ProgressionHandler::Exists())
            return 1;
        Common::ProgressionHandler& player = *Common::ProgressionHandler::Instance();
        // Levels count from 1: after 12 completed ones comes level 13.
        return player.IsInRandomMode(GetName()) ? player.GetRandomLevel() : player.GetLevelsCompleted(GetName()) + 1;
    }

protected:
    std::optional<Move> ChooseMove(CoreKit::Skill skill) const override { return MoveChooser::Choose(skill); }
};

AT_START(CoreKit::PuzzleMode::Register<Match3Puzzle>());
}
}
