#include "Match3InGameDebugController.h"

#include "engine/core/Log.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "game/common/debug/DeveloperAids.h"
#include "game/match3/input/GameDistanceMatch3Swiping.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/input/SwipeManager.h"
#include "game/match3/input/TileSwitchMatch3Swiping.h"

REGISTER_COMPONENT(Match3::Match3InGameDebugController)

namespace Match3
{
namespace
{
constexpr const char* LOG_CODE = "<color=#CC8899>[Match3InGameDebugController] </color>";
constexpr Vector2 MAGIC_FINGER_SELECT_OFFSCREEN_DISTANCE{0, 500};
constexpr Vector2 VIEW_LOG_OFFSCREEN_DISTANCE{0, 250};
constexpr float SWIPE_DISTANCE_INCREMENT = 0.01f;

void ShowText(const std::string& text)
{
    if (Common::DebugText::Instance)
        Common::DebugText::Instance->Show(text);
}
}

void Match3InGameDebugController::OnStarted()
{
    _handlePlayerClicks = HandlePlayerClicks::Instance;
    InGameDebugController::OnStarted();
    if (_magicFingerSelectPanel)
        _magicFingerSelect.StartPosition = _magicFingerSelectPanel->GetAnchoredPosition();
    _magicFingerSelect.TargetPosition = _magicFingerSelect.StartPosition - MAGIC_FINGER_SELECT_OFFSCREEN_DISTANCE;
    if (_viewLogPanel)
        _viewLog.StartPosition = _viewLogPanel->GetAnchoredPosition();
    _viewLog.TargetPosition = _viewLog.StartPosition + VIEW_LOG_OFFSCREEN_DISTANCE;
}

// --- Panels ---------------------------------------------------------------------------------------------------------

void Match3InGameDebugController::SlideOutUI()
{
    InGameDebugController::SlideOutUI();
    if (_magicFingerSelect.IsOpen)
        OpenMagicFingerSelect();
    if (_viewLog.IsOpen)
        OpenLogView();
}

void Match3InGameDebugController::Toggle(const Ref<Rectangle>& rectangle, Panel& panel)
{
    if (std::exchange(panel.IsOpen, !panel.IsOpen))
        Slide(rectangle, panel.TargetPosition, panel.StartPosition);
    else
        Slide(rectangle, panel.StartPosition, panel.TargetPosition);
}

void Match3InGameDebugController::OpenMagicFingerSelect()
{
    Toggle(_magicFingerSelectPanel, _magicFingerSelect);
    if (!_magicFingerSelect.IsOpen)
        ExitPieceChangeMode();
}

void Match3InGameDebugController::OpenLogView()
{
    Toggle(_viewLogPanel, _viewLog);
}

void Match3InGameDebugController::OnPieceChangeMode(PieceChangingMode mode)
{
    if (mode == PieceChangingMode::READ_STATE && !_viewLog.IsOpen)
        OpenLogView();
}

void Match3InGameDebugController::ExitPieceChangeMode()
{
    if (_handlePlayerClicks)
        _handlePlayerClicks->OnResumeGame();
}

// --- Log ------------------------------------------------------------------------------------------------------------

void Match3InGameDebugController::PrintInputState()
{
    if (!_viewLog.IsOpen)
        OpenLogView();
    if (_handlePlayerClicks)
        LogMessage("", _handlePlayerClicks->GetInputState(), Common::MessageType::NONE);
}

void Match3InGameDebugController::LogMessage(const std::string&, const std::string& message,
                                             Common::MessageType messageType)
{
    PostMessage("-" + message);
    constexpr std::array levels{Log::Level::Info, Log::Level::Warning, Log::Level::Error};
    Log::Write(levels.at(static_cast<std::size_t>(messageType)), LOG_CODE + message);
}

void Match3InGameDebugController::PostMessage(const std::string& message)
{
    if (!_loggerScrollRect || !_loggerScrollRect->Content || !_debugTextPrefab)
        return;
    Object& lines = _loggerScrollRect->Content->GetObject();
    Object& line = Object::Create(*_debugTextPrefab, &lines);
    if (Text* text = line.GetInChildren<Text>())
        text->SetContent(message);
    line.SetSiblingIndex(0);
    if (std::ssize(lines.GetChildren()) <= _messageLimit)
        return;
    Object& oldest = *lines.GetChildren().back();
    oldest.SetParent(nullptr); // it lives until the frame ends, and must not be counted again
    oldest.Destroy();
}

// --- Swiping --------------------------------------------------------------------------------------------------------

bool Match3InGameDebugController::HasSwipes()
{
    if (!SwipeManager::Instance)
        ShowText("Nobody swipes here");
    return static_cast<bool>(SwipeManager::Instance);
}

void Match3InGameDebugController::ChangeSwipeMode()
{
    if (!HasSwipes())
        return;
    SwipeManager& swipes = *SwipeManager::Instance;
    const bool isByTile = dynamic_cast<TileSwitchMatch3Swiping*>(swipes.GetSwipeMode());
    if (isByTile)
        swipes.SetSwipeMode<GameDistanceMatch3Swiping>();
    else
        swipes.SetSwipeMode<TileSwitchMatch3Swiping>();
    ShowText(isByTile ? "Setting swipe mode to new DISTANCE" : "Setting swipe mode to old TILE");
}

void Match3InGameDebugController::IncreaseSwipeDistance()
{
    ChangeSwipeDistance(SWIPE_DISTANCE_INCREMENT, "Increasing swipe distance to: ");
}

void Match3InGameDebugController::DecreaseSwipeDistance()
{
    ChangeSwipeDistance(-SWIPE_DISTANCE_INCREMENT, "Decreasing swipe distance to: ");
}

void Match3InGameDebugController::ChangeSwipeDistance(float change, const std::string& message)
{
    if (!HasSwipes())
        return;
    float& distance = GameDistanceMatch3Swiping::DISTANCE_FOR_SWIPE;
    distance += change;
    const bool isInUse = dynamic_cast<GameDistanceMatch3Swiping*>(SwipeManager::Instance->GetSwipeMode());
    ShowText(fmt::format("{}{:.2f}{}", message, distance, isInUse ? "" : "\n\nCHANGE SWIPE MODE TO SEE EFFECTS"));
}
}
