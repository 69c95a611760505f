/*
 * Plays block blast by itself for playtests: ChooseMove searches the group of each tappable tile,
 * values it against the goals and returns the best tap. Colour groups and powerup groups are
 * valued differently, and a newcomer's choice is partly random.
 */
#include "engine/core/Random.h"
#include "game/blockblast/GameModeBlockBlast.h"
#include "game/blockblast/MatchCalculator.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/playtest/BoardPuzzle.h"

namespace BlockBlast
{
namespace
{
using CoreKit::Skill;
using Match3::Match;
using Match3::MoveChooser;

constexpr float Together = 1.5f; // powerups that combine do more than one after the other

class BlockBlastPuzzle : public Match3::BoardPuzzle
{
public:
    BlockBlastPuzzle() : BoardPuzzle(GameModeBlockBlast::GAME_MODE, "ui/mode_blast") {}

protected:
    // Takes the group that serves the goals best. A newcomer takes any group or powerup every other time, and fires
    // none on purpose.
    std::optional<Match3::Move> ChooseMove(Skill skill) const override
    {
        const bool takesAny = skill == Skill::NEWCOMER && Random::Looks().Chance(0.5f);
        std::optional<Match3::Move> move;
        float best = 0;
        for (const Ref<Match3::Tile>& tile : Match3::Board::Instance->GetAllTiles())
        {
            if (!MatchCalculator::CanBeTapped(*tile))
                continue;
            // The reference points into the calculator and holds good only until the next Search,
            // so the group is valued within this round.
            const Match& group = MatchCalculator::Instance->Search(*tile);
            if (group.MyMatchType == MatchType::NONE)
                continue;
            float worth = takesAny ? Random::Looks().Real(1, 2) : ValueGroup(group);
            // This lies below the 0.01 that other groups start from, yet above 0, so a powerup is
            // still taken when nothing else can be.
            if (skill == Skill::NEWCOMER && !takesAny && group.MyMatchType == MatchType::POWERUP_USED)
                worth = 0.001f;
            // Equal worth keeps the earlier tile, and the start at 0 demands a positive worth.
            if (worth <= best)
                continue;
            best = worth;
            // A tap is a move whose two ends are the same cell.
            move = {tile->BoardPos, tile->BoardPos};
        }
        return move;
    }

private:
    // Where no group lies under a bubble, new pieces may bring one.
    static float ValueBubblesAbove(const Match& group)
    {
        constexpr float NewPiece = 0.3f;
        if (!Match3::GameModeBase::Instance->HasGoalRemaining(Match3::GoalType::BUBBLE, Match3::PieceType::NONE))
            return 0;
        float worth = 0;
        // Bubbles are counted per group tile: with two tiles of the group in one column and one
        // bubble above both, it adds 0.3 twice, 0.6 in all.
        for (const Ref<Match3::Tile>& tile : group.Tiles)
            for (const Match3::Tile* above = Match3::Board::Instance->GetTileAbove(*tile); above;
                 above = Match3::Board::Instance->GetTileAbove(*above))
                if (above->HasObstacle(Match3::ObstacleType::BUBBLE) && !group.Contains(*above))
                    worth += NewPiece;
        return worth;
    }

    static float ValueGroup(const Match& group)
    {
        constexpr float AnyMove = 0.01f; // there is always one to be taken
        if (group.MyMatchType != MatchType::POWERUP_USED)
            return AnyMove + MoveChooser::ValueMatch(group, false) + ValueBubblesAbove(group);
        float worth = AnyMove;
        for (const Ref<Match3::Tile>& tile : group.Tiles)
            worth += MoveChooser::ValuePowerup(tile->Piece->GetPieceType(), *tile, tile->Piece->GetColorType());
        // Two powerups worth 2 and 3 make 5.01 with AnyMove, and 7.515 together.
        return group.Tiles.size() > 1 ? worth * Together : worth;
    }
};

AT_START(CoreKit::PuzzleMode::Register<BlockBlastPuzzle>());
}
}
