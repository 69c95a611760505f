/*
 * Declares the popups about loyalty points, which share BasePopupDialogController for opening and
 * closing and add only their own content and buttons. Those with changing content must be given it
 * before they open: sums through SetPoints, or a state through SetState.
 */
#pragma once

#include "engine/interface/TextName.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/loyalty/LmxRecords.h"
#include "game/loyalty/page/InputParts.h"

class Text;

// What the player hears of points that were credited, or were not. BrevantaDialogsController opens them.

class YVPointsSuccessDialog : public Common::BasePopupDialogController
{
public:
    // Replaces the sums of the call before and does not add to them, so it has to wait until those
    // have been read.
    void SetPoints(const std::vector<ZQ_Lumiscape::PointsChangeResult>& results);

private:
    Ref<Object> _pravixPointsImage;
    Ref<Object> _tierCreditsImage;
    Ref<Text> _pravixPointsAmount;
    Ref<Text> _tierCreditsAmount;

    FIELDS_OF(BasePopupDialogController, _pravixPointsImage, _tierCreditsImage, _pravixPointsAmount, _tierCreditsAmount)
};

// The next dialog closes it.
class YVSpinnerDialog : public Common::BasePopupDialogController
{
};

class YVBadConnectionDialog : public Common::BasePopupDialogController
{
public:
    // Closes in either case, even when there is no purchase manager to send the rewards again.
    void OnPress_Retry();

private:
    FIELDS_OF(BasePopupDialogController)
    OPERATIONS_OF(BasePopupDialogController, OnPress_Retry)
};

class YVBannedDialog : public Common::BasePopupDialogController
{
public:
    void OnPress_GetSupport();

private:
    FIELDS_OF(BasePopupDialogController)
    OPERATIONS_OF(BasePopupDialogController, OnPress_GetSupport)
};

// Takes the code that the programme has mailed.
class YVOTPDialog : public Common::BasePopupDialogController
{
public:
    // The states differ in the instructions shown; both begin with empty fields.
    enum class OTPState
    {
        Initial = 0,
        Retry = 1
    };
    void SetState(OTPState state);

    void OnEntry_VerifyOTP(); // once the code is complete
    // The index is that of the field just written in, from 0; an empty field or the last one
    // leaves the focus where it is.
    void OnEntry_ProgressFocus(int index);
    void OnPress_GetSupport();

private:
    InputParts::Code _currentOtpInput;
    Ref<Text> _otpInstructions;
    // Both are written into the same text, so only one of them can be read at a time.
    TextName<"loyalty"> _otpInstructionsString;
    TextName<"loyalty"> _retryOTPString;

    FIELDS_OF(BasePopupDialogController, _currentOtpInput, _otpInstructions, _otpInstructionsString, _retryOTPString)
    OPERATIONS_OF(BasePopupDialogController, OnEntry_VerifyOTP, OnEntry_ProgressFocus, OnPress_GetSupport)
};
