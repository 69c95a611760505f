#include "BoardTest.h"

#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/common/states/StateMachine.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/session/GameModeMatch3.h"

#include <cstdlib>

namespace Match3
{
namespace
{
// Plays random levels to their end by random moves. VELMORA_SOAK_LEVELS=1000 plays a thousand of them,
// VELMORA_SOAK_SEED=7 begins with the seventh.
class SoakTest : public BoardTest
{
protected:
    static int ReadNumber(const char* name, int otherwise)
    {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    }

    // What random levels are made of. Most kinds cover one cell and need no more than their type.
    struct ObstacleKind
    {
        std::string Type;
        int Width = 1;
        int Height = 1;
        std::string Details; // further fields of its record: R"(, "Direction": "UP")"
    };
    static const std::vector<ObstacleKind>& GetObstacleKinds()
    {
        static const std::vector<ObstacleKind> kinds{
            {"CRATE"},
            {"CRATE_2"},
            {"CRATE_3"},
            {"GRASS"},
            {"GRASS_2"},
            // CUPBOARD
            {"CUPBOARD", 3, 2},
            // BOWLINGBOX
            {"BOWLINGBOX", 2, 2},
            // MAILBOX
            {"MAILBOX"},
            // COOKIEJAR
            {"COOKIEJAR"},
            // UFOLAUNCHER
            {"UFOLAUNCHER"},
            // POTIONS
            {"POTIONS", 2, 2},
            // OWLSTATUE
            {"OWLSTATUE", 1, 1, R"(, "HitsRemaining": 3)"},
            // SAFE
            {"SAFE", 2, 2},
            // BUSH
            {"BUSH"},
            // HONEY
            {"HONEY"},
            // ROOFTILE
            {"ROOFTILE"},
            // ICEMACHINE
            {"ICEMACHINE", 3, 1, R"(, "Direction": "RIGHT")"},
            {"ICEMACHINE", 1, 4, R"(, "Direction": "UP")"},
            // STEELPIPE
            {"STEELPIPE", 1, 3, R"(, "Direction": "UP")"},
            // CURTAIN
            {"CURTAIN", 3, 2, R"(, "ColorType": "RED", "HitsRemaining": 6)"},
            {"CURTAIN", 2, 3, R"(, "ColorType": "BLUE", "HitsRemaining": 20)"},
            // DRILL
            {"DRILL", 1, 3, R"(, "ColorType": "GREEN", "Direction": "UP", "HitsRemaining": 4)"},
            {"DRILL", 2, 1, R"(, "ColorType": "RED", "Direction": "RIGHT", "HitsRemaining": 8)"},
            // MAGICHAT
            {"MAGICHAT"},
            // CAULDRON
            {"CAULDRON"},
            // SEEDBOX
            {"SEEDBOX"},
            // DYNAMITEBOX
            {"DYNAMITEBOX", 2, 2},
            // TEACUPSHELF
            {"TEACUPSHELF", 3, 2},
            // BIRDHOUSE
            {"BIRDHOUSE", 2, 2},
            // SOIL
            {"SOIL", 2, 3},
            // LIGHTBULB
            {"LIGHTBULB", 2, 2, R"(, "ColorType": "RED")"},
            // CHAIN
            {"CHAIN", 1, 1, R"(, "HitsRemaining": 2)"},
            // GUMMYMAKER
            {"GUMMYMAKER", 2, 2},
            // JELLY
            {"JELLY"},
            // MOLEBOX
            {"MOLEBOX", 3, 1},
            // TREASUREMAP
            {"TREASUREMAP", 2, 2},
        };
        return kinds;
    }

    // Pieces with a life of their own, with the states that they may start in.
    struct PieceKind
    {
        std::string Type;
        int States = 1;
    };
    static const PieceKind& PickPieceKind()
    {
        static const std::vector<PieceKind> kinds{
            {"ROCKET_VERTICAL"},
            {"ROCKET_HORIZONTAL"},
            {"BOMB"},
            {"HELICOPTER"},
            {"DISCO"},
            {"BALLOON"},
            {"COIN"},
            {"DUCK"},
            {"BIGDUCK"},
            {"VASE"},
            {"PIGGYBANK", 3},
            {"OYSTER"},
            {"PUMPKIN"},
            {"POTTEDPLANT"},
            {"ROCKGEM"},
            {"FROG"},
            {"BOWTIE", 3},
            {"POUCH"},
            {"LANTERN"},
            {"SOAP"},
            {"TREASUREBOTTLE"},
            {"HONEYPOT"},
        };
        Random& random = Random::Play();
        const int last = random.Chance(0.5f) ? 4 : static_cast<int>(kinds.size()) - 1; // half are powerups
        return kinds[static_cast<std::size_t>(random.Integer(0, last))];
    }

