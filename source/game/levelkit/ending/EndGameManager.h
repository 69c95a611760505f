#pragma once

#include "game/common/modes/GameModeInterface.h"
#include "game/common/states/StateMachine.h"
#include "game/levelkit/goals/LevelGoals.h"

// Ends a level of the modes that have no end of their own: celebrates a win, pays for the moves that are left and leads
// to the menu; or offers to go on, to try again, or to leave.
//
// LevelKitMode makes it when the level is decided, and runs it when there was time to see the end.
// It calls the mode: AddMovesRemaining(5) lets play go on, and the manager is gone; ReloadGame begins anew,
// RequestQuitToMenu leaves. While IsRunning, nothing that closes may resume play or end the level again.
class EndGameManager : public Component
{
public:
    static inline Ref<EndGameManager> Instance;

    bool LevelWon = false;

    void Init(int movesRemaining, const GoalImages& goalImages, CoreKit::GameModeInterface* gameMode,
              const std::vector<GoalDescription>& goals);
    // With the win, so that nobody loses the coins who leaves or is cut off before the celebration. What is left when it
    // begins is paid then.
    void PayForMoves(int movesRemaining);
    void Run(bool levelWon, const Action<>& callback);
    static bool IsRunning() { return Instance && !Instance->GetObject().IsDestroyed(); }
    static bool SpeaksOfGoals(); // what is still missing, or was reached

    void SkipFanfare(); // for a press during the celebration; ignored at any other time
    void AwardCoinsImmediate();
    void ShowDarkenScreen();
    void HideDarkenScreen();
    void OnComplete() { _callback(); }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    Ref<Common::StateMachine> _stateMachine;
    Ref<Object> _darkOverlay;
    Action<> _callback;
    int _paidMoves = 0;

    FIELDS(_stateMachine, _darkOverlay)
    WATCH(LevelWon)
};
