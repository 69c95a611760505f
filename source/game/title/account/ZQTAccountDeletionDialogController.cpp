/*
 * Wipes the stored preferences once an account is deleted and carries over what belongs to the
 * device. KeepDeviceOnly does the work: it reads the values to keep, deletes everything, writes
 * them back and saves. Its callers differ in what follows: quitting or finishing an interrupted
 * deletion needs the wipe alone, while a running game also restarts its events and calls
 * KnowsPlayer.
 */
#include "ZQTAccountDeletionDialogController.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "game/backend/CopyMark.h"
#include "game/backend/KeptCopy.h"
#include "game/startup/ApplicationRuntime.h"
#include "game/events/manager/EventManager.h"
#include "game/loyalty/client/KeptPoints.h"
#include "game/loyalty/client/LMX.h"
#include "game/common/progression/KnowsPlayer.h"
#include "game/shop/purchases/AwaitedOrders.h"

REGISTER_COMPONENT(ZQTAccountDeletionDialogController)

void ZQTAccountDeletionDialogController::FinishDeletion()
{
    if (GetStatus() == DeletionStatus::SUCCESS)
        KeepDeviceOnly();
}

void ZQTAccountDeletionDialogController::ResetPlayerPrefs(bool isQuittingApp)
{
    if (isQuittingApp)
        KeepDeviceOnly();
    else
        StartAfresh();
}

void ZQTAccountDeletionDialogController::StartAfresh()
{
    KeepDeviceOnly();
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->Restart();
    Common::KnowsPlayer::TellAll();
}

void ZQTAccountDeletionDialogController::KeepDeviceOnly()
{
    const std::string playerId = ApplicationRuntime::GetPlayerID();
    const int isInstalled = Preferences::GetInteger(ApplicationRuntime::ALREADY_INSTALLED_KEY);
    const bool wantsNotifications = ApplicationRuntime::NotificationsEnabled();
    // The count goes on across the wipe; a device that never stored one begins at 1.
    const int nextTransaction = Preferences::GetInteger(ZQ_Lumiscape::KeptPoints::NextTransactionKey, 1);
    ZQ_Lumiscape::LMX::Disconnect(); // its login stands elsewhere
    // Has to come before AllKey is read, since the text read there outlives the wipe.
    QuorvNakama::KeptCopy::Forget(Common::CopyMark::GetOwner());
    const std::string ofOthers = Preferences::GetText(QuorvNakama::KeptCopy::AllKey); // who play here as well
    const std::string orders = Common::AwaitedOrders::LeaveToNobody();
    // Whatever is to be kept must have been read by now; a key not written back below is gone.
    Preferences::DeleteAll();
    Preferences::SetText(ApplicationRuntime::PLAYER_UDID_KEY, playerId);
    Preferences::SetInteger(ApplicationRuntime::ALREADY_INSTALLED_KEY, isInstalled);
    Preferences::SetInteger(ApplicationRuntime::NOTIFICATIONS_ENABLED_KEY, wantsNotifications);
    Preferences::SetInteger(ZQ_Lumiscape::KeptPoints::NextTransactionKey, nextTransaction);
    if (!ofOthers.empty())
    {
        Preferences::SetText(QuorvNakama::KeptCopy::AllKey, ofOthers);
        Preferences::SetText(Common::AwaitedOrders::OF_NOBODY, orders);
    }
    Preferences::Save();
}
