#include "FlyingItems.h"

REGISTER_COMPONENT(Match3::FlyingCoin)
REGISTER_COMPONENT(Match3::FlyingDuck)
REGISTER_COMPONENT(Match3::FlyingFrog)
REGISTER_COMPONENT(Match3::GoalTypeFlyToGoalUI)

namespace Match3
{
void FlyingCoin::OnStarted()
{
    _flyToUI->Init(GoalType::COIN, true);
}

void FlyingDuck::Init(const Asset<Picture>& sprite, GoalType goalType)
{
    _image->Sprite = sprite;
    _flyToUI->Init(goalType, true);
}

void FlyingFrog::OnStarted()
{
    _flyToUI->Init(GoalType::FROG, false);
}

void GoalTypeFlyToGoalUI::OnStarted()
{
    _flyToUI->Init(_goalType, false);
}
}
