/*
 * Runs scene requests as routines that share one counter of unfinished operations. A request notes
 * the new current scene, adds its operations to the counter and starts them, and its routine then
 * waits frame by frame until its share has ended. The world answers through callbacks, which
 * update the set of loaded scenes or the current name and then call EndOperation. When the counter
 * reaches zero, the canvas is hidden. Operations therefore have to be counted before
 * RunLoadOperations begins, and each has to end exactly once.
 */
#include "LoadingManager.h"

#include "LoadingScreenUI.h"
#include "SceneList.h"

#include "engine/core/Log.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Clock.h"
#include "game/common/singletons/BecomeInstance.h"

#include <algorithm>

REGISTER_COMPONENT(Common::LoadingManager)

namespace Common
{
namespace
{
std::string Tagged(const std::string& text)
{
    return "<color=red>[LoadingManager]</color> " + text;
}

void Say(const std::string& text)
{
    Log::Write(Log::Level::Info, Tagged(text));
}

void Complain(const std::string& text)
{
    Log::Write(Log::Level::Error, Tagged(text));
}

bool Contains(const std::vector<SceneName>& names, const std::string& name)
{
    return std::ranges::find(names, name) != names.end();
}
}

void LoadingManager::LoadScene(const std::string& name, SceneMode mode, const std::string& activeScene,
                               bool showLoadingScreen)
{
    Begin(activeScene, showLoadingScreen);
    // Counted before the routine begins, because RunLoadOperations subtracts its names from the
    // counter to learn when it is done.
    ++_currentNumLoadingOperations;
    StartRoutine(RunLoadOperations({name}, LoadPhase::LoadingScenes, mode));
}

void LoadingManager::LoadScenes(const std::vector<std::string>& names, const std::string& activeScene,
                                bool showLoadingScreen)
{
    Begin(activeScene, showLoadingScreen);
    _currentNumLoadingOperations += static_cast<int>(names.size());
    StartRoutine(RunLoadOperations(names, LoadPhase::LoadingScenes, SceneMode::Additive));
}

void LoadingManager::UnloadScene(const std::string& name, const std::string& activeScene)
{
    UnloadScenes({name}, activeScene);
}

void LoadingManager::UnloadScenes(const std::vector<std::string>& names, const std::string& activeScene)
{
    Begin(activeScene, false);
    _currentNumLoadingOperations += static_cast<int>(names.size());
    // The mode is there for the signature; unloading does not use it.
    StartRoutine(RunLoadOperations(names, LoadPhase::UnloadingScenes, SceneMode::Additive));
}

void LoadingManager::SwapScenes(const std::string& load, const std::string& unload, const std::string& activeScene,
                                bool showLoadingScreen)
{
    // The only scene is replaced as a whole: there is always one loaded.
    if (World::CountScenes() <= 1)
        return LoadScene(load, SceneMode::Single, activeScene, showLoadingScreen);
    // With two or more scenes, one can go before the other comes, so the two need not be loaded
    // together.
    Begin(activeScene, showLoadingScreen);
    StartRoutine(Replace({load}, {unload}, true));
}

void LoadingManager::SwapScenes(const std::vector<std::string>& load, const std::string& unload,
                                const std::string& activeScene, bool showLoadingScreen)
{
    SwapScenes(load, std::vector<std::string>{unload}, activeScene, showLoadingScreen);
}

void LoadingManager::SwapScenes(const std::vector<std::string>& load, const std::vector<std::string>& unload,
                                const std::string& activeScene, bool showLoadingScreen)
{
    Begin(activeScene, showLoadingScreen);
    // Unloads first only if a scene is left over: with three loaded and two to go, one remains.
    // With two loaded and two to go, the new ones come first.
    StartRoutine(Replace(load, unload, std::ssize(unload) < World::CountScenes()));
}

void LoadingManager::LoadInitialScenesAndUnloadUnusedScenes(const std::string& primary,
                                                            const std::vector<std::string>& secondary,
                                                            const std::string& unload, const std::string& activeScene)
{
    Begin(activeScene, false);
    StartRoutine(RunInitialScenes(primary, secondary, unload));
}

void LoadingManager::GoToMainMenu()
{
    if (IsLoading())
        return;
    ShowLoadingScreen();
    // Runs before the routine unloads anything, so the callback comes while the old scene is still
    // the current one.
    if (_returnToMainMenuCallback)
        _returnToMainMenuCallback();
    StartRoutine(RunGoToMainMenu());
}

void LoadingManager::Begin(const std::string& activeScene, bool showLoadingScreen)
{
    // The name changes before the load starts, so that OnSceneLoaded can recognise the scene that
    // is to become active.
    if (!activeScene.empty())
        SetActiveScene(activeScene);
    if (showLoadingScreen)
        ShowLoadingScreen();
}

// Starts them all in one frame and ends when they have.
Routine LoadingManager::RunLoadOperations(Names names, LoadPhase phase, SceneMode mode)
{
    _operationStartTime = Clock::GetTime();
    // Worked out before the loop, since a skipped or failed scene ends its operation at once. With
    // five operations counted and two names here, the wait lasts until three are left, so the
    // later phases of a swap do not hold up this one.
    const int awaitedCount = _currentNumLoadingOperations - static_cast<int>(names.size());
    for (const std::string& name : names)
        if (phase == LoadPhase::LoadingScenes)
            StartSceneLoad(name, mode);
        else
            StartSceneUnload(name);
    while (_currentNumLoadingOperations > awaitedCount)
        co_await NextFrame{};
}

Routine LoadingManager::Replace(Names load, Names unload, bool unloadsFirst)
{
    // Both phases are counted together, so the counter cannot reach zero between them and hide the
    // canvas halfway. From idle, loading two and unloading one makes three: unloading first waits
    // for two to be left, then loading waits for zero.
    _currentNumLoadingOperations += static_cast<int>(load.size() + unload.size());
    if (unloadsFirst)
        co_await RunLoadOperations(unload, LoadPhase::UnloadingScenes, SceneMode::Additive);
    co_await RunLoadOperations(load, LoadPhase::LoadingScenes, SceneMode::Additive);
    if (!unloadsFirst)
        co_await RunLoadOperations(unload, LoadPhase::UnloadingScenes, SceneMode::Additive);
}

Routine LoadingManager::RunInitialScenes(std::string primary, Names secondary, std::string unload)
{
    // The two are the primary scene and the one to unload, so three secondary scenes make five
    // operations.
    _currentNumLoadingOperations += static_cast<int>(secondary.size()) + 2;
    // The primary scene is finished before the secondary ones start. The old one goes last, when
    // its successors have had their turn.
    co_await RunLoadOperations(Names(1, primary), LoadPhase::LoadingScenes, SceneMode::Additive);
    co_await RunLoadOperations(secondary, LoadPhase::LoadingScenes, SceneMode::Additive);
    co_await RunLoadOperations(Names(1, unload), LoadPhase::UnloadingScenes, SceneMode::Additive);
}

Routine LoadingManager::RunGoToMainMenu()
{
    if (World::CountScenes() > 1)
    {
        _currentNumLoadingOperations += 2;
        // Has to come before SetActiveScene, which would put the menu's name in place of the scene
        // that is to be unloaded.
        co_await RunLoadOperations(Names(1, _currentActiveScene), LoadPhase::UnloadingScenes, SceneMode::Additive);
        SetActiveScene(_mainMenuScene);
        co_await RunLoadOperations(Names(1, _mainMenuScene), LoadPhase::LoadingScenes, SceneMode::Additive);
    }
    else
    {
        // A lone scene is replaced by the single load itself, so there is no unload to count.
        ++_currentNumLoadingOperations;
        SetActiveScene(_mainMenuScene);
        co_await RunLoadOperations(Names(1, _mainMenuScene), LoadPhase::LoadingScenes, SceneMode::Single);
    }
}

void LoadingManager::StartSceneLoad(const std::string& name, SceneMode mode)
{
    // Tested before anything is forgotten, so an unknown name leaves the set of loaded scenes as
    // it is.
    if (!World::HasScene(name))
    {
        Complain((IsSceneBuiltIn(name) ? "Failed to load built in scene: " : "Failed to load addressable scene: ") +
                 name);
        return OnSceneFailed(name);
    }
    // A single load replaces every scene, so the set is emptied first. Otherwise a scene that is
    // loaded again over itself would be skipped by the next test.
    if (mode == SceneMode::Single)
        ClearLoadedScenes();
    if (IsSceneLoaded(name))
    {
        Complain("The scene " + name + " is already loaded and will be skipped.");
        return EndOperation();
    }
    // The loader may be gone when the answer comes, so the callback holds a Ref and tests it. It
    // also keeps its own copy of the name.
    World::LoadScene(name, mode,
                     [self = Ref<LoadingManager>(this), name](bool found)
                     {
                         if (!self)
                             return;
                         if (found)
                             return self->OnSceneLoaded(name);
                         Complain("Failed to load built in scene: " + name);
                         self->OnSceneFailed(name);
                     });
    Say("LOAD SCENE: " + name);
}

void LoadingManager::OnSceneLoaded(const std::string& name)
{
    Say((IsSceneBuiltIn(name) ? "BUILT IN SCENE LOAD COMPLETE: " : "ADDRESSABLE SCENE LOAD COMPLETE: ") + name);
    _loadedScenes.insert(name);
    // Other scenes of the same request are loaded without becoming active.
    if (name == _currentActiveScene)
    {
        World::SetActiveScene(name);
        Say("ACTIVE SCENE: " + name);
    }
    EndOperation();
    // While other operations are pending, the scene is just recorded. The callback and the loading
    // screen wait for the load that brings the counter to zero.
    if (IsLoading())
        return;
    // Taken out before it is called, so it runs once and can itself set a callback for the next
    // load.
    if (const auto callback = std::exchange(_oneShotOnSceneLoadCallback, nullptr))
        callback();
    if (LoadingScreenUI* screen = LoadingScreenUI::Instance())
        screen->LoadingComplete(name);
    Say(fmt::format("TOTAL LOAD TIME: {}s", Clock::GetTime() - _operationStartTime));
}

// The scene that was to be replaced stays, and is the current one again.
void LoadingManager::OnSceneFailed(const std::string& name)
{
    // A failed scene that was not meant to be current leaves the names alone.
    if (_currentActiveScene == name)
        _currentActiveScene = _previousActiveScene;
    EndOperation();
}

void LoadingManager::StartSceneUnload(const std::string& name)
{
    if (!IsSceneLoaded(name))
    {
        Complain("The scene " + name + " is not loaded and will be skipped.");
        return EndOperation();
    }
    World::UnloadScene(name,
                       [self = Ref<LoadingManager>(this), name](bool found)
                       {
                           if (!self)
                               return;
                           // A failed unload still goes on to OnSceneUnloaded, which forgets the
                           // scene and ends the operation, so that no routine waits for it for
                           // ever.
                           if (!found)
                               Complain("Failed to unload built in scene: " + name);
                           self->OnSceneUnloaded(name);
                       });
    Say("UNLOAD SCENE: " + name);
}

void LoadingManager::OnSceneUnloaded(const std::string& name)
{
    Say(IsSceneBuiltIn(name) ? "BUILT IN SCENE UNLOAD COMPLETE" : "ADDRESSABLE SCENE UNLOAD COMPLETE");
    _loadedScenes.erase(name);
    // In a swap that unloads first, the new current scene is not loaded yet, and OnSceneLoaded
    // makes it active later.
    if (IsSceneLoaded(_currentActiveScene))
    {
        World::SetActiveScene(_currentActiveScene);
        Say("ACTIVE SCENE: " + _currentActiveScene);
    }
    EndOperation();
    if (!IsLoading())
        Say(fmt::format("TOTAL UNLOAD TIME: {}s", Clock::GetTime() - _operationStartTime));
}

// Once for every request, whatever its result.
void LoadingManager::EndOperation()
{
    // Requests that overlap share the counter, so the canvas stays until the last of them has
    // ended.
    if (--_currentNumLoadingOperations == 0)
        HideLoadingScreen();
}

bool LoadingManager::IsSceneBuiltIn(const std::string& name) const
{
    return SceneList::GetIndex(name).has_value();
}

void LoadingManager::SetActiveScene(const std::string& name)
{
    // Only the names move here; the world is told once the scene is loaded. Going from A to B
    // makes A the previous one, and if B fails to load, A is current again.
    _previousActiveScene = std::exchange(_currentActiveScene, name);
}

void LoadingManager::ShowLoadingScreen()
{
    if (!_loadingCanvas)
        return;
    _loadingCanvas->SetEnabled(true);
    _loadingCanvas->GetObject().SetActive(true);
}

void LoadingManager::HideLoadingScreen()
{
    if (!_loadingCanvas)
        return;
    _loadingCanvas->SetEnabled(false);
    _loadingCanvas->GetObject().SetActive(false);
}

void LoadingManager::SetOneShotSceneLoadCallback(std::function<void()> callback)
{
    _oneShotOnSceneLoadCallback = std::move(callback);
}

void LoadingManager::SetReturnToMainMenuCallback(std::function<void()> callback)
{
    _returnToMainMenuCallback = std::move(callback);
}

void LoadingManager::ClearLoadedScenes()
{
    // Compares the records with the world before they are dropped, to report scenes that went away
    // behind the loader's back.
    for (const std::string& name : _loadedScenes)
        if (!World::IsLoaded(name))
            Complain(name + " should have been unloaded by LoadingManager, but it was unloaded by something else!");
    _loadedScenes.clear();
}

bool LoadingManager::IsGameModeSceneActive() const
{
    return Contains(_gameModeScenes, _currentActiveScene);
}

bool LoadingManager::IsDebugSceneActive() const
{
    return Contains(_debugScenes, _currentActiveScene);
}

bool LoadingManager::WasOnGameModeScene() const
{
    // The previous name already changes when a request begins, so the answer is held back until
    // loading has ended.
    return !IsLoading() && Contains(_gameModeScenes, _previousActiveScene);
}

void LoadingManager::OnCreated()
{
    if (!BecomeInstance(Instance, *this))
        return;
    HideLoadingScreen();
}

void LoadingManager::OnDisabled()
{
    // A loader that is not the instance reports nothing, and neither does one that goes down with
    // the whole world.
    if (Instance == this && !World::IsQuitting())
        ClearLoadedScenes();
}

void LoadingManager::OnDestroyed()
{
    // The end of a surplus loader must not clear the reference to the one in use.
    if (Instance == this)
        Instance = nullptr;
}
}
