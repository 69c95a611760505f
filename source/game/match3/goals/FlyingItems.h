#pragma once

#include "FlyToGoalUI.h"

namespace Match3
{
// The things that fly to their goals.

class FlyingCoin : public Component
{
public:
    static void Spawn(Vector2 place); // as large as a piece, from there on the board

    void OnStarted() override;

private:
    Ref<FlyToGoalUI> _flyToUI;
    FIELDS(_flyToUI)
};

class FlyingDuck : public Component
{
public:
    void Init(const Asset<Picture>& sprite, GoalType goalType); // DUCK or BIGDUCK

private:
    Ref<FlyToGoalUI> _flyToUI;
    Ref<Image> _image;
    FIELDS(_flyToUI, _image)
};

class FlyingFrog : public Component
{
public:
    void OnStarted() override;

private:
    Ref<FlyToGoalUI> _flyToUI;
    FIELDS(_flyToUI)
};

// Any other thing: its template names the goal.
class GoalTypeFlyToGoalUI : public Component
{
public:
    void OnStarted() override;

private:
    Ref<FlyToGoalUI> _flyToUI;
    GoalType _goalType = GoalType::NONE;
    FIELDS(_flyToUI, _goalType)
};
}
