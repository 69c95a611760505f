/*
 * The popup for a single sweepstake, holding its own copy of the data. It lasts for one showing:
 * closing it destroys the object, and a button can lead on from it to the list.
 */
#pragma once

#include "SweepstakesDialog.h"

// Tells once of a sweepstake that has begun.
class SweepstakesPopupDialog : public SweepstakesDialog
{
public:
    void Init(const std::string& sweepstakeId);
    void OpenSweepstakesDialog(); // the list

    void OpenDialog() override;
    void CloseDialog() override;

private:
    Ref<DownloadedImage> _banner;
    Ref<DownloadedImage> _preview;
    Ref<DownloadedImage> _icon;
    Ref<Text> _description;
    Ref<Text> _timer;
    std::vector<Ref<Graphic>> _themeColorBackgrounds;
    Ref<Object> _enteredView;
    Ref<Object> _notEnteredView;
    // Empty until Init finds the sweepstake; OpenDialog needs it filled.
    std::optional<SweepstakesData> _config;

    FIELDS_OF(BasePopupDialogController, _banner, _preview, _icon, _description, _timer, _themeColorBackgrounds,
              _enteredView, _notEnteredView)
    OPERATIONS_OF(BasePopupDialogController, OpenSweepstakesDialog)
};
