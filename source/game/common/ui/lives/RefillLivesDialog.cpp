/*
 * Holds what dialogs selling lives have in common: the cost label, the closing when a life comes
 * back, and the payment. The cost is read once, at creation.
 */
#include "RefillLivesDialog.h"

#include "engine/interface/Text.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"

namespace Common
{
void RefillLivesDialog::OnCreated()
{
    BasePopupDialogController::OnCreated();
    if (ProgressionHandler::Exists())
        Write(_refillCostText, ProgressionHandler::Instance()->RefillLivesCost());
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->RegisterOnLivesRegen<BasePopupDialogController>(
            this, &BasePopupDialogController::CloseDialog);
}

// Takes back the registration of OnCreated(), with the same object and method, before the base
// class cleans up.
void RefillLivesDialog::OnDestroyed()
{
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->DeregisterOnLivesRegen<BasePopupDialogController>(
            this, &BasePopupDialogController::CloseDialog);
    BasePopupDialogController::OnDestroyed();
}

// Also false without a handler. What follows either result is left to the caller.
bool RefillLivesDialog::BuyLives()
{
    if (!ProgressionHandler::Exists() || !ProgressionHandler::Instance()->CanAffordLivesRegen())
        return false;
    ProgressionHandler::Instance()->RefillLives();
    return true;
}
}
