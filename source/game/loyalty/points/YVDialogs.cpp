/*
 * Fills the dialogs about loyalty points and carries out their buttons. Retrying and checking a
 * code both go through ZQTIAPManager, which may be absent; the answer to a code returns to it and
 * not to the dialog, which has closed by then.
 */
#include "YVDialogs.h"

#include "BrevantaDialogsController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/loyalty/LoyaltyWebsite.h"
#include "game/loyalty/client/LMX.h"
#include "game/title/purchases/ZQTIAPManager.h"

REGISTER_COMPONENT(YVPointsSuccessDialog)
REGISTER_COMPONENT(YVSpinnerDialog)
REGISTER_COMPONENT(YVBadConnectionDialog)
REGISTER_COMPONENT(YVBannedDialog)
REGISTER_COMPONENT(YVOTPDialog)

using ZQ_Lumiscape::ePointsType;

void YVPointsSuccessDialog::SetPoints(const std::vector<ZQ_Lumiscape::PointsChangeResult>& results)
{
    int points = 0;
    int credits = 0;
    // Whatever is not PRAVIX adds to the credits. Two PRAVIX changes of 100 and 50 and one of
    // another type of 150 give 150 points and 150 credits.
    for (const ZQ_Lumiscape::PointsChangeResult& result : results)
        (result.Type == ePointsType::PRAVIX ? points : credits) += result.ChangeAmout;
    // A sum of zero or less hides its picture, though the number is still written.
    Common::Show(_pravixPointsImage, points > 0);
    Common::Show(_tierCreditsImage, credits > 0);
    Common::Write(_pravixPointsAmount, points);
    Common::Write(_tierCreditsAmount, credits);
}

void YVBadConnectionDialog::OnPress_Retry()
{
    if (ZQTIAPManager* purchases = ZQTIAPManager::Find())
        purchases->ResendPointRewards();
    CloseDialog();
}

void YVBannedDialog::OnPress_GetSupport()
{
    LoyaltyWebsite::Open("help");
}

void YVOTPDialog::SetState(OTPState state)
{
    Common::Write(_otpInstructions,
                  Texts::Get("loyalty", state == OTPState::Retry ? _retryOTPString : _otpInstructionsString));
    // Emptied for both states, so a refused code is not sent again by mistake; the first field
    // then has the focus.
    InputParts::ClearCode(_currentOtpInput);
}

void YVOTPDialog::OnEntry_VerifyOTP()
{
    const std::string code = InputParts::ReadCode(_currentOtpInput);
    ZQTIAPManager* const purchases = ZQTIAPManager::Find();
    // An unfinished code reads as "", and the dialog stays open for the rest of it.
    if (code.empty() || !purchases)
        return;
    CloseDialog();
    // Asked for before the code goes out, so that a dialog brought by a quick answer comes after
    // the spinner and ends it.
    BrevantaDialogsController::Instance->ShowSpinnerDialog();
    // The answer may come when the manager is gone, so it is held by a Ref and tested again before
    // the call.
    ZQ_Lumiscape::LMX::SubmitOtpSecret(code,
                                       [purchases = Ref<ZQTIAPManager>(purchases)](ZQ_Lumiscape::eLmxError error)
                                       {
                                           if (purchases)
                                               purchases->LMXOTPCallback(error);
                                       });
}

void YVOTPDialog::OnEntry_ProgressFocus(int index)
{
    InputParts::MoveOn(_currentOtpInput, index);
}

void YVOTPDialog::OnPress_GetSupport()
{
    LoyaltyWebsite::Open("help");
}
