#include "EndGameState.h"

#include "EndGameManager.h"

#include "engine/interface/Input.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/session/GameModeBase.h"

#include <algorithm>

namespace Match3
{
void EndGameState::OnCreated()
{
    _endGameManager = GetInParents<EndGameManager>();
    _stateMachine = GetInParents<Common::StateMachine>();
}

void EndGameState::OnStateUpdate()
{
    if (WasTapped())
        OnMouseClick();
}

bool EndGameState::WasTapped()
{
    return Input::WentDown();
}

float EndGameState::GetPace(float usual, float whole, int count)
{
    return std::min(usual, whole / static_cast<float>(std::max(count, 1)));
}

void EndGameState::PlayLevelMusic()
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->SwapMusicTracks(GameModeBase::Instance->GetGameName());
}
}
