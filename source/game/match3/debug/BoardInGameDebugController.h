#pragma once

#include "engine/core/Vector.h"
#include "game/common/debug/InGameDebugController.h"
#include "game/common/debug/InGameDebugLogger.h"

namespace Match3
{
class HandlePlayerClicks;

// The developer's panel in a level on the board: the one of every mode, and beside it a log and a panel on the pieces.
class BoardInGameDebugController : public Common::InGameDebugController, public Common::IInGameDebugLogPoster
{
public:
    enum class PieceChangingMode
    {
        NONE,
        BURST,
        COLOR,
        READ_STATE
    };

    void SlideOutUI() override;
    void OpenMagicFingerSelect(); // or closes it, and the player goes on
    void OpenLogView();           // or closes it
    void OnPieceChangeMode(PieceChangingMode mode);
    void ExitPieceChangeMode();
    void PrintInputState();

    void LogMessage(const std::string& logCode, const std::string& message, Common::MessageType messageType) override;
    void AddStoredMessage(const std::string&) override {}
    std::vector<std::string> GetStoredMessages() const override { return {}; }
    void ClearStoredMessages() override {}

    void OnStarted() override;

protected:
    virtual Common::NewestLine GetNewestLine() const { return Common::NewestLine::First; }

private:
    // It slides between two places.
    struct Panel
    {
        bool IsOpen = false;
        Vector2 StartPosition;
        Vector2 TargetPosition;
        FIELDS(IsOpen)
    };

    Ref<Rectangle> _magicFingerSelectPanel;
    Ref<Rectangle> _viewLogPanel;
    Ref<ScrollView> _loggerScrollRect;
    Asset<Template> _debugTextPrefab; // a line
    int _messageLimit = 15;
    Panel _magicFingerSelect;
    Panel _viewLog;
    Ref<HandlePlayerClicks> _handlePlayerClicks;

    void Toggle(const Ref<Rectangle>& rectangle, Panel& panel);

protected:
    FIELDS_OF(InGameDebugController, _magicFingerSelectPanel, _viewLogPanel, _loggerScrollRect, _debugTextPrefab,
              _messageLimit)
    WATCH(_magicFingerSelect, _viewLog)
    OPERATIONS_OF(InGameDebugController, OpenMagicFingerSelect, OpenLogView, OnPieceChangeMode, ExitPieceChangeMode,
                  PrintInputState)
};
NAMES(BoardInGameDebugController::PieceChangingMode, NONE, BURST, COLOR, READ_STATE)
}
