#pragma once

#include "GameModeCompletionData.h"

#include "engine/world/Component.h"

#include <optional>

namespace Common
{
class AnalyticsManager;
}

namespace CoreKit
{
class GameModeInterface;
class GameModeRuntimeManager;

// What the runtime does with a mode each frame.
using ExecutionStateFunc = void (GameModeRuntimeManager::*)(GameModeInterface* mode);

struct ManagedStateData
{
    ExecutionStateFunc CurrentExecutionState = nullptr;
    std::optional<Routine> LoadProcess; // of loading, later of shutting down
};

// One puzzle game. Its scene holds one such component, which registers itself when it is created; from then on the
// runtime loads it, updates it and, after RequestQuitToMenu, shuts it down.
class GameModeInterface : public Component
{
public:
    // The key of the mode everywhere: "Match3", "BlockBlast", "BubblePop", "Solitaire", "Bingo".
    virtual std::string GetGameName() = 0;
    // Called once, before the mode is registered.
    virtual void AwakenMode() = 0;
    // Advanced by one step a frame, whatever it waits for.
    virtual Routine LoadAndInitialize() = 0;
    virtual void StartMode() = 0;
    virtual void UpdateMode(float deltaTime) = 0;
    virtual Routine ShutdownAndUnload() = 0;
    virtual void FixedUpdateMode(float deltaTime) = 0;
    virtual std::optional<GameModeCompletionData> GetGameData() = 0;
    // Ends the level now: as won, or as its own state decides.
    virtual void EndGame(bool forceWin) = 0;
    virtual void AddMovesRemaining(int moves) = 0;
    virtual int GetMovesRemaining() { return 0; } // or shots, balls, cards: what ends the level when it runs out
    virtual void ReloadGame() = 0;

    // Whether play waits for the player, so that he may use a powerup or buy one. The row of them asks in every frame.
    // The answer doesn't depend on the finger: a press on a button must not switch it off.
    virtual bool MayUsePowerups() const { return false; }
    // What the player has picked up from the row, by its number, as long as he may still put it back. 0 is nothing.
    virtual int GetPowerupInHand() const { return 0; }
    virtual void PutPowerupBack() {}
    virtual bool IsRandomLevel() const { return false; } // all are done, and this one has come back

    ManagedStateData& GetManagedState() { return _CurrentManagedState; }
    void RequestQuitToMenu();

    // The level as reports name it: counted from 1, negative for a random one.
    static int GetCurrentLevel(const std::string& gameMode);
    void SendLevelStartAnalytics();
    void SendLevelCompleteAnalytics();
    void SendLevelLostAnalytics();
    void SendLevelContinueDialogShownAnalytics(); // once a level
    void SendLevelContinuedAnalytics();
    void SendLevelRetryAnalytics();
    void SendLevelQuitAnalytics();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    ManagedStateData _CurrentManagedState;

    void Report(void (Common::AnalyticsManager::*send)(const std::string& gameMode, int levelIndex));

    OPERATIONS(RequestQuitToMenu)
};
}
