/*
 * Runs a level of cards in its real scene and offers the taps and questions that the tests are
 * written with. Load writes the level to a file, redirects LoadLevelConfig to it, loads the scene
 * and waits until play has begun; the other helpers rely on that, as they reach for instances the
 * scene creates. Input goes through the camera and the pointer, so a tap meets the same obstacles
 * as a player's.
 */
#pragma once

#include "WorldTest.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardDescription.h"
#include "game/solitaire/cards/CardView.h"
#include "game/solitaire/session/GameModeSolitaire.h"

#include <filesystem>
#include <unistd.h>

namespace Solitaire
{
// Plays a level of cards in its real scene, without a window.
class SolitaireLevelTest : public WorldTest
{
protected:
    using GameState = GameModeSolitaire::GameState;
    using Type = Card::CardVariantType;

    ~SolitaireLevelTest() override
    {
        // The redirection is not part of the fixture and would outlast it, sending the next test
        // to a file that is gone. Removing a file that was never written is no error.
        Common::LoadLevelConfig::UseFile(GameModeSolitaire::GAME_MODE, "");
        std::filesystem::remove(LevelFile());
    }

    static std::filesystem::path LevelFile()
    {
        // The process number keeps test runs that go on side by side from sharing a file.
        return std::filesystem::temp_directory_path() / fmt::format("cards-test-{}.json", getpid());
    }

    // Cards are placed shut, all hearts and unturned; of two that overlap, the one with the higher
    // order lies on top.
    static BoardCard Place(float x, float y, int order, Card::Value value, Type variant = Type::NONE)
    {
        return {x, y, 0, order, false, CardType({Card::Suit::HEARTS, value, variant})};
    }

    // The deck from the bottom up, all spades. On return the last of them lies open and play has begun.
    static void Load(const std::vector<BoardCard>& board, const std::vector<Card::Value>& deck)
    {
        LevelConfigFile level;
        level.BoardCards = board;
        // The count so far becomes the card's position in the deck and then grows by one, so
        // positions and DeckSize cannot disagree.
        for (const Card::Value value : deck)
            level.DeckCards.push_back({level.DeckSize++, CardType({Card::Suit::SPADES, value})});
        Load(level);
    }
    static void Load(const LevelConfigFile& level)
    {
        ASSERT_TRUE(level.SaveToFile(LevelFile()));
        Common::LoadLevelConfig::UseFile(GameModeSolitaire::GAME_MODE, LevelFile());
        // Made before the scene and persistent, because loading with SceneMode::Single clears what
        // is not.
        Object::Create("Stats").Add<Common::InGameStats>().GetObject().MakePersistent();
        CoreKit::GameModeRuntimeManager::MaybeCreateInstance();
        World::LoadScene(GameModeSolitaire::GAME_MODE, SceneMode::Single);
        // The instance is tested first, since Mode() dereferences it and the scene may need some
        // frames to create it.
        ASSERT_TRUE(
            StepUntil([] { return GameModeSolitaire::Instance && Mode().CurrentGameState == GameState::PLAYING; }));
        Step(2); // uncovered cards turn over
    }

    // Takes no step if the condition holds already. The condition is asked once more at the end,
    // so it must not change anything.
    template <class Condition>
    static bool StepUntil(Condition holds, int frames = 900)
    {
        while (!holds() && frames-- > 0)
            Step();
        return holds();
    }

    static GameModeSolitaire& Mode() { return *GameModeSolitaire::Instance; }
    static Common::InGameSettingsMenuController& Menu() { return *Common::InGameSettingsMenuController::Instance; }
    static int Tally(const std::string& key) { return Common::InGameStats::Instance->StatsCache.Get(key, 0); }
    // Null once the card has left the board. With several cards of one value, the first is
    // returned.
    static Card* Find(Card::Value value) // on the board
    {
        for (const Ref<Card>& card : Board::Instance->GetCards())
            if (card->CardValue == value)
                return card;
        return nullptr;
    }
    static Card::Value GetOpenValue() { return Discard::Instance->GetTopCard()->CardValue; }

    static void TapOn(Vector2 place)
    {
        const Vector2 screen = Camera::GetMain()->WorldToScreen(place);
        // Press and release get a frame each, so every tap or draw moves the game on by two
        // frames.
        Input::Press(screen);
        Step();
        Input::Release(screen);
        Step();
    }
    // The card must still be on the board, as the result of Find is not checked.
    static void TapOn(Card::Value value) { TapOn(Find(value)->GetObject().GetPosition()); }
    static void Draw() { TapOn(Deck::Instance->GetObject().GetPosition()); }
};
}
