/*
 * Shows one prize draw in full, with its pictures, texts and the player's progress towards
 * entries. Init takes a copy of the configuration, which Refresh, ShowProgress and the rules link
 * use later, so it has to come before the others have anything to show. While the sweepstakes
 * tutorial runs, opening the dialog also moves the tutorial on, and the scroll to the lower rows
 * is tied to the end of one of its stages. Buttons that lead to another dialog hide this one, or
 * close it when the dialog they lead to is a single instance that is absent.
 */
#include "SweepstakesDetailsDialogController.h"

#include "DownloadedImage.h"
#include "SweepstakesEmailRegistrationDialogController.h"
#include "SweepstakesListDialogController.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "game/title/menu/StageSelectDialogController.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/tutorial/TutorialManager.h"
#include "services/Browser.h"

REGISTER_COMPONENT(SweepstakesDetailsDialogController)

void SweepstakesDetailsDialogController::Init(const SweepstakesData& config)
{
    // Has to be compared before _config is overwritten. The same draw shown again, as by Refresh,
    // keeps the place the player had scrolled to.
    if (_scrollRect && _config && _config->id != config.id) // each is read from its beginning
    {
        _scrollRect->StopMoving();
        _scrollRect->Content->SetAnchoredPosition({});
    }
    _config = config;
    SetPicture(_banner, config.BannerImage());
    SetPicture(_banner2, config.Banner2Image());
    SetPicture(_preview, config.PrizeImage());
    SetPicture(_icon, config.IconImage());
    TintAll(_themeColorBackgrounds, config.ThemeColor());

    const bool isActive = config.GetStatus() == SweepstakesData::Status::Active;
    // A draw that is upcoming or ended shows neither of the two views.
    ShowAll(_enteredView, isActive && SweepstakesRegistrar::IsRegistered());
    ShowAll(_notEnteredView, isActive && !SweepstakesRegistrar::IsRegistered());
    ShowAll({_rulesButton}, !config.rules_link.empty());

    ShowProgress();
    SetText(_description, config.description);
    SetText(_entryInstructions, config.entry_instructions);
    SetText(_playInstructions, config.play_instructions);
    SetText(_legalInfo, config.legal_info);
    SetText(_timeRemaining, TimeOf(config));
    SetText(_timeRemaining2, config.TimeInfo());
    // The new texts may need more or fewer lines, so the rows have to be placed again.
    if (_layoutGroup)
        _layoutGroup->Invalidate();
}

void SweepstakesDetailsDialogController::ShowProgress()
{
    // Counters are kept for each draw, under the prefix followed by its id, so progress in one
    // does not count in another.
    const auto read = [&](const char* prefix) { return Texts::Number(Preferences::GetInteger(prefix + _config->id)); };
    SetText(_currentEntries, read(SweepstakesRegistrar::ENTRIES_COUNTER_TOKEN_PREFIX));
    // The wording comes from the entry that the layout has chosen, with two values put in: 3
    // levels won of 10 give "current" 3 and "required" 10.
    if (_entryProgressLocalizer)
        _entryProgressLocalizer->SetContent(
            Texts::Get(_entryProgressLocalizer->Table, _entryProgressLocalizer->Entry,
                       {{"current", read(SweepstakesRegistrar::TRY_COUNTER_TOKEN_PREFIX)},
                        {"required", Texts::Number(_config->plays_per_submit)}}));
}

void SweepstakesDetailsDialogController::Refresh()
{
    // Init overwrites _config while it still reads its argument, so it gets a copy and not the
    // field itself.
    if (_config)
        Init(SweepstakesData(*_config));
}

void SweepstakesDetailsDialogController::OpenDialog()
{
    constexpr int LastStageAbove = 5; // the ones after it speak of the rows below
    if (TutorialManager::IsTutorialWithNameRunning(StatDescriptions::SWEEPSTAKES_TUTORIAL_NAME))
    {
        // The listener is added before the tutorial advances, so that it is in place for any stage
        // end that follows.
        Action<> scroll;
        scroll.Add(this, &SweepstakesDetailsDialogController::ScrollToBottom);
        TutorialManager::Instance->TutorialStageEndAddListener(LastStageAbove, scroll);
        TutorialManager::Instance->DoManualAdvance();
    }
    SweepstakesDialog::OpenDialog();
}

