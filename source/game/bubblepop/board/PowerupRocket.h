#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

class Animator;
class Collider;

namespace Common
{
class AnimatorStateHandler;
}

namespace BubblePop
{
class BubbleObject;
class PowerupRocket;

// The unseen part of a rocket that crosses the playfield and notes every bubble it touches. It ends at a wall or drum.
class Rocket : public Component
{
public:
    void Setup(PowerupRocket* parentRocket);
    void ToggleCollider(bool isEnabled);
    void Move(Vector2 way);

    void OnCreated() override;

private:
    Ref<Collider> _col;
    Ref<PowerupRocket> _parentRocket;
    float _travelled = 0;

    void OnContact(Collider* other);

    FIELDS()
};

// Sends its sweepers through the playfield and pops what they found, one after another, when they are gone.
class PowerupRocket : public Component
{
public:
    std::vector<Ref<BubbleObject>> FoundBubbles; // in order of contact

    virtual void Setup(Vector2 position) = 0;
    virtual void OnSweep();
    virtual void OnAnimationComplete();
    void AddBubble(BubbleObject* bubble);

    void Update() override;

protected:
    float _moveSpeed = 20;
    Ref<Rocket> _sweeper;
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    bool _doSweep = false;

    void Begin(Vector2 position);
    // Moves a sweeper by a direction of its own; false when it is gone.
    bool Advance(const Ref<Rocket>& sweeper, Vector2 direction) const;
    virtual bool Sweep() = 0; // one frame; false at the end
    virtual const char* GetEndTrigger() const { return "DONE"; }

    FIELDS(_moveSpeed, _sweeper, _animator, _animatorStateHandler)
    WATCH(_doSweep)
};

class HorizontalPowerupRocket : public PowerupRocket
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOW,
        SWEEPING,
        DONE
    };

    void Setup(Vector2 position) override;

protected:
    bool Sweep() override { return Advance(_sweeper, {1, 0}); }

private:
    float _startScreenOffset = 0.05f; // share of the screen's width

    FIELDS_OF(PowerupRocket, _startScreenOffset)
};

class VerticalPowerupRocket : public PowerupRocket
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOW,
        SWEEPING,
        REMOVE,
        DONE
    };

    void Setup(Vector2 position) override;
    void OnSweep() override;

protected:
    bool Sweep() override { return Advance(_sweeper, {0, -1}); }
    const char* GetEndTrigger() const override { return "REMOVE"; }

private:
    Vector2 _position;

    void GoToCeiling();

    FIELDS_OF(PowerupRocket)
};

// Left behind by a lightning bubble: sweeps both ways at once.
class LightningRocket : public PowerupRocket
{
public:
    enum class AnimationStates
    {
        NONE,
        SWEEPING,
        DONE
    };

    void Setup(Vector2 position) override;
    void OnSweep() override;

protected:
    bool Sweep() override;

private:
    Ref<Rocket> _sweeperLeft;

    FIELDS_OF(PowerupRocket, _sweeperLeft)
};
}
