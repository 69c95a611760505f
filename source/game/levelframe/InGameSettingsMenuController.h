/*
 * Declares the controller of a level's settings menu, with the button list and the timing values
 * that its layout and flights are built from. The caller hands over the level's own settings
 * button, and the menu aligns its column with it. Fields up to the overshoot distance come from
 * data; those after are filled while binding, placing and running. Opening and closing share the
 * closing flag and the stored button places.
 */
#pragma once

#include "engine/core/Vector.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

class Animator;
class Button;
class Camera;
class Canvas;
class Rectangle;
class Toggle;

namespace Common
{
class AnimatorStateHandler;
class QuitPanelController;

// The menu of a level: its buttons fly out in a column above the level's own settings button.
class InGameSettingsMenuController : public Component
{
public:
    enum class SettingsButtonType
    {
        NONE,
        SETTINGS,
        SFX,
        MUSIC,
        QUIT
    };
    // OPEN and CLOSE are sent as triggers by name, while REST is waited for.
    enum class AnimationState
    {
        REST,
        OPEN,
        CLOSE
    };
    struct SettingsButton
    {
        // The type is written in full because the member has the same name.
        InGameSettingsMenuController::SettingsButtonType SettingsButtonType = SettingsButtonType::NONE;
        Ref<Rectangle> RectTransform;
        FIELDS(SettingsButtonType, RectTransform)
    };

    // Set when a menu is created, so the newest one is found here.
    static inline Ref<InGameSettingsMenuController> Instance;

    // A mode calls both, in this order, once it has made the menu. Its settings button works from then on.
    void Init(Camera* camera, int sortingOrder, Rectangle* inGameSettingsRectTrans);
    void SetUp(const Action<>& quitCallback);

    bool IsOpen() const;
    void OnOpenSettings();
    void OnCloseSettings();
    void OnClickQuit();
    void OnMusicToggleChanged(bool isOn); // on is muted
    void OnSfxToggleChanged(bool isOn);

    void SkinButtonBacking(SettingsButtonType targetButtonType, const Asset<Picture>& sprite);
    // Holds a single callback: a later call replaces the earlier one.
    void AddSettingsOpenListener(const Action<>& callback) { _onOpenSettings = callback; }
    void AddSettingsCloseListener(const Action<>& callback) { _onCloseSettings = callback; }

    void OnCreated() override;
    void LateUpdate() override;

private:
    Ref<Canvas> _canvas;
    Ref<Animator> _animator;
    Ref<AnimatorStateHandler> _animatorStateHandler;
    Ref<Object> _parent;
    Ref<Object> _buttonsParent;
    Ref<Rectangle> _buttonsParentRect;
    Ref<QuitPanelController> _quitPanelController;
    Ref<QuitPanelController> _quitPanelAlternateController;
    bool _doCodeSetupAndAnimations = true;
    // The order counts: a button's index sets its height, its overshoot and its turn to fly in.
    std::vector<SettingsButton> _settingsButtons;
    float _verticalSpacing = 200;
    float _moveSpeed = 20; // of the canvas' units a second, as the overshoot
    // Seconds between the starts of two flights, not the length of one.
    float _animateInDelay = 0.1f;
    float _overShootDist = 0.2f;

    Ref<Rectangle> _inGameSettingsRectTrans;
    Ref<Button> _inGameSettingsButton;
    Ref<Rectangle> _menuSettingsButtonRectTrans;
    Ref<Button> _menuSettingsButton;
    Ref<Rectangle> _quitButton;
    Ref<Toggle> _musicToggle;
    Ref<Toggle> _sfxToggle;
    // These three are written by PlaceButton and read by Fly, so they mean nothing before SetUp
    // has placed the buttons.
    Vector2 _quitButtonDefaultPos;
    Vector2 _musicToggleDefaultPos;
    Vector2 _sfxToggleDefaultPos;
    Action<> _onOpenSettings;
    Action<> _onCloseSettings;
    // True from the close call until the animator is at rest.
    bool _isClosing = false;

    void BindButton(const SettingsButton& button);
    void PlaceButton(const SettingsButton& button, int index);
    Vector2* DefaultPositionOf(SettingsButtonType type);
    void SetButtonsInteractable(bool interactable);
    void HideQuitPanels();
    void OnRest();
    Routine FlyAllIn();
    Routine Fly(SettingsButton button, int index, bool flyIn, bool isLast);

    FIELDS(_parent, _buttonsParent, _buttonsParentRect, _quitPanelController, _quitPanelAlternateController,
           _doCodeSetupAndAnimations, _settingsButtons, _verticalSpacing, _moveSpeed, _animateInDelay, _overShootDist)
    WATCH(_isClosing)
    OPERATIONS(OnOpenSettings, OnCloseSettings, OnClickQuit)
};
// The names reach the data and the animator's triggers, so rename them together.
NAMES(InGameSettingsMenuController::SettingsButtonType, NONE, SETTINGS, SFX, MUSIC, QUIT)
NAMES(InGameSettingsMenuController::AnimationState, REST, OPEN, CLOSE)
}
