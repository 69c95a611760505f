/*
 * Plays whole levels of random make-up with random actions and checks that they end, end once and
 * leave nothing active. MakeCards writes the level, Act does one random thing and then lets some
 * frames pass, and the test repeats Act until the game is over. Some more actions after the end
 * try to upset the result.
 */
#include "BingoLevelTest.h"

#include "Soak.h"
#include "game/bingo/powerups/Powerups.h"
#include "game/levelkit/ending/EndGameManager.h"
#include "game/levelkit/powerups/InGamePowerups.h"

namespace Bingo
{
// Plays random levels with random taps, pauses, specials and powerups.
class BingoSoakTest : public BingoLevelTest
{
protected:
    static Random& Chance() { return Random::Looks(); }

    static std::string MakeCards()
    {
        std::string cards;
        for (int card = Chance().Integer(1, 3); card > 0; --card)
        {
            std::string crates;
            // The column comes from the counter, so crates 6 and 1 share column 1 and may even
            // fall on the same square.
            for (int crate = Chance().Integer(0, 6); crate > 0; --crate)
                crates += fmt::format(R"({}{{"ObstacleType": "CRATE", "PositionX": {}, "PositionY": {}}})",
                                      crates.empty() ? "" : ",", crate % 5, Chance().Integer(0, 4));
            cards += fmt::format(
                R"({}{{"Obstacles": [{}], "SpecifiedTiles": [{{"PositionX": 2, "PositionY": 2, "TileType": "POWERUP_ONLY"}}]}})",
                cards.empty() ? "" : ",", crates);
        }
        return "[" + cards + "]";
    }

    static void Act(int longestRest = 60)
    {
        const auto& tiles = Cards().GetCurrentBoard()->Tiles;
        // A card has 5 x 5 squares, hence indices 0 to 24.
        const Tile& square = *tiles[Chance().Integer(0, 24)];
        switch (Chance().Integer(0, 9))
        {
        case 0:
            if (!Mode().IsOver())
                Menu().OnOpenSettings();
            break;
        // Closing is twice as likely as opening, which keeps a level from standing paused for
        // long. It also happens with no menu open.
        case 1:
        case 2: Menu().OnCloseSettings(); break;
        case 3: Specials().AddPowerup(SpecialsManager::GetNextSpecialType()); break;
        case 4:
            if (SpecialButton* button = Specials().GetNewestButton())
                button->Use();
            break;
        case 5:
        {
            const auto powerups = World::All<Powerup>();
            // Integer includes its upper bound, hence the - 1. The scene must contain a powerup,
            // or the range would be empty.
            if (Mode().CurrentGameState == GameState::PLAYING)
                powerups[Chance().Integer(0, static_cast<int>(powerups.size()) - 1)]->PickUp();
            break;
        }
        case 6: InGamePowerups::Instance->OnButtonClicked(); break;
        case 7: Drag(Chance().Chance(0.5f) ? 50 : -50); break;
        // Reached for 8 and 9. An open golden ball gets its first option chosen; otherwise the
        // square's number is called half of the time, so that taps are both right and wrong.
        default:
            if (Specials().IsSpecialBlockingInput())
                GoldenBallSpecial::Instance->GetOptions().front()->Choose();
            else if (Balls().GetTopBall() && Chance().Chance(0.5f))
                Call(square);
            TapOn(square);
        }
        Step(Chance().Integer(1, longestRest));
    }
};

TEST_F(BingoSoakTest, EveryGameEndsOnce)
{
    Soak(10,
         [&](int)
         {
             Load(MakeCards(), Chance().Integer(1, 12), Chance().Chance(0.5f) ? "BINGOS" : "BOARD_CLEARS", 1);
             // The limit turns a level that never ends into a failure with its state and balls in
             // the message, instead of a hang.
             for (int act = 0; act < 3000 && !Mode().IsOver(); ++act)
                 Act();
             ASSERT_TRUE(Mode().IsOver())
                 << NameOf(Mode().CurrentGameState) << ", " << Balls().BallsRemaining << " balls";
             // Kept from the moment of the end, to show that the actions below can't turn a win
             // into a loss or the reverse.
             const bool hasWon = Mode().HasWon();
             for (int act = 0; act < 12; ++act) // before the first dialog
                 Act(5);
             Step(60);
             EXPECT_TRUE(Mode().IsOver());
             EXPECT_EQ(hasWon, Mode().HasWon());
             EXPECT_EQ(1u, World::All<EndGameManager>().size());
             EXPECT_FALSE(Specials().IsSpecialInUse());
             EXPECT_FALSE(InGamePowerups::Instance->HasActivePowerup());
             // The next round must start from an empty world, or its count of EndGameManagers
             // would include this one's.
             World::Clear();
         });
}
}
