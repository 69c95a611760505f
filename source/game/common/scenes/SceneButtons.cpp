#include "SceneButtons.h"

#include "LoadingManager.h"

#include "engine/Widgets.h"

REGISTER_COMPONENT(LoadScene)
REGISTER_COMPONENT(LoadGameSceneButton)
REGISTER_COMPONENT(LoadSceneFromToggleButton)
REGISTER_COMPONENT(LoadSceneButton)
REGISTER_COMPONENT(ToggleNextSceneButton)

using Common::LoadingManager;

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
    if (!ToggleSet || !LoadingManager::Instance)
        return;
    LoadingManager::Instance->LoadScene(NameOf(NextScene), SceneMode::Single, NameOf(NextScene));
    ToggleSet = false;
}

void LoadSceneButton::LoadNextScene()
{
    if (LoadingManager::Instance)
        LoadingManager::Instance->LoadScene(NameOf(NextScene),
                                            UnloadThisScene ? SceneMode::Single : SceneMode::Additive,
                                            NameOf(NextScene), ShowLoadingScreen);
}

void ToggleNextSceneButton::OnCreated()
{
    if (_buttonPressedImage)
        _buttonPressedImage->GetObject().SetActive(false);
}
