/*
 * Fills one row of the list from a sweepstake's data and passes a request for its details back to
 * the list. Init may run again on the same panel with other data, because the list reuses its
 * panels.
 */
#include "SweepstakesDisplayPanel.h"

#include "DownloadedImage.h"
#include "SweepstakesListDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"

REGISTER_COMPONENT(SweepstakesDisplayPanel)

void SweepstakesDisplayPanel::Init(SweepstakesListDialogController* parent, const SweepstakesData& config)
{
    _parent = parent;
    _config = config;
    SweepstakesRegistrar::ApplyImageToWidget(config.IconImage(), _icon);
    if (_background)
        _background->Tint = config.ThemeColor();
    if (_title)
        _title->SetContent(config.banner_title);
    if (_description)
        _description->SetContent(config.banner_subtitle);
    if (_endInfo)
        _endInfo->SetContent(config.TimeInfo());
    // Derived from the panel's own name, so that name has to be set before Init is called.
    if (_button)
        _button->GetObject().Name = GetObject().Name + "_Button";
}

void SweepstakesDisplayPanel::OpenDetails()
{
    if (_parent)
        _parent->OpenSweepstakeDetails(_config);
}
