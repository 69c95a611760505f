#include "ShowOutOfLivesDialogEndGameState.h"

#include "ShowShopEndGameState.h"
#include "ShowTryAgainDialogEndGameState.h"

#include "game/common/ui/lives/InGameOutOfLivesDialogController.h"

REGISTER_COMPONENT(Match3::ShowOutOfLivesDialogEndGameState)

namespace Match3
{
void ShowOutOfLivesDialogEndGameState::OnEnter()
{
    if (!_instantiatedOutOfLivesDialog)
    {
        _instantiatedOutOfLivesDialog =
            Object::Create(*_outOfLivesDialogPrefab).Get<Common::InGameOutOfLivesDialogController>();
        _instantiatedOutOfLivesDialog->OnOpenDialog.Add(this, &ShowOutOfLivesDialogEndGameState::OpenTryAgainDialog);
        _instantiatedOutOfLivesDialog->OpenShopCallback.Add(this, &ShowOutOfLivesDialogEndGameState::GoToShop);
    }
    _instantiatedOutOfLivesDialog->OpenDialog();
}

void ShowOutOfLivesDialogEndGameState::OpenTryAgainDialog()
{
    _stateMachine->SetState<ShowTryAgainDialogEndGameState>();
}

void ShowOutOfLivesDialogEndGameState::GoToShop()
{
    auto* shop = _stateMachine->GetState<ShowShopEndGameState>();
    shop->PreviousState = this;
    _stateMachine->SetState(shop);
}
}
