/*
 * Opens and closes the settings menu inside a level and moves its buttons. Init binds the listed
 * buttons and SetUp places them, recording where each one flies from; opening and closing then run
 * coroutines between that place and the column. The closing flag blocks input from the close call
 * until the animator reaches its rest state, where OnRest hides the menu and clears it. LateUpdate
 * keeps the open column on the level's own button. The quit and sound buttons pass on to the quit
 * panels and the sound manager.
 */
#include "InGameSettingsMenuController.h"

#include "QuitPanelController.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Picture.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Toggle.h"
#include "engine/world/Clock.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/animation/BezierCurve.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::InGameSettingsMenuController)

namespace Common
{
// Reaching REST is what calls OnRest, and so what finishes a close.
AT_START(AnimatorStateHandler::Await<InGameSettingsMenuController>(InGameSettingsMenuController::AnimationState::REST));

namespace
{
using SoundManager::SoundType;

void Switch(SoundType type, bool isOn)
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->SetSoundTypeOnOff(type, isOn);
}

// Without a sound manager nothing counts as muted, so the toggles start off.
bool IsMuted(SoundType type)
{
    return SoundManager::SoundManager::Exists() && !SoundManager::SoundManager::Instance()->GetSoundTypeOnOff(type);
}
}

void InGameSettingsMenuController::OnCreated()
{
    Instance = this;
    _canvas = Get<Canvas>();
    _animator = Get<Animator>();
    _animatorStateHandler = Get<AnimatorStateHandler>();
}

// Setting up.

void InGameSettingsMenuController::Init(Camera* camera, int sortingOrder, Rectangle* inGameSettingsRectTrans)
{
    _canvas->DrawnBy = camera;
    _canvas->Order = sortingOrder;
    _inGameSettingsRectTrans = inGameSettingsRectTrans;
    // Leaving here means that no button is bound, so SetUp will stop as well when it finds no menu
    // settings button.
    if (!inGameSettingsRectTrans)
    {
        Log::Error("Missing In-Game Settings RectTransform");
        return;
    }
    _inGameSettingsButton = inGameSettingsRectTrans->Get<Button>();
    // Stays off until SetUp has handed over the quit callback.
    if (_inGameSettingsButton)
        _inGameSettingsButton->IsInteractable = false;

    // Binding finds the menu's settings button, which SetUp needs for measuring the others.
    for (const SettingsButton& button : _settingsButtons)
        BindButton(button);
    Show(_buttonsParent, true);
    HideQuitPanels();
    _animatorStateHandler->AddListener(static_cast<int>(AnimationState::REST), this,
                                       &InGameSettingsMenuController::OnRest);
}

// Each entry fills the field for its type; if a type is listed twice, the later entry wins.
void InGameSettingsMenuController::BindButton(const SettingsButton& button)
{
    Rectangle* place = button.RectTransform;
    switch (button.SettingsButtonType)
    {
    case SettingsButtonType::NONE: break;
    case SettingsButtonType::SETTINGS:
        _menuSettingsButtonRectTrans = place;
        _menuSettingsButton = place ? place->Get<Button>() : nullptr;
        if (!place)
            Log::Error("Missing In-Menu Settings Button");
        break;
    case SettingsButtonType::SFX:
        _sfxToggle = place ? place->Get<Toggle>() : nullptr;
        if (!_sfxToggle)
            break;
        // Set silently, so that showing the stored setting doesn't count as the player changing
        // it.
        _sfxToggle->SetSilently(IsMuted(SoundType::SoundEffect));
        _sfxToggle->Changed.Add(this, &InGameSettingsMenuController::OnSfxToggleChanged);
        break;
    case SettingsButtonType::MUSIC:
        _musicToggle = place ? place->Get<Toggle>() : nullptr;
        if (!_musicToggle)
            break;
        _musicToggle->SetSilently(IsMuted(SoundType::Music));
        _musicToggle->Changed.Add(this, &InGameSettingsMenuController::OnMusicToggleChanged);
        break;
    case SettingsButtonType::QUIT:
        _quitButton = place;
        if (!place)
            Log::Error("Missing In-Menu Quit Button");
        break;
    }
}

