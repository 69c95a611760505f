#pragma once

#include "BubblePlayfieldObjectBase.h"
#include "BubbleTypes.h"
#include "engine/animation/Animator.h"
#include "engine/world/Body.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/levelframe/StillCounts.h"

class Collider;

namespace BubblePop
{
// A treat that lies on the bubbles, and counts once it has fallen to the judgement line. It never keeps the board from
// being at rest: the player may shoot while it falls.
class DroppableObject : public BubblePlayfieldObjectBase, public Common::StillCounts
{
public:
    enum class AnimationState
    {
        NONE,
        RUN,
        DONE
    };

    DroppingObjectType ThisType = DroppingObjectType::Pie;

    bool IsStable() const override { return true; }
    bool MayStillCount() const override; // until it lies still
    virtual void OnCeilingStabilized();  // from now on it falls where nothing holds it
    virtual void OnDone();

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

protected:
    Ref<Body> _rigidbody;
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    bool _collected = false;

    void OnContact(Collider* other);

    FIELDS_OF(BubblePlayfieldObjectBase, ThisType, _rigidbody, _animator, _animatorStateHandler)
    WATCH(_collected)
};
NAMES(DroppableObject::AnimationState, NONE, RUN, DONE)
}
