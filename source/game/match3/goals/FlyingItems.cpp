/*
 * Creates the things that fly to goals and gives each its goal type. CreateFlyingItem places an
 * item over the board and matches its size to the tiles, while the components pass their goal to
 * FlyToGoalUI when started or initialised.
 */
#include "FlyingItems.h"

#include "FlyToUIParent.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Canvas.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::FlyingCoin)
REGISTER_COMPONENT(Match3::FlyingDuck)
REGISTER_COMPONENT(Match3::FlyingFrog)
REGISTER_COMPONENT(Match3::GoalTypeFlyToGoalUI)

namespace Match3
{
Object* CreateFlyingItem(const Asset<Template>& prefab, Vector2 place, float sizeInTiles)
{
    Object* item = prefab && FlyToUIParent::Instance ? FlyToUIParent::Instance->CreateAt(*prefab, place) : nullptr;
    if (!item)
        return nullptr;
    // Safe to dereference, because CreateAt returns an item only when there is a main camera.
    const Camera& camera = *Camera::GetMain();
    // Subtracting two projected points cancels the camera's position and leaves the size of one
    // tile in pixels.
    const Vector2 tile = camera.WorldToScreen({1, 1}) - camera.WorldToScreen({0, 0});
    // Pixels become canvas units: a 64-pixel tile at canvas scale 2 gives an item of size 1 a
    // width of 32.
    item->GetRectangle()->SetSize(tile * (sizeInTiles / Canvas::Of(*item)->GetScale()));
    return item;
}

void FlyingCoin::Spawn(Vector2 place)
{
    // Once the reward is paid, a further coin could no longer add to it.
    const bool isTooLate = EndGameManager::Instance && EndGameManager::Instance->HasPaid();
    if (!isTooLate && CreateFlyingItem(GameModeBase::Instance->GameSettings->CoinPrefab, place))
        SoundManager::SoundManager::TryPlayRestart("end_game_spawn_coin");
}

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
