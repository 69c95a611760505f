/*
 * Checks each frame whether the keyboard covers the lower edge of a chosen field, raises the panel
 * if so, and puts it back once the keyboard is gone. In the main menu the fields share one panel,
 * and a notifier hands over its own rectangle when selected.
 */
#include "MoveForKeyboard.h"

#include "engine/device/SoftKeyboard.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(Common::MoveUIForKeyboard)
REGISTER_COMPONENT(Common::MoveMainMenuForKeyboard)
REGISTER_COMPONENT(Common::MoveMainMenuForKeyboardNotifier)

namespace Common
{
void MoveUIForKeyboard::OnCreated()
{
    // Read only once, so the panel must stand in its resting place by now.
    _rectToMoveDefaultPosition = _rectToMove->GetAnchoredPosition();
}

void MoveUIForKeyboard::Update()
{
    if (!_rectToCheck)
        return;
    const float keyboard = SoftKeyboard::GetHeight();
    if (!SoftKeyboard::IsVisible())
        return _rectToMove->SetAnchoredPosition(_rectToMoveDefaultPosition);
    // A field that is clear leaves the panel where it is, so a raised panel doesn't fall back
    // while the keyboard is up.
    if (Canvas::WorldToScreen(_rectToCheck->GetWorldBox().Min).Y >= keyboard)
        return;
    // Turns screen pixels into panel units: a keyboard of 800 on a screen 2000 high lifts a panel
    // 1000 high to 400.
    const float inPanelUnits = keyboard * _rectToMove->GetSize().Y / Screen::GetSize().Y;
    _rectToMove->SetAnchoredPosition({_rectToMove->GetAnchoredPosition().X, inPanelUnits});
}

void MoveMainMenuForKeyboard::OnCreated()
{
    if (!Instance)
        Instance = this;
    MoveUIForKeyboard::OnCreated();
}

void MoveMainMenuForKeyboardNotifier::NotifySelected()
{
    if (MoveMainMenuForKeyboard::Instance)
        MoveMainMenuForKeyboard::Instance->SetIntersectingRect(GetObject().GetRectangle());
}
}
