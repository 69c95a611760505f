/*
 * Brings up the dialogs about loyalty points when the moment allows. Each of the Show methods for
 * one kind of dialog starts ShowDialog as a routine, which waits frame by frame for MayShowDialog,
 * clears away what is open and lets Open pick the dialog. Requests that wait are separate routines
 * and not a list, so stopping the routines forgets them all. The spinner alone has its handle
 * kept, so that it can be called off before it opens.
 */
#include "BrevantaDialogsController.h"

#include "YVDialogs.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "game/backend/CopyMark.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/shop/purchases/IAPDialogsController.h"

REGISTER_COMPONENT(BrevantaDialogsController)

void BrevantaDialogsController::OnCreated()
{
    Common::BecomeInstance(Instance, *this);
}

void BrevantaDialogsController::OnDestroyed()
{
    // A second controller that goes away must not take the reference to the first one with it.
    if (Instance == this)
        Instance = nullptr;
}

void BrevantaDialogsController::OnPlayerChanged()
{
    if (Common::CopyMark::IsOfAnotherPlayer())
        StopRoutines(); // what waits was the former one's to read
}

bool BrevantaDialogsController::IsOnValidDialogTargetScene() const
{
    const Common::LoadingManager* const scenes = Common::LoadingManager::Instance;
    return scenes &&
           std::ranges::find(_validDialogTargetScenes, scenes->CurrentActiveScene()) != _validDialogTargetScenes.end();
}

bool BrevantaDialogsController::MayShowDialog() const
{
    const Common::IAPDialogsController* const store = Common::IAPDialogsController::Instance;
    // The scene is asked first because that is false without a LoadingManager, so the Instance
    // after it is not touched when null. A missing store is no obstacle.
    return IsOnValidDialogTargetScene() && !Common::LoadingManager::Instance->IsLoading() &&
           !(store && store->AttemptingToShowDialog());
}

// The results are taken by value: the routine may wait long after its caller has returned, and a
// reference could then point to nothing.
Routine BrevantaDialogsController::ShowDialog(YVDialogType type, Results results)
{
    // Each sum is read before the next one takes its place.
    while (!MayShowDialog() || (type == YVDialogType::PointsSuccess && _pointsSuccessDialog->IsDialogShowing()))
        co_await NextFrame{};
    if (Common::IAPDialogsController::Instance)
        Common::IAPDialogsController::Instance->CloseAllDialogs();
    // For a spinner, _waitingSpinner may be this very routine, and CloseSpinner would stop it
    // before it opens anything.
    if (type != YVDialogType::Spinner)
        CloseSpinner();
    Open(type, results);
}

void BrevantaDialogsController::Open(YVDialogType type, const Results& results)
{
    switch (type)
    {
    case YVDialogType::PointsSuccess:
        _pointsSuccessDialog->SetPoints(results);
        return _pointsSuccessDialog->OpenDialog();
    case YVDialogType::Spinner: return _spinnerDialog->OpenDialog();
    case YVDialogType::BadConnection: return _badConnectionDialog->OpenDialog();
    case YVDialogType::Banned: return _bannedDialog->OpenDialog();
    case YVDialogType::OTP:
    case YVDialogType::OTPFailed:
        // One dialog serves both types. Its state is set before it opens, since that writes the
        // instructions and empties the code.
        _otpDialog->SetState(type == YVDialogType::OTP ? YVOTPDialog::OTPState::Initial : YVOTPDialog::OTPState::Retry);
        return _otpDialog->OpenDialog();
    }
}

void BrevantaDialogsController::CloseSpinner()
{
    // Closing alone would not reach a spinner that is still waiting, and it would open after the
    // matter was settled.
    StopRoutine(_waitingSpinner);
    _spinnerDialog->CloseDialog();
}

void BrevantaDialogsController::ShowSuccessDialog(Results results)
{
    StartRoutine(ShowDialog(YVDialogType::PointsSuccess, std::move(results)));
}

void BrevantaDialogsController::ShowSpinnerDialog()
{
    // The former one goes first, because the next line overwrites its handle and it could no
    // longer be stopped.
    CloseSpinner();
    _waitingSpinner = StartRoutine(ShowDialog(YVDialogType::Spinner, {}));
}

void BrevantaDialogsController::ShowBadConnectionDialog()
{
    StartRoutine(ShowDialog(YVDialogType::BadConnection, {}));
}

void BrevantaDialogsController::ShowBannedDialog()
{
    StartRoutine(ShowDialog(YVDialogType::Banned, {}));
}

void BrevantaDialogsController::ShowOTPDialog()
{
    StartRoutine(ShowDialog(YVDialogType::OTP, {}));
}

void BrevantaDialogsController::ShowOTPFailedDialog()
{
    StartRoutine(ShowDialog(YVDialogType::OTPFailed, {}));
}
