/*
 * Plays the end of a level from the result to the way out: coins for the moves left, the offer to
 * continue, the dialog for another try, and the shops in between. End prepares the result as a
 * mode does and starts the ending, which then goes through its states as frames pass; WaitFor
 * steps until the expected dialog is there. The checks follow the player's balance, the tally
 * shown on screen and the mode, which records moves, reloads and leaving.
 */
#include "LevelKitTest.h"

#include "game/levelframe/items/BoosterToggle.h"
#include "game/levelframe/ContinueDialog.h"
#include "game/shop/lives/InGameOutOfLivesDialogController.h"
#include "game/shop/shelves/ShopDialogController.h"
#include "game/levelkit/coins/AwardCoins.h"
#include "game/levelkit/coins/FlyingCoin.h"
#include "game/levelkit/ending/EndGameManager.h"
#include "game/levelkit/ending/ShowContinueDialogEndGameState.h"
#include "game/levelkit/ending/TryAgainDialog.h"
#include "game/levelkit/goals/LevelGoalsUI.h"
#include "game/levelkit/goals/MovesRemainingUI.h"
#include "game/match3/ending/LevelCompleteDialog.h"

namespace
{
// Has to equal what a new player owns, as the expected balances are reckoned from it.
constexpr int StartCoins = 1000;
constexpr int Reward = 20;

class LevelEndTest : public LevelKitTest
{
protected:
    LevelEndTest()
    {
        // The views are shown, and given a frame, before any ending starts: End reads the goals
        // from the bar's shared instance.
        Show<LevelGoalsUI>("levelkit/goal_bar").Init({{{"CARDS", 5}}}, {});
        Show<MovesRemainingUI>("levelkit/moves");
        Show<AwardCoins>("levelkit/coin_award");
        Step();
    }

    // As every mode does it.
    EndGameManager& End(bool won, int movesLeft)
    {
        Mode.Moves = movesLeft;
        Tally().Clear();
        auto& ending = *Object::Create(*Template::Find("levelkit/end_game_manager")).Get<EndGameManager>();
        // The player is paid before the ending runs, so the celebration only shows coins that are
        // already owned, and cutting it short can't lose them.
        Player().FinishLevel(Player().GetProgressKey(Mode.GetGameName()), won, Reward);
        if (won)
            ending.PayForMoves(movesLeft);
        ending.Init(movesLeft, {}, &Mode, LevelGoalsUI::Instance->GetGoals());
        ending.Run(won, {});
        return ending;
    }

    template <class T>
    static T* WaitFor()
    {
        // Gives up after 1200 frames and then returns null, so a caller that uses the result at
        // once relies on the dialog coming.
        for (int frame = 0; frame < 1200 && !World::First<T>(); ++frame)
            Step();
        return World::First<T>();
    }
    // Null counts as closed, and so does a dialog that still exists but is hidden behind another.
    static bool IsOpen(const Common::BasePopupDialogController* dialog) { return dialog && dialog->IsDialogShowing(); }

    // Up to the dialog that asks for another try.
    TryAgainDialog& Lose()
    {
        End(false, 0);
        auto& offer = *WaitFor<Common::ContinueDialog>();
        Click(offer, "GiveUpButton");
        if (!World::First<TryAgainDialog>())
            Click(offer, "GiveUpButton"); // it first shows what is lost
        return *WaitFor<TryAgainDialog>();
    }
};
}

TEST_F(LevelEndTest, EachMoveLeftFliesToTheCounterAsFourCoins)
{
    End(true, 3);
    ASSERT_TRUE(WaitFor<FlyingCoin>());
    // With the first coin in the air one move has left the counter, and the bar has changed from
    // goals to coins. The tally still shows the reward alone, since nothing has landed.
    EXPECT_EQ(Mode.Moves, 2);
    EXPECT_TRUE(LevelGoalsUI::Instance->GetGoalUI("NUM_COINS"));
    EXPECT_FALSE(LevelGoalsUI::Instance->GetGoalUI("CARDS"));
    EXPECT_EQ(GetTallyOfCoins(), Reward);

    ASSERT_TRUE(WaitFor<Match3::LevelCompleteDialog>());
    EXPECT_EQ(Mode.Moves, 0);
    EXPECT_FALSE(World::First<FlyingCoin>());
    // Three moves at four coins each: 20 + 12 = 32 in the tally, and the balance is 1032.
    EXPECT_EQ(GetTallyOfCoins(), Reward + 12);
    EXPECT_EQ(Player().GetNumCoins(), StartCoins + Reward + 12);

    Click(*Match3::LevelCompleteDialog::Instance, "LevelCompleteButton");
    EXPECT_TRUE(Mode.IsLeaving());
}

