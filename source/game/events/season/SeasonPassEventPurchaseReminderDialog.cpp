/*
 * Shows a row of screens one at a time; going past the last one closes the dialog and runs
 * OnFinishReminder, while a refusal clears that action first.
 */
#include "SeasonPassEventPurchaseReminderDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"

#include <fmt/format.h>

REGISTER_COMPONENT(Common::SeasonPassEventPurchaseReminderDialog)

namespace Common
{
void SeasonPassEventPurchaseReminderDialog::OnCreated()
{
    NestedEventDialog::OnCreated();
    // The index starts at -1, so this shows screen 0. With two screens, the second press after it
    // closes.
    ProgressDialog();
}

void SeasonPassEventPurchaseReminderDialog::SetReminderIndex(int index)
{
    // Index 2 and screen 1 give "UI_PP_PurchaseReminder_2_1".
    const auto words = [&](int screen)
    { return Texts::Get(_stringTableName, fmt::format("UI_PP_PurchaseReminder_{}_{}", index, screen)); };
    Write(_screen1Text, words(1));
    Write(_screen2Text, words(2));
}

void SeasonPassEventPurchaseReminderDialog::ProgressDialog()
{
    if (++_dialogStepIndex == static_cast<int>(_stepParents.size()))
        return CloseDialog();
    for (int index = 0; Object * screen : _stepParents)
        Show(screen, index++ == _dialogStepIndex);
}

void SeasonPassEventPurchaseReminderDialog::CloseDialog()
{
    // A copy, so the action can still run if closing destroys the dialog.
    const Action<> onFinish = OnFinishReminder;
    NestedEventDialog::CloseDialog();
    onFinish();
}

void SeasonPassEventPurchaseReminderDialog::Refuse()
{
    OnFinishReminder.Clear();
    CloseDialog();
}
}
