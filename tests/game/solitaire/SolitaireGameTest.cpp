/*
 * Plays small, hand-made levels to check the rules of the card game: which cards fit, what scores,
 * what uncovers or unlocks, and when a level is won or lost. Each test that plays lays out a board
 * and a deck with Load, acts by taps as a player would, and reads the open card, the tallies and
 * the game state. Decks are written from the bottom up, so the last value is the open card at the
 * start and the one before it is drawn next.
 */
#include "SolitaireLevelTest.h"

#include "game/levelkit/boosts/BoostsManager.h"
#include "game/levelkit/ending/EndGameManager.h"
#include "game/solitaire/cards/AllUsedCards.h"
#include "game/solitaire/powerups/Burst.h"
#include "game/solitaire/powerups/Consumables.h"
#include "game/solitaire/session/ScoreManager.h"

namespace Solitaire
{
using enum Card::Value;

class SolitaireGameTest : public SolitaireLevelTest
{
};

TEST_F(SolitaireGameTest, NeighboursAreOneApartAndTheAceMeetsTheTwo)
{
    const auto areNeighbours = [](Card::Value a, Card::Value b) {
        // The suits differ on purpose: only the values decide. The row closes from king to ace,
        // but a card is no neighbour of its own value.
        return CardDescription{Card::Suit::HEARTS, a}.IsAdjacent({Card::Suit::CLUBS, b});
    };
    EXPECT_TRUE(areNeighbours(ACE, TWO));
    EXPECT_TRUE(areNeighbours(TWO, ACE));
    EXPECT_TRUE(areNeighbours(KING, ACE));
    EXPECT_FALSE(areNeighbours(KING, TWO));
    EXPECT_FALSE(areNeighbours(TWO, TWO));
}

TEST_F(SolitaireGameTest, PlayedCardsUncoverOthersAndTheLastOneWins)
{
    // The six overlaps the seven and has the higher order, so the seven is shut until the six is
    // played on the open five. The king stays in the deck and is the one move left at the end.
    Load({Place(0, 2, 0, SEVEN), Place(0, 1.2f, 1, SIX)}, {KING, FIVE});
    EXPECT_FALSE(Find(SEVEN)->FaceUp);
    TapOn(SIX); // while the drawn card still flies
    EXPECT_EQ(SIX, GetOpenValue());
    Step();
    TapOn(SEVEN);
    Step(2);
    EXPECT_EQ(GameState::GAMEOVER_WIN, Mode().CurrentGameState);
    EXPECT_EQ(2, Tally("GOAL_CARDS"));
    EXPECT_EQ(1, Mode().GetMovesRemaining());
}

TEST_F(SolitaireGameTest, RunRaisesTheMultiplierUntilADraw)
{
    Load({Place(-3, 2, 0, SIX), Place(-1, 2, 0, SEVEN), Place(1, 2, 0, EIGHT), Place(3, 2, 0, KING)}, {TWO, FIVE});
    // A king does not fit on a five, so this tap must change nothing. The run starts with the six.
    TapOn(KING);
    EXPECT_EQ(FIVE, GetOpenValue());
    TapOn(SIX);
    TapOn(SEVEN);
    TapOn(EIGHT);
    // The third card of the run is the first to count double.
    EXPECT_EQ(100 + 100 + 200, Tally("SCORE"));
    EXPECT_EQ(2, ScoreManager::Instance->GetMultiplier());
    Draw();
    EXPECT_EQ(TWO, GetOpenValue());
    EXPECT_EQ(1, ScoreManager::Instance->GetMultiplier());
}

TEST_F(SolitaireGameTest, LastDrawWithoutAMoveLosesAndFiveCardsGoOn)
{
    Load({Place(0, 2, 0, KING)}, {TWO, FIVE});
    // No card fits, but one is left in the deck, so the level is not lost yet.
    Step(60);
    EXPECT_EQ(GameState::PLAYING, Mode().CurrentGameState);
    Draw();
    // The loss comes with a delay after the last draw: not within these five frames, but within
    // the twenty that follow.
    Step(5);
    EXPECT_EQ(GameState::PLAYING, Mode().CurrentGameState);
    Step(20);
    ASSERT_EQ(GameState::GAMEOVER_LOSS, Mode().CurrentGameState);
    Mode().AddMovesRemaining(5);
    // One of the five new cards is turned over as the open card, which leaves four.
    EXPECT_EQ(4, Mode().GetMovesRemaining());
    EXPECT_EQ(GameState::PLAYING, Mode().CurrentGameState);
    Mode().AddMovesRemaining(-3);
    // The negative number is not simply subtracted: four becomes three, not one.
    EXPECT_EQ(3, Mode().GetMovesRemaining());
}

TEST_F(SolitaireGameTest, AnythingFitsOnTheBoostersWildCard)
{
    Load({Place(-2, 2, 0, KING), Place(2, 2, 0, NINE)}, {THREE, TWO, FIVE});
    Common::InGameStats::Instance->StatsCache.Set("NUM_BOOST3", 1);
    // Play has already begun after Load, so the booster is applied by hand. A nine fits on none of
    // the deck's own cards, so its move below proves that the wild card was drawn.
    BoostsManager::Instance->ApplyBoosts();
    Step();
    Draw();
    TapOn(NINE);
    EXPECT_FALSE(Find(NINE));
    TapOn(KING); // the nine is no wild card
    EXPECT_TRUE(Find(KING));
}

TEST_F(SolitaireGameTest, PlayBeginsWhenTheBoostersHammersHaveStruck)
{
    std::vector<BoardCard> board{Place(-3, 2, 0, KING), Place(0, 2, 0, NINE), Place(3, 2, 0, FOUR)};
    for (BoardCard& card : board)
        card.FaceUp = true;
    Load(board, {TWO, FIVE});
    Common::InGameStats::Instance->StatsCache.Set("NUM_BOOST1", 1);
    // The scene is loaded again so that the level starts with the booster set. The stats are
    // persistent and keep the number across the change.
    World::LoadScene(GameModeSolitaire::GAME_MODE, SceneMode::Single);
    Step();
    ASSERT_TRUE(StepUntil([] { return Mode().CurrentGameState == GameState::PLAYING; }));
    // Two of the three cards are gone by the first moment of play.
    EXPECT_EQ(Board::Instance->GetCount(), 1);
}

TEST_F(SolitaireGameTest, LocksWaitForTheirOwnKeys)
{
    Load({Place(-3, 2, 0, SEVEN, Type::LOCK), Place(-1, 2, 0, SIX, Type::KEY), Place(1, 2, 0, EIGHT, Type::MASTER_LOCK),
          Place(3, 2, 0, KING, Type::MASTER_KEY)},
         {TWO, FIVE});
    // Nothing lies on the lock, yet it is shut: its key has to be played first. The plain key
    // opens the plain lock and leaves the master lock alone.
    EXPECT_FALSE(Find(SEVEN)->FaceUp);
    TapOn(SIX);
    Step(2);
    EXPECT_TRUE(Find(SEVEN)->FaceUp);
    EXPECT_FALSE(Find(EIGHT)->FaceUp);
    TapOn(KING); // fits on anything
    Step(2);
    EXPECT_TRUE(Find(EIGHT)->FaceUp);
}

TEST_F(SolitaireGameTest, EachPlankCostsACard)
{
    Load({Place(0, 2, 0, SIX, Type::TWO_HIT), Place(3, 2, 0, KING)}, {TWO, FIVE, SEVEN, FIVE, FIVE});
    // Two draws make a pile of five, five and seven, each of which a six fits on. The first tap
    // costs the seven, the second a five, and only the third plays the six itself.
    Draw();
    Step(20); // no double click
    Draw();   // five, five, seven
    for (int plank = 0; plank < 2; ++plank)
    {
        TapOn(SIX);
        Step(60);
        EXPECT_EQ(0, Tally("GOAL_CARDS"));
    }
    EXPECT_EQ(FIVE, GetOpenValue());
    TapOn(SIX);
    EXPECT_EQ(SIX, GetOpenValue());
    EXPECT_EQ(1, Tally("GOAL_CARDS"));
}

// A thrown card can be the last one of the pile: a draw follows by itself, or nothing fits any more.
TEST_F(SolitaireGameTest, HammerCountsForTheGoalAndForNothingElse)
{
    // The nine fits on the open eight and stays on the board, so the level neither ends in a loss
    // nor is won when the hammer strikes the four.
    Load({Place(-2, 2, 0, NINE), Place(2, 2, 1, FOUR)}, {TWO, EIGHT});
    const Ref<Card> struck = Find(FOUR);
    Object::Create(*Template::Find("solitaire/hammer")).Get<HammerConsumable>()->Card = struck;
    ASSERT_TRUE(StepUntil([&] { return !Board::Instance->ContainsCard(*struck); }));
    EXPECT_EQ(Tally("GOAL_CARDS"), 1);
    EXPECT_EQ(Tally("SCORE"), 0);
}

TEST_F(SolitaireGameTest, EmptyPileDrawsAndWithoutADeckLoses)
{
    Load({Place(0, 2, 0, SIX, Type::TWO_HIT)}, {FIVE, SEVEN});
    // The first plank takes the seven, the only open card, and the five is drawn in its place. The
    // second takes that five, and with the deck empty no card is left to play on.
    TapOn(SIX);
    EXPECT_EQ(FIVE, GetOpenValue());
    Step(60);
    TapOn(SIX);
    EXPECT_EQ(0, Discard::Instance->GetCount());
    EXPECT_TRUE(StepUntil([] { return Mode().CurrentGameState == GameState::GAMEOVER_LOSS; }, 120));
}

TEST_F(SolitaireGameTest, BurstSparesWhatItUncoversAndHoldsTheLoss)
{
    // The queen does not fit on the five and there is nothing to draw, so only the burst keeps the
    // level from being lost. It removes the queen, but not the king beneath her, which was covered
    // when it struck.
    Load({Place(-2, 2, 0, KING), Place(-2, 1.8f, 1, QUEEN), Place(2, 2, 1, NONE, Type::BURST_HORIZONTAL)}, {FIVE});
    Step(120);
    ASSERT_EQ(GameState::PLAYING, Mode().CurrentGameState) << "the burst can still be played";
    TapOn({2, 2});
    EXPECT_TRUE(StepUntil([] { return !World::All<Burst>().empty(); }));
    EXPECT_EQ(GameState::PLAYING, Mode().CurrentGameState);
    Step(120);
    EXPECT_FALSE(Find(QUEEN));
    EXPECT_TRUE(Find(KING));
    EXPECT_EQ(GameState::GAMEOVER_LOSS, Mode().CurrentGameState);
}

TEST_F(SolitaireGameTest, AMenuStopsTheCardsAndNothingEndsALevelTwice)
{
    Load({Place(0, 2, 0, SIX)}, {FIVE, FIVE});
    Menu().OnOpenSettings();
    // A six fits on the open five, so only the open menu can hold it back.
    TapOn(SIX);
    EXPECT_TRUE(Find(SIX));
    Mode().EndGame(false);
    // The first ending stands: a win after a loss changes nothing and makes no second
    // EndGameManager.
    Mode().EndGame(true);
    Step(150);
    EXPECT_EQ(GameState::GAMEOVER_LOSS, Mode().CurrentGameState);
    EXPECT_EQ(1u, World::All<EndGameManager>().size());
}

TEST_F(SolitaireGameTest, BlankCardsGetFacesWhenAllCanBeSeen)
{
    std::vector<BoardCard> board;
    for (const EnumName& suit : EnumNamesOf(Card::Suit{}))
        for (const EnumName& value : EnumNamesOf(Card::Value{}))
            if (suit.Value != 0 && value.Value != 1)
                board.push_back(
                    {static_cast<float>(value.Value) * 3, static_cast<float>(suit.Value) * 3, 0, 0, true,
                     CardType({static_cast<Card::Suit>(suit.Value), static_cast<Card::Value>(value.Value)})});
    // The board gets exactly 52 cards, however many values the enum lists. With all of them in
    // view, a random card must still have a face.
    board.resize(52);
    Load(board, {FIVE});
    EXPECT_FALSE(AllUsedCards::Instance->GenerateRandomCard().IsEmpty());
}
}
