/*
 * Plays random levels to their end and checks after each act that no card is lost or held twice.
 * MakeLevel invents a layout, Act does one random thing and waits a little, and ExpectWholeDeck
 * compares the piles with the states of the cards. The test repeats this for twenty rounds and
 * clears the world after each one. All chance comes from one shared source, so an additional draw
 * anywhere changes everything after it.
 */
#include "SolitaireLevelTest.h"

#include "Soak.h"
#include "game/levelkit/ending/EndGameManager.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/solitaire/states/CardState.h"

#include <set>

namespace Solitaire
{
// Plays random layouts with random taps, pauses and powerups.
class SolitaireSoakTest : public SolitaireLevelTest
{
protected:
    static Random& Chance() { return Random::Looks(); }

    static LevelConfigFile MakeLevel()
    {
        LevelConfigFile level;
        level.DeckSize = Chance().Integer(1, 15);
        // The order counts down and is divided by three, so up to three cards share a height: 8, 7
        // and 6 give 2, while 2 and 1 give 0. Cards of the same height can overlap without one
        // lying on the other.
        for (int order = Chance().Integer(1, 24); order > 0; --order)
        {
            BoardCard card{Chance().Real(-3.5f, 3.5f), Chance().Real(-2, 4.5f), Chance().Real(-20, 20), order / 3};
            card.FaceUp = Chance().Chance(0.3f);
            if (Chance().Chance(0.5f))
                card.CardType.Variant = NameOf(static_cast<Type>(Chance().Integer(1, 9)));
            level.BoardCards.push_back(card);
        }
        return level;
    }

    static void Act()
    {
        // Two numbers close the menu and only one opens it, so that it does not block play for
        // long. Whatever is not listed taps a card, the most frequent act.
        switch (Chance().Integer(0, 14))
        {
        case 0:
            if (!Mode().IsOver())
                Menu().OnOpenSettings();
            break;
        case 1:
        case 2: Menu().OnCloseSettings(); break;
        case 3:
            // The list is fetched first, but a powerup is picked up only during play.
            if (const auto powerups = World::All<Powerup>(); Mode().CurrentGameState == GameState::PLAYING)
                Chance().Pick(powerups)->PickUp();
            break;
        case 4: InGamePowerups::Instance->OnButtonClicked(); break;
        case 5:
        case 6: Draw(); break;
        default:
            if (const auto cards = Board::Instance->GetCards(); !cards.empty())
                TapOn(Chance().Pick(cards)->GetObject().GetPosition());
        }
        // The uneven pause lets the next act fall into flights and turns as well as between them.
        Step(Chance().Integer(1, 20));
    }

    // Each card lies in one pile only, and none is lost that still has a state in one.
    static void ExpectWholeDeck()
    {
        std::set<const Card*> seen;
        for (const CardContainer* pile : World::All<CardContainer>())
            for (const Ref<Card>& card : pile->GetCards())
            {
                // An empty entry would be dereferenced next, so it ends the check.
                ASSERT_TRUE(card);
                EXPECT_TRUE(seen.insert(card).second) << card->GetObject().Name;
            }
        for (const Card* card : World::All<Card>())
        {
            const std::string state = card->GetCurrentState()->GetType().ShortName.data();
            // These are the states of a card that belongs to a pile. The comparison works both
            // ways: such a card must be in a pile, and any other must be in none. A new state with
            // a place in a pile has to be added here.
            const bool isInPlay = state == "OnBoardCardState" || state == "ShufflingCardState" ||
                                  state == "InDeckCardState" || state == "InDiscardCardState" ||
                                  state == "BoardToDiscardCardState" || state == "DeckToDiscardCardState";
            EXPECT_EQ(isInPlay, seen.contains(card)) << card->GetObject().Name << " " << state;
        }
    }
};

TEST_F(SolitaireSoakTest, EveryGameEndsOnceAndNoCardIsLost)
{
    Soak(20,
         [&](int)
         {
             Load(MakeLevel());
             // Stops at the first failure too, or the same lost card would be reported for up to
             // 3000 acts.
             for (int act = 0; act < 3000 && !Mode().IsOver() && !HasFailure(); ++act)
             {
                 Act();
                 // The act may just have ended the game, and the piles are not checked after that.
                 if (!Mode().IsOver())
                     ExpectWholeDeck();
             }
             ASSERT_TRUE(Mode().IsOver()) << NameOf(Mode().CurrentGameState) << ", " << Deck::Instance->GetCount()
                                          << " in the deck, " << Board::Instance->GetCount() << " on the board";
             // Time for late effects: they must not reopen the game, end it again or leave a
             // powerup active.
             Step(150);
             EXPECT_TRUE(Mode().IsOver());
             EXPECT_EQ(1u, World::All<EndGameManager>().size());
             EXPECT_FALSE(InGamePowerups::Instance->HasActivePowerup());
             World::Clear();
         });
}
}
