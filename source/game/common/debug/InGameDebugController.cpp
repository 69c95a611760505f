/*
 * Slides the two debug panels between fixed positions and moves the player's progress to play
 * another level. The buttons for previous, next and typed levels meet in PlayLevelAfter, which
 * checks the level, stores the progress and reloads the scene. OnStarted must have run first: the
 * mode's name, the count of completed levels and both ends of each slide come from there.
 */
#include "InGameDebugController.h"

#include "engine/animation/Easing.h"
#include "engine/world/Clock.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/InputField.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/scenes/LoadingManager.h"

#include <charconv>

REGISTER_COMPONENT(Common::InGameDebugController)

namespace Common
{
namespace
{
constexpr Vector2 OFFSCREEN_DISTANCE{0, 250};
constexpr Vector2 LEVEL_SELECT_OFFSCREEN_DISTANCE{0, 500};

void EndGame(bool forceWin)
{
    if (CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode())
        mode->EndGame(forceWin);
}
}

void InGameDebugController::OnStarted()
{
    if (CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode())
        _activeGameMode = mode->GetGameName();
    // Read once, so a win in this scene doesn't change it: with 4 completed, level 5 runs, and
    // GoToNextLevel still leads to 6 after the win.
    if (ProgressionHandler::Exists())
        _numLevelsCompleted = ProgressionHandler::Instance()->GetLevelsCompleted(_activeGameMode);
    if (_debugPanel)
        _debugPanelStartPosition = _debugPanel->GetAnchoredPosition();
    // The target lies below the start: a panel that starts at y = 100 slides in to -150.
    _debugPanelTargetPosition = _debugPanelStartPosition - OFFSCREEN_DISTANCE;
    if (_levelSelectPanel)
        _levelSelectPanelStartPosition = _levelSelectPanel->GetAnchoredPosition();
    _levelSelectPanelTargetPosition = _levelSelectPanelStartPosition - LEVEL_SELECT_OFFSCREEN_DISTANCE;
    // Suggests the level now due, which is one more than those completed.
    if (_levelSelectInput)
        _levelSelectInput->Set(std::to_string(_numLevelsCompleted + 1));
}

void InGameDebugController::AnimateDebugPanel()
{
    // The flag changes here and not in the slide methods; calling those directly leaves it as it
    // was.
    _panelOpen ? SlideOutUI() : SlideInUI();
    _panelOpen = !_panelOpen;
}

void InGameDebugController::SlideInUI()
{
    Slide(_debugPanel, _debugPanelStartPosition, _debugPanelTargetPosition);
}

void InGameDebugController::SlideOutUI()
{
    Slide(_debugPanel, _debugPanelTargetPosition, _debugPanelStartPosition);
    // The level panel is open, so this call closes it; it must not stay behind when the main panel
    // leaves.
    if (_levelSelectPanelOpen)
        OpenLevelSelect();
}

void InGameDebugController::OpenLevelSelect()
{
    if (_levelSelectPanelOpen)
        Slide(_levelSelectPanel, _levelSelectPanelTargetPosition, _levelSelectPanelStartPosition);
    else
        Slide(_levelSelectPanel, _levelSelectPanelStartPosition, _levelSelectPanelTargetPosition);
    _levelSelectPanelOpen = !_levelSelectPanelOpen;
}

void InGameDebugController::Slide(const Ref<Rectangle>& panel, Vector2 from, Vector2 to)
{
    if (panel)
        StartRoutine(SlideUICoroutine(panel, from, to));
}

// The panel is taken by value, since a reference could dangle while the routine waits for the next
// frame.
Routine InGameDebugController::SlideUICoroutine(Ref<Rectangle> panel, Vector2 from, Vector2 to)
{
    const Easing::Curve curve = Easing::Find(_uiInOutCurve);
    for (float elapsed = 0; elapsed < _slideTime && panel;)
    {
        elapsed += Clock::GetFrameTime();
        // The last step mostly overshoots: 0.52 s of 0.5 s would be 1.04. The cap makes the slide
        // end at 1.
        const float way = std::min(elapsed / _slideTime, 1.0f);
        panel->SetAnchoredPosition(from + (to - from) * (curve ? curve(way) : way));
        co_await NextFrame{};
    }
}

void InGameDebugController::GoToPreviousLevel()
{
    PlayLevelAfter(_numLevelsCompleted - 1);
}

void InGameDebugController::GoToNextLevel()
{
    PlayLevelAfter(_numLevelsCompleted + 1);
}

void InGameDebugController::LoadLevel()
{
    const std::string typed = _levelSelectInput ? _levelSelectInput->Content : "";
    int level = 0;
    const char* const end = typed.data() + typed.size();
    // The whole text must be a number: "12a" leaves a rest, and empty text is an error. Typing 7
    // means 6 completed levels.
    if (const auto [rest, error] = std::from_chars(typed.data(), end, level); error == std::errc() && rest == end)
        PlayLevelAfter(level - 1);
    else
        Log::Warning("\"{}\" is no level", typed);
}

void InGameDebugController::PlayLevelAfter(int levelsCompleted)
{
    // After n completed levels, n + 1 is played. From 0 completed, going back asks for -1 and
    // changes nothing; past the last level nothing changes either.
    if (levelsCompleted < 0 || !LoadLevelConfig::HasLevel(_activeGameMode, levelsCompleted + 1))
        return;
    _numLevelsCompleted = levelsCompleted;
    // Stored before the reload, because a controller that starts with the reloaded scene takes its
    // count from here.
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->SetLevelsCompleted(_activeGameMode, levelsCompleted);
    ReloadLevel();
}

void InGameDebugController::ReloadLevel()
{
    if (LoadingManager::Instance)
        LoadingManager::Instance->SwapScenes(_activeGameMode, _activeGameMode, _activeGameMode);
}

void InGameDebugController::WinLevel()
{
    EndGame(true);
}

void InGameDebugController::LoseLevel()
{
    EndGame(false);
}
}
