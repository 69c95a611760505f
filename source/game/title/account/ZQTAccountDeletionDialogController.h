#pragma once

#include "game/account/dialogs/AccountDeletionDialogController.h"

// Only what belongs to the device is kept, and whoever else plays there.
class ZQTAccountDeletionDialogController : public Common::AccountDeletionDialogController
{
public:
    // For a game that was killed between the deletion and its own fresh start. Nothing may have asked for the account yet.
    static void FinishDeletion();
    static void StartAfresh();

protected:
    void ResetPlayerPrefs(bool isQuittingApp) override;

private:
    static void KeepDeviceOnly();
};
