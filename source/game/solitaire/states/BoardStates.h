#pragma once

#include "CardState.h"

namespace Solitaire
{
// Dealt: flies from the deck to its place, and turns over as it takes off.
class DeckToBoardCardState : public CardState
{
public:
    float TimeBeforeRunning = 0;
    bool FaceUp = false;

    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;
    bool IsComplete() const { return TimeBeforeRunning <= 0 && _flyTimeElapsed >= _flyTime; }

private:
    float _flySpeed = 10;
    float _flyTime = 0;
    float _flyTimeElapsed = 0;
    Vector2 _destPos;
    float _destRot = 0;

    FIELDS_OF(CardState, _flySpeed)
};

// Lies on the board, and turns over once nothing lies on it.
class OnBoardCardState : public CardState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
    void OnClicked() override;

    static bool IsTopCard(const Card& card);

private:
    FIELDS_OF(CardState)
};

// Glides to another one's place.
class ShufflingCardState : public CardState
{
public:
    CardPosition Start;
    CardPosition Dest;

    void OnEnter() override;
    void OnStateUpdate() override;
    bool IsAtWork() const override { return true; }
    bool IsShuffleComplete() const { return _moveTime <= _timeMoving; }

private:
    float _moveTime = 0.75f;
    float _timeMoving = 0;

    FIELDS_OF(CardState, _moveTime)
};

// Knocked off by a burst or a hammer.
class HitByBurstCardState : public CardState
{
public:
    Vector2 Velocity;

    void RandomizeBurst(float force); // up and to one side
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    Vector2 _gravity{0, -9.8f};
    float _timeBeforeDestroy = 10;
    float _rotationSpeed = 360;

    FIELDS_OF(CardState, _gravity, _timeBeforeDestroy, _rotationSpeed)
};
}
