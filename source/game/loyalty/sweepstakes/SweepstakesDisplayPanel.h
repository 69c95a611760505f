/*
 * Holds the widgets of one row, the list dialog it reports to and the sweepstake it shows.
 */
#pragma once

#include "SweepstakesDialog.h"

class Button;
class SweepstakesListDialogController;

// One sweepstake in the list.
class SweepstakesDisplayPanel : public Component
{
public:
    void Init(SweepstakesListDialogController* parent, const SweepstakesData& config);
    void OpenDetails();

private:
    Ref<DownloadedImage> _icon;
    Ref<Graphic> _background;
    Ref<Text> _title;
    Ref<Text> _description;
    Ref<Text> _endInfo;
    Ref<Button> _button;
    Ref<SweepstakesListDialogController> _parent;
    // A copy, so it stays usable when the registrar replaces its configuration.
    SweepstakesData _config;

    FIELDS(_icon, _background, _title, _description, _endInfo, _button)
    OPERATIONS(OpenDetails)
};