TEST_F(LevelEndTest, NoMovesLeftKeepTheGoalsInTheBar)
{
    End(true, 0);
    ASSERT_TRUE(WaitFor<Match3::LevelCompleteDialog>());
    // With no moves to pay for, no coins fly and the bar isn't changed over to counting them.
    EXPECT_TRUE(LevelGoalsUI::Instance->GetGoalUI("CARDS"));
    EXPECT_EQ(Player().GetNumCoins(), StartCoins + Reward);
}

// Whenever the player skips, leaves or loses the game, all coins were paid, and once.
TEST_F(LevelEndTest, CoinsArePaidOnceHoweverTheCelebrationEnds)
{
    // The moments reach from the first frame to late in the celebration, so it is cut off before,
    // during and after the flight of the coins.
    for (const int framesBefore : {1, 60, 200, 260, 300, 330, 420})
        for (const bool skips : {true, false})
        {
            SCOPED_TRACE(fmt::format("{} frames, skips {}", framesBefore, skips));
            // Read anew in each round, because the same player keeps the 40 coins of every round
            // before.
            const int before = Player().GetNumCoins();
            EndGameManager& ending = End(true, 5);
            EXPECT_EQ(Player().GetNumCoins(), before + Reward + 20) << "who is killed now has them";
            Step(framesBefore);
            if (skips)
            {
                ending.SkipFanfare();
                // Skipping a second time must neither pay again nor disturb the dialog that is
                // already there.
                ending.SkipFanfare();
                EXPECT_TRUE(World::First<Match3::LevelCompleteDialog>());
                EXPECT_TRUE(LevelGoalsUI::Instance->GetGoalUI("NUM_COINS"));
                EXPECT_EQ(Mode.Moves, 0);
                Step(3);
            }
            // The scene goes, with whatever still flies.
            ending.GetObject().Destroy();
            // Coins still in flight are destroyed before they land, and yet the tally must come to
            // the full 40. Clearing them and the dialogs also keeps them from being found in the
            // next round.
            for (const FlyingCoin* coin : World::All<FlyingCoin>())
                coin->GetObject().Destroy();
            for (const auto* dialog : World::All<Match3::LevelCompleteDialog>())
                dialog->GetObject().Destroy();
            Step();
            EXPECT_EQ(GetTallyOfCoins(), Reward + 20);
            EXPECT_EQ(Player().GetNumCoins(), before + Reward + 20);
        }
}

TEST_F(LevelEndTest, FiveMoreMovesCostCoinsAndPlayGoesOn)
{
    EndGameManager& ending = End(false, 0);
    // After a loss this must do nothing, or the offer wouldn't come.
    ending.SkipFanfare(); // only for winners
    auto* offer = WaitFor<Common::ContinueDialog>();
    ASSERT_TRUE(IsOpen(offer));
    Step();
    const Canvas& goals = *LevelGoalsUI::Instance->GetInParents<Canvas>();
    EXPECT_GT(goals.Order, offer->GetInParents<Canvas>()->Order); // he sees what he would pay for
    Click(*offer, "ContinueButton");
    EXPECT_EQ(Player().GetNumCoins(), StartCoins - 900);
    EXPECT_EQ(Mode.Moves, 5);
    EXPECT_FALSE(EndGameManager::IsRunning());
    Step();
    // The goals were raised above the offer only while it was open.
    EXPECT_EQ(goals.Order, 0);
    EXPECT_FALSE(World::First<Common::ContinueDialog>());
    EXPECT_FALSE(Popups.IsPopupOpen());

    // The level may end again, now beyond the player's means: the shop leads back to the offer.
    End(false, 0);
    offer = WaitFor<Common::ContinueDialog>();
    Click(*offer, "ContinueButton");
    Step();
    auto* shop = World::First<Common::ShopDialogController>();
    ASSERT_TRUE(IsOpen(shop));
    EXPECT_FALSE(IsOpen(offer));
    // 100 + 800 is just the price. Closing the shop only shows the offer again; the coins stay at
    // 900 until the player presses the button himself.
    Player().AddCoins("test", 800);
    shop->CloseDialog();
    EXPECT_TRUE(IsOpen(offer));
    EXPECT_EQ(Player().GetNumCoins(), 900);
    Click(*offer, "ContinueButton");
    EXPECT_EQ(Player().GetNumCoins(), 0);
    EXPECT_EQ(Mode.Moves, 5);
}

