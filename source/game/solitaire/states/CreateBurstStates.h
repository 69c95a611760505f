#pragma once

#include "CardState.h"

#include "engine/world/Template.h"

namespace Solitaire
{
// A burst card leaves the screen; where it was, or from there, comes its burst.
class CreateHorizontalBurstCardState : public CardState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
    bool IsAtWork() const override { return true; }

private:
    float _moveSpeed = 10;
    Asset<Template> _prefab;
    Vector2 _dest;
    float _rotationSpeed = 720;
    float _offBoardDist = 3;
    Vector2 _cardPos;

    FIELDS_OF(CardState, _moveSpeed, _prefab, _rotationSpeed, _offBoardDist)
};

class CreateVerticalBurstCardState : public CardState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
    bool IsAtWork() const override { return true; }

private:
    float _fallSpeed = 10;
    float _offBoardDist = 3;
    Asset<Template> _prefab;
    Vector2 _dest;

    FIELDS_OF(CardState, _fallSpeed, _offBoardDist, _prefab)
};

// Bursts on the spot. The card itself stays, unseen.
class CreateRadialBurstCardState : public CardState
{
public:
    void OnEnter() override;

private:
    Asset<Template> _radialBurstPrefab;

    FIELDS_OF(CardState, _radialBurstPrefab)
};
}
