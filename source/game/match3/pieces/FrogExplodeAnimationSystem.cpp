/*
 * Plays the frog's match sound, waits for the animator's explode state and then creates the flying
 * frog where the piece was. SetUp stores that position and registers the listener, so it has to be
 * called before the state is reached.
 */
#include "FrogExplodeAnimationSystem.h"

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/FlyingItems.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::FrogExplodeAnimationSystem)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<FrogExplodeAnimationSystem>(0));

void FrogExplodeAnimationSystem::SetUp(Vector2 piecePos)
{
    _piecePosition = piecePos;
    // Set before AddListener, which registers under this value.
    EXPLODE_STATE = 0;
    PlaySound();
    _animatorStateHandler->AddListener(EXPLODE_STATE, this, &FrogExplodeAnimationSystem::OnExplode);
}

void FrogExplodeAnimationSystem::PlaySound()
{
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::FROG_MATCH);
}

void FrogExplodeAnimationSystem::OnExplode()
{
    CreateFlyingItem(GameModeBase::Instance->GameSettings->FlyingFrogPrefab, _piecePosition);
}
}
