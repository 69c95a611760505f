// The card mode as the menu and the tools know it.

#include "CardChooser.h"

#include "engine/drawing/Camera.h"
#include "engine/testing/Playtest.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardDescription.h"
#include "game/solitaire/session/GameModeSolitaire.h"
#include "game/solitaire/session/StatDescriptions.h"
#include "game/solitaire/states/BoardStates.h"

namespace Solitaire
{
namespace
{
using CoreKit::LevelOutline;
using GameState = GameModeSolitaire::GameState;

// Seconds that the game runs on after a tap, so that it can react before the next move.
constexpr double TimeToLook = 0.5;

// Goes through the screen like a finger, so the card has to be in view and is subject to the same
// rules as for a player.
void Tap(const Card& card)
{
    Playtest::Tap(Camera::GetMain()->WorldToScreen(card.GetObject().GetPosition()));
    Playtest::RunSeconds(TimeToLook);
}

class SolitairePuzzle : public CoreKit::PuzzleMode
{
public:
    SolitairePuzzle() : PuzzleMode(GameModeSolitaire::GAME_MODE, "ui/mode_cards") {}

    std::optional<LevelOutline> ReadLevel(int level) const override
    {
        // Null for a level that can't be loaded, which becomes an empty outline.
        const auto config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GetName(), level);
        if (!config)
            return std::nullopt;
        LevelOutline outline{LevelOutline::ReadDifficulty(config->DifficultyLevel)};
        // Without settings there is no picture for the goal, and the outline comes without goals.
        // Else there is one: a board of 30 cards shows 30.
        if (const auto* settings = Common::GameModeSettings::GetSettings<SolitaireGameSettings>(GetName()))
            outline.Goals.push_back({settings->GoalImages.GetSprite(std::string(StatDescriptions::CARDS)),
                                     static_cast<int>(config->BoardCards.size())});
        return outline;
    }

    bool IsPlayersTurn() const override
    {
        // The instance is tested first, since there is none outside a running level.
        return GameModeSolitaire::Instance && GameModeSolitaire::Instance->CurrentGameState == GameState::PLAYING &&
               !GameModeSolitaire::IsPaused();
    }

    // Tries a card from the board, then the top of the deck, and else lets time pass. It returns
    // true even in that last case, so the caller has to notice the end through GetResult.
    bool MakeMove(CoreKit::Skill skill) override
    {
        if (const Card* card = CardChooser::Choose(skill))
            Tap(*card);
        else if (Deck::Instance->GetCount() > 0)
            Tap(*Deck::Instance->GetTopCard());
        else
            Playtest::RunSeconds(TimeToLook); // something still flies, or it is over
        return true;
    }

    Result GetResult() const override
    {
        const GameModeSolitaire* mode = GameModeSolitaire::Instance;
        // No mode yet counts as open, not as lost.
        if (!mode || !mode->IsOver())
            return Result::Open;
        // Once the mode is over, any state but the win is a loss.
        return mode->CurrentGameState == GameState::GAMEOVER_WIN ? Result::Won : Result::Lost;
    }

    // Asks the board itself, not the game state; a board that doesn't exist yet is not an empty
    // one.
    bool AreGoalsMet() const override { return Board::Instance && Board::Instance->GetCount() == 0; }
    // Needs a running level: unlike its neighbours it doesn't test the instance.
    int GetMovesLeft() const override { return GameModeSolitaire::Instance->GetMovesRemaining(); }
    bool IsHelperInHand() const override { return InGamePowerups::HasActivePowerup(); }
};

AT_START(CoreKit::PuzzleMode::Register<SolitairePuzzle>());
}
}
