#include "ShowShopEndGameState.h"

#include "ShowContinueDialogEndGameState.h"

REGISTER_COMPONENT(Match3::ShowShopEndGameState)

namespace Match3
{
void ShowShopEndGameState::DoFreeContinue()
{
    auto* offer = _stateMachine->GetState<ShowContinueDialogEndGameState>();
    offer->RedeemFreeContinue = true;
    _stateMachine->SetState(offer);
}
}
