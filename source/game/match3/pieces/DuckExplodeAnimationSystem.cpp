/*
 * Plays the end of a collected duck. SetUp picks the big or the little look, colours it, creates
 * the optional match effect, plays the sound and then listens for the animator's explode state.
 * OnExplode launches the flying duck from the position, type and sprite that SetUp stored, so
 * SetUp has to come first.
 */
#include "DuckExplodeAnimationSystem.h"

#include "PieceTypeSpriteLibrarySwapper.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Template.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/FlyingItems.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::DuckExplodeAnimationSystem)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<DuckExplodeAnimationSystem>(0));

void DuckExplodeAnimationSystem::SetUp(Vector2 piecePos, PieceType pieceType, PieceType color)
{
    _piecePosition = piecePos;
    _pieceType = pieceType;
    const Look& look = pieceType == PieceType::BIGDUCK ? _bigDuck : _duck;
    // Compares the objects and not the types, so a Visual that both looks share stays on.
    _duck.Visual->SetActive(look.Visual == _duck.Visual);
    _bigDuck.Visual->SetActive(look.Visual == _bigDuck.Visual);
    if (auto* swapper = look.Visual->Get<PieceTypeSpriteLibrarySwapper>())
        swapper->SetLibrary(color);
    // Read after the colour is set. Without a FlyingSprite, the Visual needs a SpriteRenderer to
    // take one from.
    _flyingSprite = look.FlyingSprite ? look.FlyingSprite : look.Visual->Get<SpriteRenderer>()->Sprite;
    if (look.MatchEffectPrefab)
        Object::Create(*look.MatchEffectPrefab, GetObject().GetPosition());
    PlaySound();
    _animatorStateHandler->AddListener(EXPLODE_STATE, this, &DuckExplodeAnimationSystem::OnExplode);
}

void DuckExplodeAnimationSystem::PlaySound()
{
    const std::string& custom = _customMatchSoundId.GetName();
    SoundManager::SoundManager::TryPlayRestart(custom.empty() ? SoundDictionary::DUCK_MATCH : custom);
}

void DuckExplodeAnimationSystem::OnExplode()
{
    const bool isBig = _pieceType == PieceType::BIGDUCK;
    const Asset<Template>& prefab = GameModeBase::Instance->GameSettings->FlyingDuckPrefab;
    // The goal has to match the size: a big duck counts for BIGDUCK, any other type for DUCK.
    if (Object* duck = CreateFlyingItem(prefab, _piecePosition, isBig ? 2.0f : 1.0f))
        duck->Get<FlyingDuck>()->Init(_flyingSprite, isBig ? GoalType::BIGDUCK : GoalType::DUCK);
}
}
