/*
 * Gives the states at the end of a level what they share: the state machine among their parents,
 * the running mode, and the change between level music and banner.
 */
#include "LevelEndState.h"

#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelframe/EndGameAnimation.h"

namespace Common
{
void LevelEndState::OnCreated()
{
    _stateMachine = GetInParents<StateMachine>();
}

CoreKit::GameModeInterface& LevelEndState::GetMode()
{
    // The result isn't checked for null, so a mode must be running.
    return *CoreKit::GameModeRuntimeManager::PeekMode();
}

void LevelEndState::PlayLevelMusic()
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->SwapMusicTracks(GetMode().GetGameName());
}

EndGameAnimation* LevelEndState::CreateBanner(const Asset<Template>& prefab)
{
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop(SoundManager::SoundType::Music);
    return Object::Create(*prefab).Get<EndGameAnimation>();
}
}
