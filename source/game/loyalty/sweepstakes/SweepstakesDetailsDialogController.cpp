#include "SweepstakesDetailsDialogController.h"

#include "SweepstakesEmailRegistrationDialogController.h"
#include "SweepstakesListDialogController.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/loyalty/DownloadedImage.h"
#include "game/title/menu/StageSelectDialogController.h"
#include "services/Browser.h"

REGISTER_COMPONENT(SweepstakesDetailsDialogController)

void SweepstakesDetailsDialogController::Init(const SweepstakesData& config)
{
    _config = config;
    SetPicture(_banner, config.BannerImage());
    SetPicture(_banner2, config.Banner2Image());
    SetPicture(_preview, config.PrizeImage());
    SetPicture(_icon, config.IconImage());
    TintAll(_themeColorBackgrounds, config.ThemeColor());

    const bool isActive = config.GetStatus() == SweepstakesData::Status::Active;
    ShowAll(_enteredView, isActive && SweepstakesRegistrar::IsRegistered());
    ShowAll(_notEnteredView, isActive && !SweepstakesRegistrar::IsRegistered());
    ShowAll({_rulesButton}, !config.rules_link.empty());

    ShowProgress();
    SetText(_description, config.description);
    SetText(_entryInstructions, config.entry_instructions);
    SetText(_playInstructions, config.play_instructions);
    SetText(_legalInfo, config.legal_info);
    SetText(_timeRemaining, config.TimeInfo());
    SetText(_timeRemaining2, config.TimeInfo());
    if (_layoutGroup)
        _layoutGroup->Invalidate();
}

void SweepstakesDetailsDialogController::ShowProgress()
{
    const auto read = [&](const char* prefix) { return std::to_string(Preferences::GetInteger(prefix + _config->id)); };
    SetText(_currentEntries, read(SweepstakesRegistrar::ENTRIES_COUNTER_TOKEN_PREFIX));
    if (_entryProgressLocalizer)
        _entryProgressLocalizer->SetContent(
            Texts::Get(_entryProgressLocalizer->Table, _entryProgressLocalizer->Entry,
                       {{"current", read(SweepstakesRegistrar::TRY_COUNTER_TOKEN_PREFIX)},
                        {"required", std::to_string(_config->plays_per_submit)}}));
}

void SweepstakesDetailsDialogController::Refresh()
{
    if (_config)
        Init(SweepstakesData(*_config));
}

void SweepstakesDetailsDialogController::ShowSignInEmailDialog()
{
    HideDialog();
    auto* const dialog =
        Object::Create(*_emailRegistrationDialogPrefab).Get<SweepstakesEmailRegistrationDialogController>();
    dialog->Init(this);
    dialog->OpenDialog();
}

void SweepstakesDetailsDialogController::PlayButtonClicked()
{
    if (!StageSelectDialogController::Instance)
        return CloseDialog();
    HideDialog();
    StageSelectDialogController::Instance->OpenDialog();
}

void SweepstakesDetailsDialogController::BackToList()
{
    if (!SweepstakesListDialogController::Instance)
        return CloseDialog();
    HideDialog();
    SweepstakesListDialogController::Instance->OpenDialog();
}

void SweepstakesDetailsDialogController::OpenRulesLink()
{
    if (_config)
        Browser::Open(_config->rules_link);
}
