/*
 * Asks the registrar on each update how many running sweepstakes are unseen, so the badge follows
 * a refresh or a visit to the list without being told.
 */
#include "SweepstakesIcon.h"

#include "SweepstakesListDialogController.h"

#include "engine/interface/Text.h"

REGISTER_COMPONENT(SweepstakesIcon)

void SweepstakesIcon::Update()
{
    const int count = SweepstakesRegistrar::GetNumNewSweepstakes();
    if (_badge)
        _badge->SetActive(count > 0);
    if (_badgeText && count > 0)
        _badgeText->SetContent(std::to_string(count));
}

void SweepstakesIcon::OpenListDialog()
{
    if (SweepstakesListDialogController::Instance)
        SweepstakesListDialogController::Instance->OpenDialog();
}
