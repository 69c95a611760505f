#pragma once

#include "FlyToGoalUI.h"

namespace Match3
{
// The things that fly to their goals.

// Leaves from there on the board, as large as it was. None without anyone to see it.
Object* CreateFlyingItem(const Asset<Template>& prefab, Vector2 place, float sizeInTiles = 1);

class FlyingCoin : public Component
{
public:
    static void Spawn(Vector2 place);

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