    static std::string PlaceObstacles(int width, int height)
    {
        Random& random = Random::Play();
        const std::vector<ObstacleKind>& kinds = GetObstacleKinds();
        std::set<std::pair<int, int>> taken;
        std::string list;
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
            {
                if (!random.Chance(0.1f))
                    continue;
                const auto last = static_cast<int>(kinds.size()) - 1;
                const ObstacleKind& kind = kinds[static_cast<std::size_t>(random.Integer(0, last))];
                std::set<std::pair<int, int>> cells;
                for (int column = x; column < x + kind.Width; ++column)
                    for (int row = y; row < y + kind.Height; ++row)
                        if (column < width && row < height && !taken.contains({column, row}))
                            cells.emplace(column, row);
                if (std::ssize(cells) < kind.Width * kind.Height)
                    continue;
                taken.merge(cells);
                list += fmt::format(
                    R"({}{{"ObstacleType": "{}", "PositionX": {}, "PositionY": {}, "Width": {}, "Height": {}{}}})",
                    list.empty() ? "" : ",", kind.Type, x, y, kind.Width, kind.Height, kind.Details);
            }
        return list;
    }

    // Never reached. Some keep mailboxes, magic hats and their like at work.
    static std::string MakeGoals()
    {
        std::string goals;
        for (const GoalType goal : {GoalType::GEMS_RED, GoalType::GEMS_PURPLE, GoalType::GEMS_GREEN, GoalType::GRASS,
                                    GoalType::MAILBOX, GoalType::COOKIEJAR, GoalType::UFO_LAUNCHER})
            if (goals.empty() || Random::Play().Chance(0.5f))
                goals += fmt::format(R"({}{{"_goalType": {}, "_threshold": {}}})", goals.empty() ? "" : ",",
                                     static_cast<int>(goal), goals.empty() ? 9999 : Random::Play().Integer(3, 30));
        return goals;
    }

