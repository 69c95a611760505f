/*
 * Ties a hatchling to the bubbles around it: they are hidden as they are added, and the master
 * among them is watched in each frame. Once that one falls, the hatchling is counted and keeps the
 * board from resting until its animation is done. Then it becomes countable and is destroyed.
 */
#include "HatchlingObject.h"

#include "BubbleController.h"
#include "BubbleObject.h"
#include "LevelController.h"
#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(BubblePop::HatchlingObject)

namespace BubblePop
{
void HatchlingObject::OnCreated()
{
    DroppableObject::OnCreated();
    ThisType = DroppingObjectType::Hatchling;
    CanBeCountedTowardsTheCurrentGoal = false;
}

void HatchlingObject::AddBubble(const Ref<BubbleObject>& bubble)
{
    if (!bubble)
        return;
    if (bubble->ThisRenderer)
        bubble->ThisRenderer->SetEnabled(false);
    _bubbles.push_back(bubble);
    if (BubbleController::IsMasterBubble(bubble->GetColourID()))
        _masterBubble = bubble;
}

void HatchlingObject::Update()
{
    if (_matched || !_masterBubble || !_masterBubble->IsFalling())
        return;
    // The master is still falling in the next frames, which would count the hatchling again.
    _matched = true;
    OnMatch();
}

void HatchlingObject::OnMatch()
{
    // IsStable is false until OnDone sets this back.
    _stablized = false;
    LevelController::AddDroppedObjectToCount(DroppingObjectType::Hatchling, 1);
    if (_animator)
        _animator->SetTrigger(NameOf(AnimationState::RUN));
    else
        OnDone();
}

void HatchlingObject::SpawnParticles()
{
    if (_matchParticlesPrefab)
        Object::Create(*_matchParticlesPrefab, GetObject().GetPosition());
}

void HatchlingObject::OnDone()
{
    _stablized = true;
    CanBeCountedTowardsTheCurrentGoal = true;
    DroppableObject::OnDone();
}
}
