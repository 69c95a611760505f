#include "BoardCensus.h"
#include "BoardSoak.h"
#include "RandomLevel.h"

#include "Soak.h"
#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/playtest/MoveChooser.h"
#include "game/match3/session/GameModeMatch3.h"

namespace Match3
{
namespace
{
// Plays random levels to their end by random moves.
class SoakTest : public BoardSoak
{
protected:
    // A tap or a swipe, as the player's hand would do it. Many change nothing and cost nothing.
    static void PlayRandomMove()
    {
        Random& random = Random::Play();
        const int x = random.Integer(0, GetBoard().Width - 1);
        const int y = random.Integer(0, GetBoard().Height - 1);
        Tile& tile = At(x, y);
        if (!tile.Piece || !tile.Piece->IsInteractable() || tile.ObstacleBlocksMatching() || tile.IsMissingTile)
            return;
        if (tile.Piece->IsPowerup() && random.Chance(0.4f) && !tile.Piece->IsDiscoAndCannotFire())
            return MakeMove(tile, tile);
        Tile* target = GetBoard().GetTile(tile.BoardPos + Board::AdjacentOffsets[random.Integer(0, 3)]);
        if (target && !target->IsMissingTile && !target->ObstacleBlocksFalling() && !target->ObstacleBlocksMatching())
            MakeMove(tile, *target);
    }

    // A tap, when both are the same.
    static void MakeMove(Tile& from, Tile& to)
    {
        if (&from != &to)
            return dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance).Swap(from, to);
        GameModeMatch3::Instance->OnMove();
        from.Piece->OnBroken(true, PieceType::NONE, nullptr, nullptr);
    }

    static void PlayToTheEnd()
    {
        GameModeMatch3& mode = *GameModeMatch3::Instance;
        // Some moves are still under way: with the last one the level would be taken away while we look.
        for (int tries = 0; mode.GetMovesRemaining() > 4 && tries < 2000 && !HasFailure(); ++tries)
        {
            PlayRandomMove();
            if (Random::Play().Chance(0.8f)) // sometimes the next move comes while the board is still busy
                Settle();
            else
                Play(Random::Play().Integer(1, 20));
        }
    }

    // A finger that goes down, moves and lifts whenever it likes, and now and then something rarer.
    static void MeddleOnce()
    {
        Random& random = Random::Play();
        const auto somewhere = []
        {
            Random& chance = Random::Play();
            const Tile& tile = At(chance.Integer(0, GetBoard().Width - 1), chance.Integer(0, GetBoard().Height - 1));
            return tile.GetObject().GetPosition();
        };
        const auto toPixel = [](Vector2 place) { return Camera::GetMain()->WorldToScreen(place); };
        GameModeMatch3& mode = *GameModeMatch3::Instance;
        auto& input = dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance);

        const Vector2 start = somewhere();
        Input::Press(toPixel(start));
        PlayFairly(random.Integer(0, 12));
        if (random.Chance(0.7f))
        {
            const BoardPos way = Board::AdjacentOffsets[random.Integer(0, 3)];
            Input::Move(toPixel(start + Vector2{static_cast<float>(way.X), static_cast<float>(way.Y)}));
            PlayFairly(random.Integer(0, 12));
        }
        random.Chance(0.05f) ? Input::Cancel() : Input::Release(toPixel(random.Chance(0.8f) ? start : somewhere()));
        PlayFairly(random.Integer(0, 20));
        if (random.Chance(0.05f))
            input.SelectConsumable(random.Integer(1, 4));
        if (input.ConsumableRunning())
            return; // the level can't end under it
        if (random.Chance(0.02f))
            mode.ReloadGame();
        else if (random.Chance(0.02f))
            mode.ResumeGame();
    }

    // No move is taken while nothing happens.
    static void PlayFairly(int frames)
    {
        GameModeMatch3& mode = *GameModeMatch3::Instance;
        for (int frame = 0; frame < frames && !HasFailure(); ++frame)
        {
            mode.AddMovesRemaining(50 - mode.GetMovesRemaining());
            const bool wasAtRest = GetBoard().IsBoardAtRest();
            Play(1);
            EXPECT_FALSE(mode.GetMovesRemaining() < 50 && wasAtRest && GetBoard().IsBoardAtRest());
        }
    }