void InGameSettingsMenuController::SetUp(const Action<>& quitCallback)
{
    // This also protects PlaceButton, which uses the settings button's rectangle unchecked: if the
    // button was found, its rectangle exists.
    if (!_menuSettingsButton)
    {
        Log::Error("Missing In-Menu Settings Button");
        return;
    }
    if (_inGameSettingsButton)
        _inGameSettingsButton->IsInteractable = true;
    // Both panels get the callback, because which one opens is only decided at the click.
    for (const Ref<QuitPanelController>& panels : {_quitPanelController, _quitPanelAlternateController})
        if (panels)
            panels->Init(quitCallback);
    if (!_inGameSettingsRectTrans)
        return;

    // Without movement by code, the whole group is put on the level's button and the single
    // buttons keep their layout.
    if (!_doCodeSetupAndAnimations)
    {
        _buttonsParentRect->GetObject().SetPosition(_inGameSettingsRectTrans->GetObject().GetPosition());
        return;
    }
    for (std::size_t index = 0; index < _settingsButtons.size(); ++index)
        PlaceButton(_settingsButtons[index], static_cast<int>(index));
}

void InGameSettingsMenuController::PlaceButton(const SettingsButton& button, int index)
{
    Rectangle* place = button.RectTransform;
    if (!place)
        return;
    place->SetSize(_inGameSettingsRectTrans->GetSize());
    // The other heights are measured from this button, so its entry must come before theirs in the
    // list.
    if (button.SettingsButtonType == SettingsButtonType::SETTINGS)
        return place->GetObject().SetPosition(_inGameSettingsRectTrans->GetObject().GetPosition());
    Vector2* defaultPosition = DefaultPositionOf(button.SettingsButtonType);
    if (!defaultPosition)
        return;
    // With a spacing of 200, index 1 stands 200 above the settings button and index 2 stands 400
    // above.
    const float height = _menuSettingsButtonRectTrans->GetAnchoredPosition().Y + _verticalSpacing * index;
    // Only the height changes. The position that results is kept as the place the button flies in
    // from and returns to.
    place->SetAnchoredPosition({place->GetAnchoredPosition().X, height});
    *defaultPosition = place->GetObject().GetPosition();
}

// Gives a pointer so that PlaceButton can write through it and Fly can read. Null marks the types
// that don't fly.
Vector2* InGameSettingsMenuController::DefaultPositionOf(SettingsButtonType type)
{
    switch (type)
    {
    case SettingsButtonType::SFX: return &_sfxToggleDefaultPos;
    case SettingsButtonType::MUSIC: return &_musicToggleDefaultPos;
    case SettingsButtonType::QUIT: return &_quitButtonDefaultPos;
    default: return nullptr;
    }
}

void InGameSettingsMenuController::SkinButtonBacking(SettingsButtonType targetButtonType, const Asset<Picture>& sprite)
{
    for (const SettingsButton& button : _settingsButtons)
        if (button.SettingsButtonType == targetButtonType && button.RectTransform)
            if (Image* backing = button.RectTransform->Get<Image>())
                backing->Sprite = sprite;
}

// Opening and closing.

bool InGameSettingsMenuController::IsOpen() const
{
    // A closing menu is still active but no longer counts as open, which also stops LateUpdate
    // from moving it.
    return _parent && _parent->IsActiveSelf() && !_isClosing;
}

void InGameSettingsMenuController::OnOpenSettings()
{
    // An opening during a close is ignored; OnRest has to clear the flag first.
    if (_isClosing)
        return;
    // Ends flights left from before, or two of them would pull at the same button.
    StopRoutines();
    SetButtonsInteractable(false);
    Show(_parent, true);
    Show(_buttonsParent, true);
    HideQuitPanels();
    _onOpenSettings();
    _animator->SetTrigger(NameOf(AnimationState::OPEN));
    if (_doCodeSetupAndAnimations)
        StartRoutine(FlyAllIn());
}

void InGameSettingsMenuController::OnCloseSettings()
{
    if (!IsOpen())
        return;
    // Set before anything else, so that a second close finds the menu no longer open and returns.
    _isClosing = true;
    SetButtonsInteractable(false);
    HideQuitPanels();
    StopRoutines();
    _onCloseSettings();
    // All fly out at once, without the delay of opening. None is marked last, since here OnRest
    // makes the buttons work again.
    if (_doCodeSetupAndAnimations)
        for (std::size_t index = 0; index < _settingsButtons.size(); ++index)
            StartRoutine(Fly(_settingsButtons[index], static_cast<int>(index), false, false));
    _animator->SetTrigger(NameOf(AnimationState::CLOSE));
}

// The column stands on the level's own button, whose bar may have been away at the setup, or is still on its way back.
void InGameSettingsMenuController::LateUpdate()
{
    if (!IsOpen() || !_inGameSettingsRectTrans || !_menuSettingsButtonRectTrans)
        return;
    // Moving the parent carries all its children along. With the level's button at (100, 50) and
    // the menu's at (90, 50), the parent shifts by (10, 0) and the two meet.
    const Vector2 way =
        _inGameSettingsRectTrans->GetObject().GetPosition() - _menuSettingsButtonRectTrans->GetObject().GetPosition();
    _buttonsParent->SetPosition(_buttonsParent->GetPosition() + way);
}

