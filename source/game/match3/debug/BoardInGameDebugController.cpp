/*
 * Slides two extra panels in and out beside the base controller's own, and writes messages both to
 * the on-screen log and to the engine's log. OnStarted takes each panel's resting place from the
 * scene and derives the open place from it; Toggle then flips the open flag and slides between the
 * two. Closing the piece panel also closes the consumable in the click handler.
 */
#include "BoardInGameDebugController.h"

#include "engine/core/Log.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/ScrollView.h"
#include "game/match3/input/HandlePlayerClicks.h"

REGISTER_COMPONENT(Match3::BoardInGameDebugController)

namespace Match3
{
namespace
{
constexpr const char* LOG_CODE = "<color=#CC8899>[Match3InGameDebugController] </color>";
constexpr Vector2 MAGIC_FINGER_SELECT_OFFSCREEN_DISTANCE{0, 500};
constexpr Vector2 VIEW_LOG_OFFSCREEN_DISTANCE{0, 250};
}

void BoardInGameDebugController::OnStarted()
{
    _handlePlayerClicks = HandlePlayerClicks::Instance;
    InGameDebugController::OnStarted();
    if (_magicFingerSelectPanel)
        _magicFingerSelect.StartPosition = _magicFingerSelectPanel->GetAnchoredPosition();
    // The panels open in opposite directions: from a y of 100 this one goes to -400, the log to
    // 350.
    _magicFingerSelect.TargetPosition = _magicFingerSelect.StartPosition - MAGIC_FINGER_SELECT_OFFSCREEN_DISTANCE;
    if (_viewLogPanel)
        _viewLog.StartPosition = _viewLogPanel->GetAnchoredPosition();
    _viewLog.TargetPosition = _viewLog.StartPosition + VIEW_LOG_OFFSCREEN_DISTANCE;
}

// --- Panels ---------------------------------------------------------------------------------------------------------

void BoardInGameDebugController::SlideOutUI()
{
    InGameDebugController::SlideOutUI();
    // The calls below toggle, so without these checks a closed panel would slide in here.
    if (_magicFingerSelect.IsOpen)
        OpenMagicFingerSelect();
    if (_viewLog.IsOpen)
        OpenLogView();
}

void BoardInGameDebugController::Toggle(const Ref<Rectangle>& rectangle, Panel& panel)
{
    // The exchange returns the old flag: a panel that was open slides back to its start. The flag
    // already holds the new state when the caller reads it.
    if (std::exchange(panel.IsOpen, !panel.IsOpen))
        Slide(rectangle, panel.TargetPosition, panel.StartPosition);
    else
        Slide(rectangle, panel.StartPosition, panel.TargetPosition);
}

void BoardInGameDebugController::OpenMagicFingerSelect()
{
    Toggle(_magicFingerSelectPanel, _magicFingerSelect);
    // Read after the toggle, so this runs only when the panel has just closed.
    if (!_magicFingerSelect.IsOpen)
        ExitPieceChangeMode();
}

void BoardInGameDebugController::OpenLogView()
{
    Toggle(_viewLogPanel, _viewLog);
}

void BoardInGameDebugController::OnPieceChangeMode(PieceChangingMode mode)
{
    // An open log is left alone, since OpenLogView would close it.
    if (mode == PieceChangingMode::READ_STATE && !_viewLog.IsOpen)
        OpenLogView();
}

void BoardInGameDebugController::ExitPieceChangeMode()
{
    if (_handlePlayerClicks)
        _handlePlayerClicks->CloseConsumable();
}

// --- Log ------------------------------------------------------------------------------------------------------------

void BoardInGameDebugController::PrintInputState()
{
    if (!_viewLog.IsOpen)
        OpenLogView();
    if (_handlePlayerClicks)
        LogMessage("", _handlePlayerClicks->GetInputState(), Common::MessageType::NONE);
}

void BoardInGameDebugController::LogMessage(const std::string&, const std::string& message,
                                            Common::MessageType messageType)
{
    AddDebugLine(_loggerScrollRect, _debugTextPrefab, "-" + message, _messageLimit, GetNewestLine());
    constexpr std::array levels{Log::Level::Info, Log::Level::Warning, Log::Level::Error};
    // The message type is the index: 0 gives Info, 1 Warning, 2 Error, and a larger value makes
    // at() throw.
    Log::Write(levels.at(static_cast<std::size_t>(messageType)), LOG_CODE + message);
}
}
