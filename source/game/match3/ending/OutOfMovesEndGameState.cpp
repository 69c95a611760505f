#include "OutOfMovesEndGameState.h"

#include "ShowContinueDialogEndGameState.h"

#include "game/common/sound/SoundManager.h"
#include "game/common/ui/level/EndGameAnimation.h"

REGISTER_COMPONENT(Match3::OutOfMovesEndGameState)

namespace Match3
{
void OutOfMovesEndGameState::OnEnter()
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop(SoundManager::SoundType::Music);
    Action<> done;
    done.Add(this, &OutOfMovesEndGameState::OnMoMoreMovesDone);
    _banner = Object::Create(*_endGameAniamtions).Get<Common::EndGameAnimation>();
    _banner->ShowLoss(done);
}

void OutOfMovesEndGameState::OnMouseClick()
{
    if (_banner)
        _banner->ForceEnd();
    OnMoMoreMovesDone();
}

void OutOfMovesEndGameState::OnMoMoreMovesDone()
{
    _stateMachine->SetState<ShowContinueDialogEndGameState>();
}
}