// Brings the menu back to its closed state: buttons usable, rotation undone, everything hidden.
// Only after the flag is cleared can it be opened again.
void InGameSettingsMenuController::OnRest()
{
    SetButtonsInteractable(true);
    if (_inGameSettingsRectTrans)
        _inGameSettingsRectTrans->GetObject().SetLocalRotation(0);
    Show(_parent, false);
    _isClosing = false;
}

void InGameSettingsMenuController::SetButtonsInteractable(bool interactable)
{
    for (const Ref<Button>& button : {_inGameSettingsButton, _menuSettingsButton})
        if (button)
            button->IsInteractable = interactable;
}

// Starts the flights one after another without waiting for any to land. With a delay of 0.1, the
// third starts about 0.2 seconds after the first.
Routine InGameSettingsMenuController::FlyAllIn()
{
    for (std::size_t index = 0; index < _settingsButtons.size(); ++index)
    {
        const bool isLast = index + 1 == _settingsButtons.size();
        StartRoutine(Fly(_settingsButtons[index], static_cast<int>(index), true, isLast));
        co_await Seconds{_animateInDelay};
    }
}

// The entry is taken by value because the coroutine lives on over many frames and a reference
// might not.
Routine InGameSettingsMenuController::Fly(SettingsButton button, int index, bool flyIn, bool isLast)
{
    const Vector2* aside = DefaultPositionOf(button.SettingsButtonType);
    // An entry without a stored place skips the flight but still reaches the last step below.
    if (aside && button.RectTransform)
    {
        const float scale = _canvas->GetScale();
        const float column = _menuSettingsButtonRectTrans->GetObject().GetPosition().X;
        const Vector2 inColumn{column, aside->Y};
        // The bend grows with the index: at 0.2, scale 1 and index 3 it lies 0.6 to the side of
        // the column, and at index 0 not at all.
        const Vector2 bend{column - _overShootDist * scale * static_cast<float>(index), aside->Y};
        // Flying out uses the same bend with the ends swapped.
        const BezierCurve way(flyIn ? *aside : inColumn, bend, flyIn ? inColumn : *aside);
        // A distance of 10 at speed 20 and scale 1 takes 0.5 seconds. Distance and speed both grow
        // with the scale, so the time stays the same.
        const float duration = (inColumn - *aside).Length() / (_moveSpeed * scale);
        Object& flying = button.RectTransform->GetObject();
        // Sideways only: LateUpdate sees to its height.
        const auto moveTo = [&](Vector2 place) { flying.SetPosition({place.X, flying.GetPosition().Y}); };
        // Starting at one frame's time makes the first step move already, and the test keeps the
        // fraction below 1. A zero distance skips the loop.
        for (float elapsed = Clock::GetFrameTime(); elapsed < duration; elapsed += Clock::GetFrameTime())
        {
            moveTo(way.GetPosition(elapsed / duration));
            co_await NextFrame{};
        }
        // Lands exactly on the end, which the loop never reaches by itself.
        moveTo(way._p2);
    }
    // Opening turned the buttons off; the flight of the last entry turns them on again.
    if (isLast)
        SetButtonsInteractable(true);
}

// What its buttons do.

void InGameSettingsMenuController::OnClickQuit()
{
    if (_isClosing)
        return;
    // The column gives way to the quit panel; the next opening shows it again.
    Show(_buttonsParent, false);
    // Asked at each click, so a change of system counts at once. Without a manager or an alternate
    // panel the usual one opens.
    const bool isAlternate = WinStreakManager::Instance && WinStreakManager::Instance->UseAlternateSystem();
    QuitPanelController* panels =
        isAlternate && _quitPanelAlternateController ? _quitPanelAlternateController : _quitPanelController;
    if (panels)
        panels->OnOpen();
}

void InGameSettingsMenuController::HideQuitPanels()
{
    // Both are hidden, since either may have been opened last.
    Show(_quitPanelController, false);
    Show(_quitPanelAlternateController, false);
}

void InGameSettingsMenuController::OnMusicToggleChanged(bool isOn)
{
    Switch(SoundType::Music, !isOn);
}

void InGameSettingsMenuController::OnSfxToggleChanged(bool isOn)
{
    Switch(SoundType::SoundEffect, !isOn);
}
}
