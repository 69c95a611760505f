#pragma once

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/levelframe/StillCounts.h"

// Something that a powerup sends onto the board. It strikes when its animation says so, and is gone when that ends.
class Effect : public Component, public Common::StillCounts
{
public:
    static bool IsAny() { return !World::Working<Effect>().empty(); }

    void OnCreated() override;

protected:
    Ref<Common::AnimatorStateHandler> _animationHandler;

    virtual void OnStrike() = 0;
    virtual void OnAnimationComplete() { GetObject().Destroy(); }
    virtual int GetDoneState() const { return 3; }

    FIELDS(_animationHandler)

public:
    static constexpr int STRIKE_STATE = 2;
};