    static void ExpectPlayersTurn()
    {
        GameModeMatch3& mode = *GameModeMatch3::Instance;
        auto& input = dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance);
        for (int frame = 0; frame < 900 && !input.IsAtRest(); ++frame)
        {
            if (input.GetInputState() == "CONSUMABLE_SELECTED")
                input.CloseConsumable();
            Step();
        }
        EXPECT_TRUE(input.IsAtRest()) << input.GetInputState();
        mode.AddMovesRemaining(1 - mode.GetMovesRemaining());
        EXPECT_TRUE(mode.HasMovesRemaining()) << "a move is thought to be under way";
    }

    // With help: now and then a piece becomes a powerup, and there are moves enough.
    static void PlayWell(int moves)
    {
        Random& random = Random::Play();
        GameModeMatch3& mode = *GameModeMatch3::Instance;
        std::vector<PieceType> gifts{PieceType::ROCKET_VERTICAL, PieceType::ROCKET_HORIZONTAL, PieceType::BOMB,
                                     PieceType::HELICOPTER, PieceType::DISCO};
        // Goals may lie below a treasure map, and nothing else brings bottles.
        if (GetBoard().HasObstacle(ObstacleType::TREASUREMAP))
            gifts.push_back(PieceType::TREASUREBOTTLE);
        for (; moves > 0 && mode.HasGoalsRemaining() && !HasFailure(); --moves)
        {
            mode.AddMovesRemaining(20 - mode.GetMovesRemaining());
            Tile& lucky = At(random.Integer(0, GetBoard().Width - 1), random.Integer(0, GetBoard().Height - 1));
            const bool isFree = lucky.Piece && lucky.Piece->IsColorPiece() && lucky.Piece->IsInteractable();
            // A magic hat brings no more gems than are wanted.
            if (isFree &&
                !mode.HasGoalRemaining(GoalsManager::GetPieceGoal(lucky.Piece->GetPieceType()), PieceType::NONE))
                lucky.Piece->SetPieceType(random.Pick(gifts));
            if (const auto move = MoveChooser::Choose(Skill::PLAIN))
                MakeMove(At(move->From.X, move->From.Y), At(move->To.X, move->To.Y));
            Settle();
        }
    }

    static std::string DescribeOpenGoals()
    {
        std::string text;
        const auto goals = GameModeMatch3::Instance->GetGoalsWithStatus();
        for (const auto& [goal, isComplete] : goals)
            if (!isComplete)
                text += fmt::format(" {} {}/{}", NameOf(goal.GetGoalType()),
                                    GoalsManager::Instance->GetCurrentVal(goal.GetGoalType(), PieceType::DISCO),
                                    goal.GetThreshold());
        return text;
    }

    // Whatever is left on the board, the level finds its end by itself and knows how it was.
    static void ExpectEnd()
    {
        GameModeMatch3& mode = *GameModeMatch3::Instance;
        mode.AddMovesRemaining(-mode.GetMovesRemaining());
        const auto hasEnded = [] { return EndGameManager::Instance && EndGameManager::Instance->HasResult; };
        for (int frame = 0; frame < 1800 && !hasEnded(); ++frame)
            Step();
        ASSERT_TRUE(hasEnded());
        EXPECT_EQ(EndGameManager::Instance->HasWon, !mode.HasGoalsRemaining());
        EXPECT_EQ(CountLogged("did not settle"), 0);
    }
};
}

TEST_F(SoakTest, RandomLevelsPlayedToTheirEndLeaveATidyBoard)
{
    Soak(12,
         [&](int)
         {
             Load(RandomLevel::Make(RandomLevel::Goals::ENDLESS));
             const BoardCensus census;
             PlayToTheEnd();
             Settle();
             Step(60); // rockets that have left the board
             Settle();
             ExpectAgreement();
             census.ExpectAgreement();
         });
}

TEST_F(SoakTest, FingersAtAnyInstantNeitherLockABoardNorLoseAMove)
{
    Soak(12,
         [&](int)
         {
             Load(RandomLevel::Make(RandomLevel::Goals::ENDLESS));
             const BoardCensus census;
             Step(200);
             for (int times = 0; times < 60 && !HasFailure(); ++times)
                 MeddleOnce();
             Input::Cancel();
             Step(); // what a retry left goes
             Settle();
             ExpectPlayersTurn();
             Settle();
             Step(60); // drills and rockets that have left the board
             Settle();
             ExpectAgreement();
             census.ExpectAgreement();
         });
}

TEST_F(SoakTest, RandomLevelsAreWonOrLost)
{
    Soak(12,
         [&](int seed)
         {
             Log::Clear();
             Load(RandomLevel::Make(RandomLevel::Goals::REACHABLE));
             Step(200);
             const bool isHelped = seed % 4 != 0;
             PlayWell(isHelped ? 150 : 3);
             EXPECT_TRUE(!isHelped || !GameModeMatch3::Instance->HasGoalsRemaining()) << "still" << DescribeOpenGoals();
             ExpectEnd();
         });
}
}
