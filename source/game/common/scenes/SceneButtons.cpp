/*
 * Turns button presses into scene loads. LoadScene goes straight to World, while the other loading
 * buttons go through LoadingManager and do nothing when there is none. They pass the enumerator's
 * name on as the scene's name.
 */
#include "SceneButtons.h"

#include "engine/interface/Image.h"
#include "LoadingManager.h"

REGISTER_COMPONENT(LoadScene)
REGISTER_COMPONENT(LoadGameSceneButton)
REGISTER_COMPONENT(LoadSceneFromToggleButton)
REGISTER_COMPONENT(LoadSceneButton)
REGISTER_COMPONENT(LoadTestSceneButton)
REGISTER_COMPONENT(ToggleNextSceneButton)

using Common::LoadingManager;

namespace
{
// With replacesAll the scene is loaded as Single, otherwise it is added to those already there.
void Load(ScenesInBuild scene, bool replacesAll, bool showLoadingScreen)
{
    if (LoadingManager::Instance)
        LoadingManager::Instance->LoadScene(NameOf(scene), replacesAll ? SceneMode::Single : SceneMode::Additive,
                                            NameOf(scene), showLoadingScreen);
}
}

void LoadScene::Load()
{
    World::LoadScene(_sceneName, SceneMode::Single);
}

void LoadGameSceneButton::LoadNextScene()
{
    if (LoadingManager::Instance)
        LoadingManager::Instance->SwapScenes(NameOf(NextScene), NameOf(SceneToUnload), NameOf(NextScene));
}

void LoadSceneFromToggleButton::LoadNextScene()
{
    if (!ToggleSet)
        return;
    Load(NextScene, true, false);
    // The choice is used up: another press does nothing until ToggleSet is true again.
    ToggleSet = false;
}

void LoadSceneButton::LoadNextScene()
{
    Load(NextScene, UnloadThisScene, ShowLoadingScreen);
}

void LoadTestSceneButton::LoadNextScene()
{
    Load(NextScene, UnloadThisScene, false);
}

void ToggleNextSceneButton::OnCreated()
{
    // The pressed look starts hidden; a component without an image is left alone.
    if (_buttonPressedImage)
        _buttonPressedImage->GetObject().SetActive(false);
}
