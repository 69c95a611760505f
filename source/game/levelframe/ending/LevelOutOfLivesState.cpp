/*
 * Shows a dialog to a player without lives and moves on to LevelRetryState when there are some.
 * The dialog is kept while the shop is open, so if OnEnter finds one, it checks the lives first
 * and may skip the dialog.
 */
#include "LevelOutOfLivesState.h"

#include "LevelRetryState.h"
#include "LevelShopState.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/lives/InGameOutOfLivesDialogController.h"

namespace Common
{
void LevelOutOfLivesState::OnEnter()
{
    if (!_instantiatedOutOfLivesDialog)
    {
        _instantiatedOutOfLivesDialog =
            Object::Create(*_outOfLivesDialogPrefab).Get<InGameOutOfLivesDialogController>();
        // The listeners are added only on creation, so that reopening the dialog doesn't double
        // them.
        _instantiatedOutOfLivesDialog->OnOpenDialog.Add(this, &LevelOutOfLivesState::OpenTryAgainDialog);
        _instantiatedOutOfLivesDialog->OpenShopCallback.Add(this, &LevelOutOfLivesState::GoToShop);
    }
    else if (ProgressionHandler::Exists() && ProgressionHandler::Instance()->GetNumLives() > 0)
        return OpenTryAgainDialog(); // back from the shop with lives: it sells bundles
    _instantiatedOutOfLivesDialog->OpenDialog();
}

void LevelOutOfLivesState::OpenTryAgainDialog()
{
    _instantiatedOutOfLivesDialog->GetObject().Destroy();
    // Cleared so that the next time the lives run out, OnEnter builds a new dialog.
    _instantiatedOutOfLivesDialog = nullptr;
    _stateMachine->SetState<LevelRetryState>();
}

void LevelOutOfLivesState::GoToShop()
{
    // Passing this state makes the shop come back to OnEnter.
    LevelShopState::Enter(*_stateMachine, this);
}
}
