/*
 * Starts the animation with which a powerup appears, one trigger for each occasion. For boosters
 * it also lifts the sprites to a higher layer and remembers their order, and the animator's entry
 * into the complete state puts them back. Particles have to be created before that, since the
 * layer order meant for them is forgotten then.
 */
#include "PowerupFormAnimationController.h"

#include "AnimatorOverrider.h"
#include "Piece.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/effects/MatchEffectsFactory.h"

REGISTER_COMPONENT(Match3::PowerupFormAnimationController)

namespace Match3
{
namespace
{
constexpr int Complete = 5;
// Makes this state known to the handler at start; OnStateEntered waits for the same number.
AT_START(Common::AnimatorStateHandler::Await<PowerupFormAnimationController>(Complete));
constexpr const char* DefaultPieceLayer = "GameElementMiddle";
constexpr const char* AnimateInLayer = "ParticlesTop";
}

void PowerupFormAnimationController::OnCreated()
{
    _animator = Get<Animator>();
    _animator->StateEntered.Add(this, &PowerupFormAnimationController::OnStateEntered);
}

void PowerupFormAnimationController::SelectAnimations(int index)
{
    if (AnimatorOverrider* sets = Get<AnimatorOverrider>()) // without one all powerups appear alike
        sets->Set(index);
}

void PowerupFormAnimationController::AnimatePowerupForm()
{
    _animator->SetTrigger("REST");
}

void PowerupFormAnimationController::AnimateWinStreakSpawn()
{
    _animator->SetTrigger("WIN_STREAK");
}

void PowerupFormAnimationController::AnimatePouchReveal()
{
    _animator->SetTrigger("POUCH_REVEAL");
}

// Several may appear side by side: the later one lies above, its particles right over it.
void PowerupFormAnimationController::AnimateBoosterSpawn(const std::vector<SpriteRenderer*>& renderers, int indexer)
{
    _lifted.clear();
    for (SpriteRenderer* renderer : renderers)
    {
        // Saved before it is changed below. The layer isn't saved: OnComplete puts the sprites on
        // the default piece layer.
        _lifted.push_back({renderer, renderer->Order});
        renderer->SortingLayer = AnimateInLayer;
        // Steps of two leave a free order for particles: a sprite of order 0 stays at 0 for the
        // first booster with particles at 1, and goes to 2 for the second with particles at 3.
        renderer->Order += 2 * indexer;
        // Keeps the highest: sprites that end up at 5 and 7 give 6 first, then 8.
        _effectOverrideLayer = std::max(_effectOverrideLayer.value_or(renderer->Order + 1), renderer->Order + 1);
    }
    _animator->SetTrigger("BOOSTER");
}

void PowerupFormAnimationController::CreateBoosterParticles()
{
    if (Piece* piece = GetInParents<Piece>(); piece && MatchEffectsFactory::Instance)
        MatchEffectsFactory::Instance->CreatePowerupFormedEffect(piece->GetObject(), _effectOverrideLayer);
}

void PowerupFormAnimationController::OnStateEntered(int state)
{
    if (state == Complete)
        OnComplete();
}

void PowerupFormAnimationController::OnComplete()
{
    for (const LiftedSprite& sprite : _lifted)
        if (sprite.Renderer)
        {
            sprite.Renderer->SortingLayer = DefaultPieceLayer;
            sprite.Renderer->Order = sprite.Order;
        }
    _lifted.clear();
    _effectOverrideLayer.reset();
}
}
