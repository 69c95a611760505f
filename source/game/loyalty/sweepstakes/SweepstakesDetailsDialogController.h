#pragma once

#include "SweepstakesDialog.h"

#include "engine/world/Template.h"

class LayoutGroup;
class ScrollView;
class SweepstakesEmailRegistrationDialogController;

// One sweepstake: what there is to win, how far the player is, and the way to take part.
class SweepstakesDetailsDialogController : public SweepstakesDialog
{
public:
    void Init(const SweepstakesData& config);
    void Refresh();
    void ShowSignInEmailDialog();
    void PlayButtonClicked();
    void BackToList();
    void OpenRulesLink();
    void ScrollToBottom(); // shows the last row in the middle, or as near to it as there is something below
    Routine SnapToPosition(float dest_x, float dest_y); // smoothly

    void OpenDialog() override;

private:
    Ref<ScrollView> _scrollRect;
    Ref<LayoutGroup> _layoutGroup;
    Ref<DownloadedImage> _banner;
    Ref<DownloadedImage> _banner2;
    Ref<DownloadedImage> _preview;
    Ref<DownloadedImage> _icon;
    Ref<Text> _description;
    Ref<Text> _entryInstructions;
    Ref<Text> _playInstructions;
    Ref<Text> _legalInfo;
    Ref<Text> _currentEntries;
    Ref<Text> _timeRemaining;
    Ref<Text> _timeRemaining2;
    std::vector<Ref<Graphic>> _themeColorBackgrounds;
    std::vector<Ref<Object>> _enteredView; // for players who take part
    std::vector<Ref<Object>> _notEnteredView;
    Ref<Text> _entryProgressLocalizer; // its Table and Entry: words with {current} and {required}
    Asset<Template> _emailRegistrationDialogPrefab;
    Ref<Object> _rulesButton;
    std::optional<SweepstakesData> _config;

    void ShowProgress();

    FIELDS_OF(BasePopupDialogController, _scrollRect, _layoutGroup, _banner, _banner2, _preview, _icon, _description,
              _entryInstructions, _playInstructions, _legalInfo, _currentEntries, _timeRemaining, _timeRemaining2,
              _themeColorBackgrounds, _enteredView, _notEnteredView, _entryProgressLocalizer,
              _emailRegistrationDialogPrefab, _rulesButton)
    OPERATIONS_OF(BasePopupDialogController, ShowSignInEmailDialog, PlayButtonClicked, BackToList, OpenRulesLink)
};
