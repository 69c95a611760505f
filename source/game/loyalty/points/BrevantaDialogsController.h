#pragma once

#include "engine/world/Component.h"
#include "game/common/progression/KnowsPlayer.h"
#include "game/common/scenes/SceneName.h"
#include "game/loyalty/client/LmxRecords.h"

class YVBadConnectionDialog;
class YVBannedDialog;
class YVOTPDialog;
class YVPointsSuccessDialog;
class YVSpinnerDialog;

enum class YVDialogType
{
    PointsSuccess = 0,
    Spinner = 1,
    BadConnection = 2,
    Banned = 3,
    OTP = 4,
    OTPFailed = 5
};
NAMES(YVDialogType, PointsSuccess, Spinner, BadConnection, Banned, OTP, OTPFailed)

// Tells the player what became of loyalty points. The dialogs wait until the player is on the menu and the store has
// nothing to say; each one that opens ends the spinner.
class BrevantaDialogsController : public Component, public Common::KnowsPlayer
{
public:
    using Results = std::vector<ZQ_Lumiscape::PointsChangeResult>;
    static inline Ref<BrevantaDialogsController> Instance;

    Routine ShowDialog(YVDialogType type, Results results);
    void ShowSuccessDialog(Results results);
    void ShowSpinnerDialog();
    void ShowBadConnectionDialog();
    void ShowBannedDialog();
    void ShowOTPDialog();
    void ShowOTPFailedDialog();
    void CloseSpinner(); // or forget the one that waits to open

    bool IsOnValidDialogTargetScene() const;

    void OnPlayerChanged() override;
    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::vector<SceneName> _validDialogTargetScenes;
    Ref<YVPointsSuccessDialog> _pointsSuccessDialog;
    Ref<YVSpinnerDialog> _spinnerDialog;
    Ref<YVBadConnectionDialog> _badConnectionDialog;
    Ref<YVBannedDialog> _bannedDialog;
    Ref<YVOTPDialog> _otpDialog;
    RoutineHandle _waitingSpinner;

    bool MayShowDialog() const;
    void Open(YVDialogType type, const Results& results);

    FIELDS(_validDialogTargetScenes, _pointsSuccessDialog, _spinnerDialog, _badConnectionDialog, _bannedDialog,
           _otpDialog)
};
