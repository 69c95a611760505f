/*
 * Fills a popup for one sweepstake and opens it, or gets rid of it when there is nothing to show.
 * Init must come before OpenDialog, since it looks up the data by which OpenDialog decides. Both
 * ways out reset the popup values of SweepstakesViewManager, whether the popup was closed or never
 * opened.
 */
#include "SweepstakesPopupDialog.h"

#include "DownloadedImage.h"
#include "SweepstakesListDialogController.h"
#include "SweepstakesViewManager.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"

REGISTER_COMPONENT(SweepstakesPopupDialog)

void SweepstakesPopupDialog::Init(const std::string& sweepstakeId)
{
    _config = SweepstakesRegistrar::GetSweepstakesNode(sweepstakeId);
    // With an unknown ID _config stays empty, and OpenDialog then destroys the dialog instead of
    // opening it.
    if (!_config)
        return;
    SetPicture(_banner, _config->BannerImage());
    SetPicture(_preview, _config->PrizeImage());
    SetPicture(_icon, _config->IconImage());
    TintAll(_themeColorBackgrounds, _config->ThemeColor());
    if (_config->active)
    {
        ShowAll({_enteredView}, SweepstakesRegistrar::IsRegistered());
        ShowAll({_notEnteredView}, !SweepstakesRegistrar::IsRegistered());
    }
    SetText(_description, _config->description);
    // The configured end text goes first; the computed time only fills in when that is empty.
    SetText(_timer, _config->end_date_info.empty() ? TimeOf(*_config) : _config->end_date_info);
}

void SweepstakesPopupDialog::OpenDialog()
{
    if (_config)
        return SweepstakesDialog::OpenDialog();
    if (SweepstakesViewManager::Instance)
        SweepstakesViewManager::Instance->ResetPopupValues();
    DestroyDialog();
}

void SweepstakesPopupDialog::CloseDialog()
{
    if (SweepstakesViewManager::Instance)
        SweepstakesViewManager::Instance->ResetPopupValues();
    SweepstakesDialog::CloseDialog();
    GetObject().Destroy(); // the next one is made anew
}

void SweepstakesPopupDialog::OpenSweepstakesDialog()
{
    // CloseDialog destroys this object, so what follows uses only the static instances and none of
    // its members.
    CloseDialog();
    if (SweepstakesViewManager::Instance)
        SweepstakesViewManager::Instance->RegisterListAsShown();
    if (SweepstakesListDialogController::Instance)
        SweepstakesListDialogController::Instance->OpenDialog();
}
