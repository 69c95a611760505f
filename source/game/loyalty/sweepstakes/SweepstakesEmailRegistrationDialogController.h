#pragma once

#include "SweepstakesDialog.h"

class InputField;
class SweepstakesDetailsDialogController;

// Asks for the address with which the player takes part in all sweepstakes.
class SweepstakesEmailRegistrationDialogController : public SweepstakesDialog
{
public:
    void Init(SweepstakesDetailsDialogController* detailsDialog); // where it leads back to; may be none
    void OnEmailFieldEdit();
    void TryRegister();
    void BackToDetails();

private:
    Ref<InputField> _emailField;
    Ref<Object> _invalidEmailDisplay;
    Ref<SweepstakesDetailsDialogController> _detailsDialog;

    FIELDS_OF(BasePopupDialogController, _emailField, _invalidEmailDisplay)
    OPERATIONS_OF(BasePopupDialogController, OnEmailFieldEdit, TryRegister, BackToDetails)
};
