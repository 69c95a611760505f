#include "TestPaymentDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "game/common/ui/Parts.h"
#include "services/Store.h"

REGISTER_COMPONENT(Common::TestPaymentDialog)

namespace Common
{
void TestPaymentDialog::OnCreated()
{
    BasePopupDialogController::OnCreated();
    StoreController::Get().SetAsker([self = Ref<TestPaymentDialog>(this)](std::string question)
                                    { return self ? self->Ask(std::move(question)) : Task<bool>::Of(false); });
}

Task<bool> TestPaymentDialog::Ask(std::string question)
{
    _answer.Finish(false); // an earlier question that this one takes the place of
    _answer = {};
    Write(_question, std::move(question));
    OpenDialog();
    return _answer.GetTask();
}

void TestPaymentDialog::OnYes()
{
    Answer(true);
}

void TestPaymentDialog::CloseDialog()
{
    Answer(false);
}

// The purchase's own dialog is still open behind it, and so the menu stays without input.
void TestPaymentDialog::Answer(bool isAgreed)
{
    HideDialog();
    _answer.Finish(isAgreed);
}
}
