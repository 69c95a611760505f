#pragma once

#include "BingoBall.h"

#include "game/common/sound/SoundName.h"

namespace Bingo
{
class BingoBallState : public Common::State
{
public:
    void OnEnter() override {}
    void OnExit() override {}
    void OnStateUpdate() override {}

protected:
    Ref<BingoBall> _ball;

    FIELDS_OF(Common::State, _ball)
};

// Shows one number after the other, and settles on the last one.
class SpinningBallState : public BingoBallState
{
public:
    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;
    void Interrupt();

private:
    SoundName _spinSFX = "bingo_ball_spin";
    float _timeBetweenNumberChanges = 0.25f;
    float _timeUntilNumberChange = 0;
    int _totalNumberChanges = 12;
    int _numberChanges = 0;

    void Show(int number);

    FIELDS_OF(BingoBallState, _spinSFX, _timeBetweenNumberChanges, _totalNumberChanges)
};

// The newest ball counts down.
class AtRestBallState : public BingoBallState
{
public:
    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;
};

// Slides aside and shrinks; its number is still good.
class AlreadyUsedBallState : public BingoBallState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    float _moveSpeed = 0; // units a second
    Vector2 _destScale{0.5f, 0.5f};
    Vector2 _offset{-1, 0};        // of the ball before the newest
    Vector2 _offsetPerBall{-1, 0}; // of each one before it

    FIELDS_OF(BingoBallState, _moveSpeed, _destScale, _offset, _offsetPerBall)
};

class HiddenBallState : public BingoBallState
{
public:
    void OnEnter() override;
};
}
