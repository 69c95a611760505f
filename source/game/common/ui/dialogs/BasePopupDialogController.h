#pragma once

#include "engine/world/Component.h"
#include "game/common/ui/pages/ClaimsMenu.h"

class Button;
class Canvas;

namespace Common
{
// A dialog is shown exactly while its canvas, on its own object, is enabled; it begins hidden. The popup queue counts the
// open ones, and on the main menu the pages behind them don't answer.
//
// Content starts from the template "ui/popup" and binds the close buttons to CloseDialog, or to the dialog's own handler.
class BasePopupDialogController : public Component, public ClaimsMenu
{
public:
    Action<> OnOpenDialog; // where the dialog hands over to another one, at a moment of its own choice
    Action<> OnHideDialog; // runs while the dialog still shows

    bool IsDialogShowing() const;
    bool HasInput() const override { return IsDialogShowing(); }

    virtual void OpenDialog();
    virtual void CloseDialog();
    virtual void HideDialog();
    void DestroyDialog();

    void EnableCloseButtons();
    void DisableCloseButtons();
    void SetCloseButtonsInteractable(bool interactable);

    void OnCreated() override;
    void OnDestroyed() override;

protected:
    Ref<Canvas> _dialogCanvas;
    Ref<Button> _backgroundCloseButton;
    Ref<Button> _closeButton;

    void MarkClosed(); // hides it, and nothing else

    FIELDS(_dialogCanvas, _backgroundCloseButton, _closeButton, OnOpenDialog, OnHideDialog)
    OPERATIONS(OpenDialog, CloseDialog, HideDialog)
};
}
