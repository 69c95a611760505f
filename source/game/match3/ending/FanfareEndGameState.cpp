#include "FanfareEndGameState.h"

#include "EndGameManager.h"
#include "ShowRewardEndGameState.h"

#include "game/common/sound/SoundManager.h"
#include "game/common/ui/level/EndGameAnimation.h"

REGISTER_COMPONENT(Match3::FanfareEndGameState)

namespace Match3
{
void FanfareEndGameState::OnEnter()
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop(SoundManager::SoundType::Music);
    _endGameAnimations = Object::Create(*_endGameAnimationsPrefab).Get<Common::EndGameAnimation>();
    Action<> done;
    done.Add(this, &FanfareEndGameState::OnFanfareDone);
    _endGameAnimations->ShowWin(done);
}

void FanfareEndGameState::OnStateUpdate()
{
    if (!_endGameManager->DoSkip)
        EndGameState::OnStateUpdate();
}

void FanfareEndGameState::OnMouseClick()
{
    if (_endGameAnimations)
        _endGameAnimations->ForceEnd();
    _endGameManager->SkipFanfare();
}

void FanfareEndGameState::OnFanfareDone()
{
    _stateMachine->SetState<ShowRewardEndGameState>();
}
}