void SweepstakesDetailsDialogController::ScrollToBottom()
{
    const Rectangle* const rows = _scrollRect ? _scrollRect->Content : nullptr;
    const Rectangle* last = nullptr;
    // Hidden rows are passed over, so this ends with the last one the player can see.
    for (const Object* row : rows ? rows->GetObject().GetChildren() : std::vector<Object*>())
        if (row->IsActiveSelf())
            last = row->GetRectangle();
    if (!last)
        return;
    const Box all = rows->GetLocalBox();
    const float view = rows->GetObject().GetParent()->GetRectangle()->GetSize().Y;
    // The row's position plus the middle of its box gives its middle in the coordinates of the
    // content.
    const float middle = last->GetObject().GetLocalPosition().Y + last->GetLocalBox().Center().Y;
    // Puts the row in the middle of the view. With the content's top at 0, the row's middle at
    // -900 and a view of 400, this is 0 + 900 - 200 = 700.
    const float offset = all.Max().Y - middle - view / 2;
    // Content 1000 high in a view of 400 can scroll by 600 at most, so 700 becomes 600. The inner
    // max keeps the upper limit from falling below 0 when the content is shorter than the view.
    StartRoutine(SnapToPosition(0, std::clamp(offset, 0.0f, std::max(0.0f, all.Size.Y - view))));
}

Routine SweepstakesDetailsDialogController::SnapToPosition(float dest_x, float dest_y)
{
    constexpr float Duration = 0.4f;
    const Vector2 destination{dest_x, dest_y};
    const Vector2 start = _scrollRect->Content->GetAnchoredPosition();
    // Movement left from the player's own scrolling would otherwise pull against this one.
    _scrollRect->StopMoving();
    for (float elapsed = 0; elapsed < Duration; elapsed += Clock::GetFrameTime())
    {
        // An even movement: on the way from 0 to 600, it stands at 150 after 0.1 of the 0.4
        // seconds.
        _scrollRect->Content->SetAnchoredPosition(start + (destination - start) * (elapsed / Duration));
        co_await NextFrame{};
    }
    // The loop ends without reaching the whole fraction, so the exact place is set here.
    _scrollRect->Content->SetAnchoredPosition(destination);
    if (!TutorialManager::IsTutorialWithNameRunning(StatDescriptions::SWEEPSTAKES_TUTORIAL_NAME))
        co_return;
    co_await Seconds{0.5};
    // The tutorial may have gone during the half second, so its instance is tested again.
    if (TutorialManager::Instance)
        TutorialManager::Instance->DoManualAdvance();
}

void SweepstakesDetailsDialogController::ShowSignInEmailDialog()
{
    // Hidden and not closed, as the new dialog is handed this one in Init. That comes before it
    // opens, so it knows where it came from.
    HideDialog();
    auto* const dialog =
        Object::Create(*_emailRegistrationDialogPrefab).Get<SweepstakesEmailRegistrationDialogController>();
    dialog->Init(this);
    dialog->OpenDialog();
}

void SweepstakesDetailsDialogController::PlayButtonClicked()
{
    // Without a stage selection to go to, the dialog closes and leaves the player where it was
    // opened.
    if (!StageSelectDialogController::Instance)
        return CloseDialog();
    HideDialog();
    StageSelectDialogController::Instance->OpenDialog();
}

void SweepstakesDetailsDialogController::BackToList()
{
    // The list may be absent too, and then going back means closing.
    if (!SweepstakesListDialogController::Instance)
        return CloseDialog();
    HideDialog();
    SweepstakesListDialogController::Instance->OpenDialog();
}

void SweepstakesDetailsDialogController::OpenRulesLink()
{
    // Before the first Init there is no draw and so no link to open.
    if (_config)
        Browser::Open(_config->rules_link);
}
