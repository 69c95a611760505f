#pragma once

#include "engine/world/Task.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Text;

namespace Common
{
// Stands in for the window in which a real store takes the money: it asks whether to pay, and nothing is paid.
class TestPaymentDialog : public BasePopupDialogController
{
public:
    Task<bool> Ask(std::string question);
    void OnYes();
    void CloseDialog() override; // a no

    void OnCreated() override;

private:
    Ref<Text> _question;
    TaskSource<bool> _answer;

    void Answer(bool isAgreed);

    FIELDS_OF(BasePopupDialogController, _question)
    OPERATIONS_OF(BasePopupDialogController, OnYes)
};
}
