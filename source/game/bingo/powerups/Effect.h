#pragma once

#include "game/bingo/board/Tile.h"
#include "game/common/animation/AnimatorStateHandler.h"

namespace Bingo
{
// Something that a powerup sends onto the cards. It strikes when its animation says so, and is gone when that ends; the
// level isn't lost before.
class Effect : public Component
{
public:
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

// Smashes one square.
class HammerConsumable : public Effect
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOWING_HAMMER,
        REMOVING_HAMMER,
        DONE
    };

    Action<> AnimationCompleteCallback; // it has struck
    Ref<Bingo::Tile> Tile;

private:
    void OnStrike() override;

    FIELDS_OF(Effect)
};

// Beats one square, and takes its number out of the draw.
class Drumstick : public Effect
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOWING,
        REMOVING,
        DONE
    };

    AnimationStates AnimationState = AnimationStates::NONE;
    Ref<Bingo::Tile> Tile;

private:
    void OnStrike() override;
    void OnAnimationComplete() override;

    FIELDS_OF(Effect)
};
}
