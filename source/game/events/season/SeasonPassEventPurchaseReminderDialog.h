#pragma once

#include "game/events/dialogs/NestedEventDialog.h"

class Text;

namespace Common
{
// Tells a player without the pass, screen by screen, what he could have. The last screen leads to the offer.
class SeasonPassEventPurchaseReminderDialog : public NestedEventDialog
{
public:
    Action<> OnFinishReminder;

    void SetReminderIndex(int index); // 1 to 3: each time has its own words
    void ProgressDialog();
    void CloseDialog() override;
    void Refuse(); // closes without the offer

    void OnCreated() override;

private:
    std::vector<Ref<Object>> _stepParents; // one for each screen, with its button
    std::string _stringTableName;
    Ref<Text> _screen1Text;
    Ref<Text> _screen2Text;

    int _dialogStepIndex = -1;

    FIELDS_OF(NestedEventDialog, _stepParents, _stringTableName, _screen1Text, _screen2Text)
    WATCH(_dialogStepIndex)
    OPERATIONS_OF(NestedEventDialog, ProgressDialog, Refuse)
};
}
