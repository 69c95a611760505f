// The bubble shooter as the menu and the tools know it.

#include "ShotChooser.h"

#include "engine/drawing/Camera.h"
#include "engine/testing/Playtest.h"
#include "game/bubblepop/board/BubblePopGameSettings.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/hud/LevelGoalsUI.h"
#include "game/bubblepop/launcher/ShooterObject.h"
#include "game/bubblepop/session/BubblePopGame.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"

namespace BubblePop
{
namespace
{
using CoreKit::LevelOutline;

// Null while there is no mode manager, or when the mode it runs is another one.
BubblePopGame* FindGame()
{
    return CoreKit::GameModeRuntimeManager::Instance
               ? dynamic_cast<BubblePopGame*>(CoreKit::GameModeRuntimeManager::PeekMode())
               : nullptr;
}

class BubblePopPuzzle : public CoreKit::PuzzleMode
{
public:
    BubblePopPuzzle() : PuzzleMode(BubblePopGame::GAME_MODE, "ui/mode_bubble") {}

    // The same sum as in BubblePopGame::LoadConfig, so that the level announced here is the one
    // that opens. Without a progression handler it asks for level 1.
    int GetNextLevel() const override
    {
        const bool hasPlayer = Common::ProgressionHandler::Exists();
        return BubblePopGame::ChooseLevel(
            hasPlayer ? Common::ProgressionHandler::Instance()->GetLevelsCompleted(GetName()) + 1 : 1);
    }

    std::optional<LevelOutline> ReadLevel(int level) const override
    {
        const auto config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GetName(), level);
        if (!config)
            return std::nullopt;
        LevelOutline outline{LevelOutline::ReadDifficulty(config->LevelDifficulty)};
        const auto* settings = Common::GameModeSettings::GetSettings<BubblePopGameSettings>(GetName());
        // A goal is shown by its picture, which comes from the settings. Without them, or for data
        // that makes no goal, the entry is left out and the difficulty still stands.
        for (const LevelGoalsData& data : config->LevelGoals)
            if (const auto goal = LevelController::MakeGoal(data); goal && settings)
                outline.Goals.push_back(
                    {settings->GoalImages.GetSprite(LevelGoalsUI::GetKey(*goal)), data.Requirement});
        return outline;
    }

    bool IsPlayersTurn() const override
    {
        const BubblePopGame* game = FindGame();
        return game && game->IsPlayersTurn() && game->MayUsePowerups(); // nor before its first lesson
    }

    // Call it only when IsPlayersTurn holds: the chooser reads the launcher and the board without
    // checking for them. The move is played by taps on the screen, and true means that they were
    // sent, not that a bubble has landed.
    bool MakeMove(CoreKit::Skill skill) override
    {
        const auto shot = ShotChooser::Choose(skill);
        if (!shot)
            return false;
        if (shot->Swaps)
        {
            // The target was chosen for the waiting bubble, so the swap goes first and gets 0.3
            // seconds before the second tap.
            Playtest::Tap(Camera::GetMain()->WorldToScreen(FindGame()->CurrentShooterObj->GetSwapPoint()));
            Playtest::RunSeconds(0.3);
        }
        Playtest::Tap(Camera::GetMain()->WorldToScreen(shot->Target));
        return true;
    }

    // Open also stands for no game at all, and for a level that is decided but whose board still
    // moves.
    Result GetResult() const override
    {
        const BubblePopGame* game = FindGame();
        if (!game || !game->IsOver())
            return Result::Open;
        return game->HasWon() ? Result::Won : Result::Lost;
    }

    // Asks the level itself, so it can be true while GetResult still says Open: the win is only
    // declared once the board rests.
    bool AreGoalsMet() const override
    {
        return LevelController::CurrentLevelControllerObj &&
               LevelController::CurrentLevelControllerObj->AreGoalsComplete();
    }

    // The floor of zero keeps callers from ever seeing a negative count.
    int GetMovesLeft() const override { return std::max(LevelController::GetShotsRemaining(), 0); }

    bool IsHelperInHand() const override
    {
        const BubblePopGame* game = FindGame();
        const QueuedBubbleInfo* loaded = game ? game->CurrentShooterObj->LoadedBubble() : nullptr;
        return loaded && loaded->HasPowerupBubble();
    }
};

AT_START(CoreKit::PuzzleMode::Register<BubblePopPuzzle>());
}
}