TEST_F(LevelEndTest, MovesBoughtInTheShopGoOnAtOnce)
{
    EndGameManager& ending = End(false, 0);
    auto* offer = WaitFor<Common::ContinueDialog>();
    offer->OpenShop();
    Step();
    ASSERT_TRUE(IsOpen(World::First<Common::ShopDialogController>()));
    // Continues from behind the open shop, as when the moves came with a purchase there. The price
    // of the offer is not taken, and both the shop and the offer must go.
    ending.GetObject().GetInChildren<ShowContinueDialogEndGameState>()->DoContinue();
    Step();
    EXPECT_EQ(Mode.Moves, 5);
    EXPECT_EQ(Player().GetNumCoins(), StartCoins);
    EXPECT_FALSE(IsOpen(World::First<Common::ShopDialogController>()));
    EXPECT_FALSE(World::First<Common::ContinueDialog>());
    EXPECT_FALSE(Popups.IsPopupOpen());
}

TEST_F(LevelEndTest, AnotherTryCostsALifeAndTheChosenBoosters)
{
    Player().SetLevelsCompleted("BubblePop", 20); // all boosters are known
    // Adds the difference to four, so it doesn't matter how many of each the player already had.
    for (const int booster : {1, 2, 3})
        Player().UpdateBoost(booster, 4 - Player().GetBoostCount(booster));
    TryAgainDialog& dialog = Lose();
    const auto toggles = dialog.GetObject().GetAllInChildren<Common::BoosterToggle>();
    ASSERT_EQ(toggles.size(), 3u);
    toggles[0]->Get<Toggle>()->Set(true);
    toggles[2]->Get<Toggle>()->Set(true);
    // Read after the level was lost, so that the difference below is what the new try costs and
    // nothing else.
    const int lives = Player().GetNumLives();
    const int known = Player().GetBoostCount(1);

    Click(dialog, "TryAgainButton");
    EXPECT_EQ(Mode.Reloads, 1);
    EXPECT_EQ(Player().GetNumLives(), lives - 1);
    EXPECT_EQ(Player().GetBoostCount(1), known - 1);
    // The tally tells the next level which boosters to start with: the first and third were
    // chosen, the second not.
    EXPECT_EQ(Tally().Get("NUM_BOOST1", 0), 1);
    EXPECT_EQ(Tally().Get("NUM_BOOST2", 0), 0);
    EXPECT_EQ(Tally().Get("NUM_BOOST3", 0), 1);
}

TEST_F(LevelEndTest, WithoutLivesTheSameDialogWaitsForOne)
{
    TryAgainDialog& dialog = Lose();
    // Taken away only once the dialog is open, so that it is the press on its button that finds no
    // life left.
    Player().UpdateLives("test", -5);
    Click(dialog, "TryAgainButton");
    Step();
    EXPECT_EQ(Mode.Reloads, 0);
    EXPECT_FALSE(dialog.GetObject().IsActive());
    auto* lives = World::First<Common::InGameOutOfLivesDialogController>();
    ASSERT_TRUE(IsOpen(lives));
    lives->OpenShopDialog();
    Step();
    // The dialogs are nested: closing the shop leads back to the one for lives, and closing that
    // one to the same dialog for another try, which was hidden, not destroyed.
    World::First<Common::ShopDialogController>()->CloseDialog();
    ASSERT_TRUE(IsOpen(lives));

    Click(*lives, "OutOfLivesCloseButton");
    Step();
    EXPECT_TRUE(dialog.GetObject().IsActive());
    Click(dialog, "TryAgainButton");
    Step();
    lives = World::First<Common::InGameOutOfLivesDialogController>();
    ASSERT_TRUE(IsOpen(lives));
    Click(*lives, "RefillLivesButton");
    Click(dialog, "TryAgainButton");
    EXPECT_EQ(Mode.Reloads, 1);
    // The refill gives five lives, and the new try takes one of them.
    EXPECT_EQ(Player().GetNumLives(), 4);
}

TEST_F(LevelEndTest, GivingUpLeadsToTheMenu)
{
    TryAgainDialog& dialog = Lose();
    Click(dialog, "TryAgainCloseButton");
    // The level is left without another try, and the balance is untouched: a lost level pays no
    // reward.
    EXPECT_TRUE(Mode.IsLeaving());
    EXPECT_EQ(Player().GetNumCoins(), StartCoins);
}
