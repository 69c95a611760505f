/*
 * Taps at random through random levels and checks that the board stays consistent and that the
 * level reaches a result. The moves are played down to the last one, the board is compared with a
 * census taken at the start, and then the remaining moves are removed to bring on the end.
 */
#include "game/match3/BoardCensus.h"
#include "game/match3/BoardSoak.h"
#include "game/match3/RandomLevel.h"

#include "Soak.h"
#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/blockblast/GameModeBlockBlast.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/matching/NoMovesRemainingCalculator.h"

namespace BlockBlast
{
namespace
{
class BlockBlastSoakTest : public Match3::BoardSoak
{
protected:
    BlockBlastSoakTest() : BoardSoak("BlockBlast") {}

    static void TapAnywhere()
    {
        // Integer includes both bounds, hence Width - 1 and Height - 1.
        Random& random = Random::Play();
        const Match3::Tile& tile =
            At(random.Integer(0, GetBoard().Width - 1), random.Integer(0, GetBoard().Height - 1));
        const Vector2 pixel = Camera::GetMain()->WorldToScreen(tile.GetObject().GetPosition());
        Input::Press(pixel);
        Play(1);
        Input::Release(pixel);
        Play(1);
    }
};
}

TEST_F(BlockBlastSoakTest, RandomLevelsTappedToTheirEndLeaveATidyBoard)
{
    Soak(12,
         [&](int)
         {
             Log::Clear();
             Load(Match3::RandomLevel::Make(Match3::RandomLevel::Goals::ENDLESS));
             // Must be taken before the first tap, as it is the state that the later comparison
             // starts from.
             const Match3::BoardCensus census;
             Step(200);
             GameModeBlockBlast& mode = *GameModeBlockBlast::Instance;
             // Stops with a move in hand, so that the checks below see a board still in play. Taps
             // that match nothing may cost no move, so the number of tries is limited too.
             for (int tries = 0; mode.GetMovesRemaining() > 1 && tries < 1000 && !HasFailure(); ++tries)
             {
                 TapAnywhere();
                 if (Random::Play().Chance(0.7f)) // the next tap may come while the board is still busy
                     Settle();
             }
             Settle();
             Step(60); // rockets that have left the board
             Settle();
             ExpectAgreement();
             census.ExpectAgreement();

             // Takes away whatever is left, which brings the level to its end without another tap.
             mode.AddMovesRemaining(-mode.GetMovesRemaining());
             const auto hasEnded = []
             { return Match3::EndGameManager::Instance && Match3::EndGameManager::Instance->HasResult; };
             for (int frame = 0; frame < 1800 && !hasEnded(); ++frame)
                 Step();
             EXPECT_TRUE(hasEnded());
             EXPECT_EQ(CountLogged("did not settle"), 0);
         });
}
}
