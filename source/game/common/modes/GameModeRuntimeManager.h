#pragma once

#include "GameModeInterface.h"

namespace CoreKit
{
// Runs the puzzle mode on top of the stack, one step a frame, from its loading to the way back to the menu.
class GameModeRuntimeManager : public Component
{
public:
    static inline Ref<GameModeRuntimeManager> Instance;

    std::vector<Ref<GameModeInterface>> ActiveGameModeList; // the last one is on top
    std::optional<std::string> GameModeVariant;             // what a mode loads instead of its usual level
    int CustomLevelIndex = -1;

    static GameModeInterface* PeekMode();
    static void PushMode(GameModeInterface* newMode);
    static GameModeInterface* PopMode(GameModeInterface* deadMode);
    static void ExitToMenu(GameModeInterface* requestingMode);
    static bool IsLeaving(GameModeInterface& mode); // on its way to the menu
    static void MaybeCreateInstance();

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;
    void OnDestroyed() override;

private:
    GameModeInterface* _PeekMode() const;

    void StartLoadingState(GameModeInterface* mode);
    void StartRunningState(GameModeInterface* mode);
    void StartUnloadState(GameModeInterface* mode);

    void LoadingState(GameModeInterface* mode);
    void RunningState(GameModeInterface* mode);
    void UnloadingState(GameModeInterface* mode);

    static bool StepProcess(ManagedStateData& state);

    WATCH(ActiveGameModeList, GameModeVariant, CustomLevelIndex)
};
}