    static std::string MakeLevel()
    {
        Random& random = Random::Play();
        const int width = random.Integer(5, 9);
        const int height = random.Integer(5, 11);
        const auto placeSome = [&](float share, const auto& describe)
        {
            std::string list;
            for (int x = 0; x < width; ++x)
                for (int y = 0; y < height; ++y)
                    if (random.Chance(share))
                        list += fmt::format(R"({}{{"PositionX": {}, "PositionY": {}{}}})", list.empty() ? "" : ",", x,
                                            y, describe());
            return list;
        };
        const std::string holes = placeSome(random.Chance(0.5f) ? 0.05f : 0, [] { return ""; });
        const std::string obstacles = PlaceObstacles(width, height);
        const std::string special = placeSome(0.2f,
                                              [&]
                                              {
                                                  const PieceKind& kind = PickPieceKind();
                                                  return fmt::format(R"(, "PieceType": "{}", "StartState": {})",
                                                                     kind.Type, random.Integer(0, kind.States - 1));
                                              });
        // One kind also comes from above.
        const GoalType wanted = ValueOf<GoalType>(PickPieceKind().Type).value_or(GoalType::GRASS);
        return fmt::format(R"({{"Width": {}, "Height": {}, "TotalMoves": 16, "MissingTiles": [{}], "Obstacles": [{}],
            "OnBoardPieceSpawners": [{}],
            "SpecifiedPieces": [{}], "ObstaclePieceSpawnRate": 0.1, "ObstaclePieceMaxPercentage": 0.3,
            "Goals": [{}, {{"_goalType": {}, "_threshold": 9999}}],
            "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED"{}]}})",
                           width, height, holes, obstacles, random.Chance(0.3f) ? holes : "", special, MakeGoals(),
                           static_cast<int>(wanted), random.Chance(0.7f) ? R"(, "PURPLE")" : "");
    }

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
        {
            GameModeMatch3::Instance->OnMove();
            tile.Piece->OnBroken(true, PieceType::NONE, nullptr, nullptr);
            return;
        }
        Tile* target = GetBoard().GetTile(tile.BoardPos + Board::AdjacentOffsets[random.Integer(0, 3)]);
        if (target && !target->IsMissingTile && !target->ObstacleBlocksFalling() && !target->ObstacleBlocksMatching())
            dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance).Swap(tile, *target);
    }

    static void Play(int frames)
    {
        for (int frame = 0; frame < frames && !HasFailure(); ++frame)
        {
            Step();
            for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
                if (const Piece* piece = tile->Piece; piece && !piece->Tile)
                    ADD_FAILURE() << fmt::format("({}, {}) names a lost {} in {}", tile->BoardPos.X, tile->BoardPos.Y,
                                                 NameOf(piece->GetPieceType()),
                                                 piece->GetStateMachine().CurrentState->GetType().ShortName);
        }
    }

    static void Settle()
    {
        for (int frame = 0; frame < 3000 && !GetBoard().IsBoardAtRest() && !HasFailure(); ++frame)
            Play(1);
        StepUntilRest(1);
        if (!HasFailure())
            return;
        const BoardView& view = *GetBoard().BoardView;
        std::string report =
            fmt::format("firing {} {}, forming {}, exploding {}\n", view.FiringNonDiscoPowerups(),
                        view.FiringDiscoPowerups(), view.FormingPowerups(), view.HasExplodingObstacles());
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (const Piece* piece = tile->Piece; piece && !piece->IsAtRest())
                report +=
                    fmt::format("({}, {}) {}: {}\n", tile->BoardPos.X, tile->BoardPos.Y, NameOf(piece->GetPieceType()),
                                piece->GetStateMachine().CurrentState->GetType().ShortName);
            else if (!piece && !tile->IsMissingTile)
                report += fmt::format("({}, {}) is {}\n", tile->BoardPos.X, tile->BoardPos.Y,
                                      tile->IsClaimedByFlyingGem ? "claimed" : "empty");
        for (const Piece* piece : World::All<Piece>())
            if (!piece->Tile || piece->Tile->Piece != piece || piece->Tile->IsMissingTile)
                report += fmt::format("{} {} stands apart\n", NameOf(piece->GetPieceType()),
                                      piece->GetStateMachine().CurrentState->GetType().ShortName);
        for (int y = GetBoard().Height - 1; y >= 0; --y)
        {
            for (int x = 0; x < GetBoard().Width; ++x)
            {
                const Tile& tile = At(x, y);
                report += tile.IsMissingTile ? '-' : tile.ObstacleBlocksFalling() ? '#' : tile.Piece ? 'o' : '.';
            }
            report += "\n";
        }
        FAIL() << report;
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

    // Each piece is named by its own tile, and nobody else is left on the board.
    static void ExpectAgreement()
    {
        EXPECT_FALSE(GetBoard().BoardView->HasFiringPowerups());
        EXPECT_FALSE(GetBoard().BoardView->FormingPowerups());
        for (const Piece* piece : World::All<Piece>())
        {
            if (!piece->Tile || piece->IsSpawningOrServing())
                continue;
            EXPECT_EQ(piece->Tile->Piece, piece)
                << NameOf(piece->GetPieceType()) << " is not on " << piece->Tile->GetObject().Name << " but "
                << (piece->Tile->Piece ? NameOf(piece->Tile->Piece->GetPieceType()) : "nothing");
            EXPECT_TRUE(piece->IsAtRest()) << piece->Tile->GetObject().Name << " holds a piece in "
                                           << piece->GetStateMachine().CurrentState->GetType().ShortName;
            const Vector2 rest = GetBoard().BoardView->GetTileRestPos(piece->Tile->BoardPos);
            EXPECT_LT(Distance(piece->GetObject().GetLocalPosition(), rest), 0.001f);
            EXPECT_NE(piece->GetPieceType(), PieceType::NONE) << piece->Tile->GetObject().Name;
        }
    }
};
}

TEST_F(SoakTest, RandomLevelsPlayedToTheirEndLeaveATidyBoard)
{
    const int first = ReadNumber("VELMORA_SOAK_SEED", 1);
    const int count = ReadNumber("VELMORA_SOAK_LEVELS", 12);
    for (int seed = first; seed < first + count && !HasFailure(); ++seed)
    {
        SCOPED_TRACE(fmt::format("VELMORA_SOAK_SEED={}", seed));
        Random::Seed(static_cast<std::uint64_t>(seed));
        Load(MakeLevel());
        PlayToTheEnd();
        Settle();
        Step(60); // rockets that have left the board
        Settle();
        ExpectAgreement();
    }
}

TEST_F(SoakTest, FingersAtAnyInstantNeitherLockABoardNorLoseAMove)
{
    const int first = ReadNumber("VELMORA_SOAK_SEED", 1);
    const int count = ReadNumber("VELMORA_SOAK_LEVELS", 12);
    for (int seed = first; seed < first + count && !HasFailure(); ++seed)
    {
        SCOPED_TRACE(fmt::format("VELMORA_SOAK_SEED={}", seed));
        Random::Seed(static_cast<std::uint64_t>(seed));
        Load(MakeLevel());
        Step(200);
        for (int times = 0; times < 60 && !HasFailure(); ++times)
            MeddleOnce();
        Input::Cancel();
        Step(); // what a retry left goes
        Settle();
        ExpectPlayersTurn();
        Settle();
        ExpectAgreement();
    }
}
}
