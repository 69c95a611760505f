/*
 * Takes a treat from the playfield into the tally. It registers with the LevelController while its
 * body is held kinematic, and OnCeilingStabilized lets it go. On its first touch of the judgement
 * line it is counted and its RUN animation starts, whose DONE state destroys it.
 */
#include "DroppableObject.h"

#include "LevelController.h"
#include "engine/world/Collider.h"

REGISTER_COMPONENT(BubblePop::DroppableObject)

namespace BubblePop
{
namespace
{
AT_START(Common::AnimatorStateHandler::Await<DroppableObject>(DroppableObject::AnimationState::DONE));
}

void DroppableObject::OnCreated()
{
    if (_animatorStateHandler)
        _animatorStateHandler->AddListener(static_cast<int>(AnimationState::DONE), this, &DroppableObject::OnDone);
    if (auto* const collider = Get<Collider>())
        collider->Entered.Add(this, &DroppableObject::OnContact);
}

void DroppableObject::OnStarted()
{
    if (_rigidbody)
        _rigidbody->SetKinematic(true);
    _collected = false;
    LevelController::RegisterPlayfieldObject(this);
}

void DroppableObject::OnDestroyed()
{
    LevelController::KillPlayfieldObject(this);
}

void DroppableObject::OnCeilingStabilized()
{
    if (_rigidbody)
        _rigidbody->SetKinematic(false);
}

bool DroppableObject::MayStillCount() const
{
    // Without a body nothing here makes it fall, so nobody needs to wait for it.
    if (_collected || !_rigidbody)
        return false;
    return _rigidbody->IsKinematic || !_rigidbody->IsAtRest(); // not yet let go, or it falls
}

void DroppableObject::OnContact(Collider* other)
{
    if (_collected || other->GetObject().Name.find("JudgementLine") == std::string::npos)
        return;
    LevelController::AddDroppedObjectToCount(ThisType, 1);
    // From here on, further contacts are ignored and can't count the treat twice.
    _collected = true;
    // Without an animator no DONE state would come, so the treat ends at once.
    if (!_animator)
        return OnDone();
    if (_rigidbody)
        _rigidbody->SetKinematic(true);
    _animator->SetTrigger(NameOf(AnimationState::RUN));
}

void DroppableObject::OnDone()
{
    GetObject().Destroy();
}
}
