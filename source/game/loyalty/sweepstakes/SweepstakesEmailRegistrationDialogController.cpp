/*
 * Takes an email address from the player, has SweepstakesRegistrar check and store it, and then
 * leads back to the details. A refused address keeps the dialog open with the notice shown until
 * OnEmailFieldEdit hides it.
 */
#include "SweepstakesEmailRegistrationDialogController.h"

#include "SweepstakesDetailsDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InputField.h"

REGISTER_COMPONENT(SweepstakesEmailRegistrationDialogController)

void SweepstakesEmailRegistrationDialogController::Init(SweepstakesDetailsDialogController* detailsDialog)
{
    _detailsDialog = detailsDialog;
    OnEmailFieldEdit();
    _emailField->Focus();
}

void SweepstakesEmailRegistrationDialogController::OnEmailFieldEdit()
{
    ShowAll({_invalidEmailDisplay}, false);
}

void SweepstakesEmailRegistrationDialogController::TryRegister()
{
    if (!SweepstakesRegistrar::RegisterEmail(_emailField->Content))
    {
        _emailField->Focus();
        return ShowAll({_invalidEmailDisplay}, true);
    }
    if (_detailsDialog)
        _detailsDialog->Refresh();
    BackToDetails();
}

void SweepstakesEmailRegistrationDialogController::BackToDetails()
{
    // Taken before DestroyDialog, so that reopening the details doesn't depend on a member of the
    // dialog being destroyed.
    const Ref<SweepstakesDetailsDialogController> details = _detailsDialog;
    DestroyDialog();
    if (details)
        details->OpenDialog();
}
