/*
 * Drives the puzzle mode on top of the list as a small state machine: each mode carries its state
 * as a pointer to one of the three state methods here, and Update calls only that of the top mode.
 * PushMode begins the loading, whose end leads through StartMode to running, and ExitToMenu turns
 * to unloading from whatever state the mode is in. Loading and unloading share the mode's one
 * LoadProcess, so a quit during loading drops the rest of it.
 */
#include "GameModeRuntimeManager.h"

#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/sound/SoundManager.h"

#include <algorithm>

REGISTER_COMPONENT(CoreKit::GameModeRuntimeManager)

namespace CoreKit
{
GameModeInterface* GameModeRuntimeManager::PeekMode()
{
    MaybeCreateInstance();
    return Instance->_PeekMode();
}

void GameModeRuntimeManager::PushMode(GameModeInterface* newMode)
{
    MaybeCreateInstance();
    Instance->ActiveGameModeList.push_back(newMode);
    Instance->StartLoadingState(newMode);
}

GameModeInterface* GameModeRuntimeManager::PopMode(GameModeInterface* deadMode)
{
    // Without a manager there is no list to clean, and none is created just for this. The mode is
    // taken out wherever it stands, not only from the top, and is not destroyed here.
    if (!Instance)
        return deadMode;
    auto& modes = Instance->ActiveGameModeList;
    if (const auto found = std::ranges::find(modes, Ref<GameModeInterface>(deadMode)); found != modes.end())
        modes.erase(found);
    return deadMode;
}

void GameModeRuntimeManager::ExitToMenu(GameModeInterface* requestingMode)
{
    MaybeCreateInstance();
    Instance->StartUnloadState(requestingMode);
}

bool GameModeRuntimeManager::IsLeaving(GameModeInterface& mode)
{
    return mode.GetManagedState().CurrentExecutionState == &GameModeRuntimeManager::UnloadingState;
}

void GameModeRuntimeManager::MaybeCreateInstance()
{
    // PushMode and the others use Instance right after this call, so it counts on OnCreated having
    // run by the time Add returns.
    if (!Instance)
        Object::Create("GameModeRuntimeManager").Add<GameModeRuntimeManager>();
}

void GameModeRuntimeManager::OnCreated()
{
    if (Instance)
        return;
    Instance = this;
    GetObject().MakePersistent();
}

void GameModeRuntimeManager::OnStarted()
{
    // A second manager left Instance alone in OnCreated and removes itself here.
    if (Instance != this)
        Destroy();
}

void GameModeRuntimeManager::OnDestroyed()
{
    // The end of such a second manager must not clear the pointer to the one in use.
    if (Instance == this)
        Instance = nullptr;
}

void GameModeRuntimeManager::Update()
{
    GameModeInterface* mode = _PeekMode();
    if (mode && mode->GetManagedState().CurrentExecutionState)
        (this->*mode->GetManagedState().CurrentExecutionState)(mode);
}

GameModeInterface* GameModeRuntimeManager::_PeekMode() const
{
    return ActiveGameModeList.empty() ? nullptr : ActiveGameModeList.back().Get();
}

void GameModeRuntimeManager::StartLoadingState(GameModeInterface* mode)
{
    Log::Info("Game {} is LOADING", mode->GetGameName());
    mode->GetManagedState().LoadProcess = mode->LoadAndInitialize();
    mode->GetManagedState().CurrentExecutionState = &GameModeRuntimeManager::LoadingState;
}

void GameModeRuntimeManager::StartRunningState(GameModeInterface* mode)
{
    Log::Info("Game {} is RUNNING", mode->GetGameName());
    mode->GetManagedState().CurrentExecutionState = &GameModeRuntimeManager::RunningState;
    SoundManager::SoundManager::TryPlay("level_intro");
}

void GameModeRuntimeManager::StartUnloadState(GameModeInterface* mode)
{
    Log::Info("Game {} is UNLOADING", mode->GetGameName());
    mode->GetManagedState().LoadProcess = mode->ShutdownAndUnload();
    mode->GetManagedState().CurrentExecutionState = &GameModeRuntimeManager::UnloadingState;
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->ShowLoadingScreen(); // the board isn't seen again behind its last dialog
}

// True while there is more to come. A step may itself ask to quit, which replaces the process that is running.
bool GameModeRuntimeManager::StepProcess(ManagedStateData& state)
{
    const ExecutionStateFunc before = state.CurrentExecutionState;
    // The process is taken out of the state before it steps, because a quit from within the step
    // assigns a new LoadProcess and would otherwise destroy the routine while it runs. If that
    // happened, the new process stays, the old one ends with this call, and the answer is true, so
    // that LoadingState doesn't go on to StartMode.
    std::optional<Routine> process = std::exchange(state.LoadProcess, std::nullopt);
    if (!process)
        return false;
    const bool hasMore = process->Step();
    if (state.LoadProcess || state.CurrentExecutionState != before)
        return true;
    if (hasMore)
        state.LoadProcess = std::move(process);
    return hasMore;
}

void GameModeRuntimeManager::LoadingState(GameModeInterface* mode)
{
    if (StepProcess(mode->GetManagedState()))
        return;
    mode->StartMode();
    // StartMode may already have asked to quit; going on to RunningState would overwrite the
    // unloading state.
    if (!IsLeaving(*mode)) // a level that can't be played
        StartRunningState(mode);
}

void GameModeRuntimeManager::RunningState(GameModeInterface* mode)
{
    mode->UpdateMode(Clock::GetFrameTime());
}

// Once the process has ended, StepProcess finds none and answers false in each later frame, so the
// request for the menu is repeated while the mode stays on top.
void GameModeRuntimeManager::UnloadingState(GameModeInterface* mode)
{
    // The loader takes one request and ignores those that follow while it is busy.
    if (!StepProcess(mode->GetManagedState()) && Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->GoToMainMenu();
}
}
