/*
 * Declares the loader that other code reaches through Instance. The work of a request goes on over
 * later frames, so callers ask IsLoading or leave a callback to learn of its end. The current and
 * previous names follow the requests, while the set of loaded scenes follows the answers of the
 * world. One counter, shared by all requests, decides both IsLoading and when the canvas is
 * hidden.
 */
#pragma once

#include "engine/world/Component.h"
#include "engine/world/World.h"
#include "game/common/scenes/SceneName.h"

#include <set>

class Canvas;

namespace Common
{
// Loads, unloads and swaps scenes by name, one request after another or several at once. Whatever becomes of a request,
// the loader ends up idle with its canvas hidden, so there is always a way back to the main menu.
class LoadingManager : public Component
{
public:
    static inline Ref<LoadingManager> Instance;

    // `activeScene` is the name that counts as current from now on; "" leaves it.
    void LoadScene(const std::string& name, SceneMode mode = SceneMode::Single, const std::string& activeScene = "",
                   bool showLoadingScreen = false);
    // Adds the scenes to those already there.
    void LoadScenes(const std::vector<std::string>& names, const std::string& activeScene = "",
                    bool showLoadingScreen = false);
    void UnloadScene(const std::string& name, const std::string& activeScene = "");
    // Names that this loader has not loaded are reported and skipped.
    void UnloadScenes(const std::vector<std::string>& names, const std::string& activeScene = "");
    // With at most one scene loaded, `unload` is not used: the new scene replaces whatever is
    // there.
    void SwapScenes(const std::string& load, const std::string& unload, const std::string& activeScene = "",
                    bool showLoadingScreen = false);
    void SwapScenes(const std::vector<std::string>& load, const std::string& unload,
                    const std::string& activeScene = "", bool showLoadingScreen = false);
    void SwapScenes(const std::vector<std::string>& load, const std::vector<std::string>& unload,
                    const std::string& activeScene = "", bool showLoadingScreen = false);
    void LoadInitialScenesAndUnloadUnusedScenes(const std::string& primary, const std::vector<std::string>& secondary,
                                                const std::string& unload, const std::string& activeScene = "");
    // Does nothing while scenes are loading.
    void GoToMainMenu();

    // True only after the load is complete, and only for scenes that came through this loader.
    bool IsSceneLoaded(const std::string& name) const { return _loadedScenes.contains(name); }
    bool IsSceneBuiltIn(const std::string& name) const;
    // Moves the old name to the previous one. The scene need not be loaded yet.
    void SetActiveScene(const std::string& name);
    void ShowLoadingScreen();
    void HideLoadingScreen();
    // Waits for a load that leaves nothing pending, then is dropped. Setting another before that
    // replaces it.
    void SetOneShotSceneLoadCallback(std::function<void()> callback);
    // Stays set, and runs each time GoToMainMenu goes ahead.
    void SetReturnToMainMenuCallback(std::function<void()> callback);
    void ClearLoadedScenes();

    bool IsLoading() const { return _currentNumLoadingOperations > 0; }
    const std::string& CurrentActiveScene() const { return _currentActiveScene; }
    const std::string& PreviousActiveScene() const { return _previousActiveScene; }
    bool IsMainMenuSceneActive() const { return _currentActiveScene == _mainMenuScene; }
    bool IsGameModeSceneActive() const;
    bool IsDebugSceneActive() const;
    bool WasOnGameModeScene() const; // the player has just come back from a level

    void OnCreated() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    enum class LoadPhase
    {
        LoadingScenes,
        UnloadingScenes
    };
    using Names = std::vector<std::string>;

    SceneName _mainMenuScene = "MainMenuScene";
    std::vector<SceneName> _gameModeScenes;
    std::vector<SceneName> _debugScenes;
    Ref<Canvas> _loadingCanvas;

    std::set<std::string> _loadedScenes; // by this loader
    // Operations that were asked for and have not ended, over all requests.
    int _currentNumLoadingOperations = 0;
    // Set anew by each batch, so the logged times run from the start of the latest.
    double _operationStartTime = 0;
    // Can name a scene that is still loading.
    std::string _currentActiveScene;
    // One step back and no further; it is restored when the current scene fails to load.
    std::string _previousActiveScene;
    std::function<void()> _oneShotOnSceneLoadCallback;
    std::function<void()> _returnToMainMenuCallback;

    void Begin(const std::string& activeScene, bool showLoadingScreen);
    // The names must be in the counter already. They are taken by value because the routine
    // outlives the call that starts it.
    Routine RunLoadOperations(Names names, LoadPhase phase, SceneMode mode);
    // Adds its operations to the counter itself, so callers must not.
    Routine Replace(Names load, Names unload, bool unloadsFirst);
    Routine RunInitialScenes(std::string primary, Names secondary, std::string unload);
    Routine RunGoToMainMenu();

    void StartSceneLoad(const std::string& name, SceneMode mode);
    void StartSceneUnload(const std::string& name);
    void OnSceneLoaded(const std::string& name);
    void OnSceneUnloaded(const std::string& name);
    void OnSceneFailed(const std::string& name);
    void EndOperation();

    FIELDS(_mainMenuScene, _gameModeScenes, _debugScenes, _loadingCanvas)
    WATCH(_currentNumLoadingOperations, _currentActiveScene, _previousActiveScene)
};
}
