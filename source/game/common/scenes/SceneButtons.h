#pragma once

#include "ScenesInBuild.h"

#include "engine/world/Component.h"
#include "engine/world/World.h"
#include "game/common/scenes/SceneName.h"

class Image;

// What buttons in scenes are bound to in order to lead elsewhere.

class LoadScene : public Component
{
public:
    void Load(); // replaces all scenes

private:
    SceneName _sceneName;
    FIELDS(_sceneName)
    OPERATIONS(Load)
};

// Into a game, out of the menu.
class LoadGameSceneButton : public Component
{
public:
    ScenesInBuild NextScene = ScenesInBuild::Match3;
    ScenesInBuild SceneToUnload = ScenesInBuild::MainMenuScene;

    virtual void LoadNextScene();

private:
    FIELDS(NextScene, SceneToUnload)
    OPERATIONS(LoadNextScene)
};

// Works only once someone has chosen a scene.
class LoadSceneFromToggleButton : public LoadGameSceneButton
{
public:
    bool ToggleSet = false;

    void LoadNextScene() override;

private:
    FIELDS_OF(LoadGameSceneButton, ToggleSet)
    OPERATIONS(LoadNextScene)
};

class LoadSceneButton : public Component
{
public:
    ScenesInBuild NextScene = ScenesInBuild::MainMenuScene;
    bool UnloadThisScene = true;
    bool ShowLoadingScreen = false;

    void LoadNextScene();

private:
    FIELDS(NextScene, UnloadThisScene, ShowLoadingScreen)
    OPERATIONS(LoadNextScene)
};

// To a scene under trial, without the loading screen.
class LoadTestSceneButton : public Component
{
public:
    ScenesInBuild NextScene = ScenesInBuild::MainMenuScene;
    bool UnloadThisScene = true;

    void LoadNextScene();

private:
    FIELDS(NextScene, UnloadThisScene)
    OPERATIONS(LoadNextScene)
};

class ToggleNextSceneButton : public Component
{
public:
    ScenesInBuild NextScene() const { return _nextScene; }
    Image* ButtonPressedImage() const { return _buttonPressedImage; }

    void OnCreated() override;

private:
    ScenesInBuild _nextScene = ScenesInBuild::MainMenuScene;
    Ref<Image> _buttonPressedImage;
    FIELDS(_nextScene, _buttonPressedImage)
};
