#include "ZQTAccountDeletionDialogController.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "game/backend/KeptCopy.h"
#include "game/events/manager/EventManager.h"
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
    ZQ_Lumiscape::LMX::Disconnect(); // its login stands elsewhere
    const std::string orders = Common::AwaitedOrders::LeaveToNobody();
    QuorvNakama::KeptCopy::DeletePresentPlayer();
    if (Preferences::Has(QuorvNakama::KeptCopy::AllKey)) // others play here as well
        Preferences::SetText(Common::AwaitedOrders::OF_NOBODY, orders);
    else
        Preferences::Delete(Common::AwaitedOrders::OF_NOBODY);
    Preferences::Save();
}
