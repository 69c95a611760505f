/*
 * Drives a rocket head across the screen to hit what it passes. Use sets up the rocket, pays and
 * waits for the animation, whose SWEEPING event calls OnSweep to enable the collider and start the
 * motion. Update then moves the head and checks for collisions until it leaves the screen, fires
 * _destroyEvent and calls OnSweepEnd. Subclasses give the direction, start point and sounds.
 */
#include "SweepConsumable.h"

#include "ConsumablesScreen.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Clock.h"
#include "engine/world/Collider.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/input/MyExtensions.h"
#include "game/match3/powerups/Rocket.h"

namespace Match3
{
namespace
{
constexpr BoardPos OffEveryBoard{1000, 1000}; // the head starts on no jelly
AT_START(Common::AnimatorStateHandler::Await<SweepConsumable>(SweepConsumable::SWEEPING, SweepConsumable::REMOVE));
}

void SweepConsumable::Use(Tile* target)
{
    if (ConsumablesScreen::Instance)
        ConsumablesScreen::Instance->HideButKeepDepth();
    SoundManager::SoundManager::TryPlay(GetShowSound());
    _hitTiles = std::make_shared<TileSet>();
    // Stays off until OnSweep, while the show animation plays.
    GetSweeperCollider()->SetEnabled(false);
    _sweepRocket->BoardPos = OffEveryBoard;
    _sweepRocket->Init(nullptr, *this, &_destroyEvent, GetDirection(), _hitTiles);
    _target = target;
    // A sweep that starts in the center goes to its start point in OnSweep instead.
    if (!_startInCenter)
        GetObject().SetPosition(GetStart(*target));
    Listen(SWEEPING, this, &SweepConsumable::OnSweep);
    Pay();
    AdvanceTutorial();
}

void SweepConsumable::OnSweep()
{
    if (_darkBackground)
        _darkBackground->SetActive(false);
    if (ConsumablesScreen::Instance)
        ConsumablesScreen::Instance->Hide();
    SoundManager::SoundManager::TryPlay(GetSweepSound());
    if (_startInCenter)
        GetObject().SetPosition(GetStart(*_target));
    // No offset is left, so the head starts exactly where its parent is.
    _sweepRocket->GetObject().SetLocalPosition({});
    _sweepRocket->StartTrackingPosition();
    GetSweeperCollider()->SetEnabled(true);
    _doSweep = true;
}

void SweepConsumable::Update()
{
    if (!_doSweep)
        return;
    Object& head = _sweepRocket->GetObject();
    // Scaled by the frame time: at a speed of 10, a frame of 0.02 seconds moves the head by 0.2
    // units.
    head.SetPosition(head.GetPosition() +
                     MyExtensions::ToVector2(GetDirection()) * (_moveSpeed * Clock::GetFrameTime()));
    _sweepRocket->RunCollisionCheck();
    if (!HasLeftScreen())
        return;
    _doSweep = false;
    // Cleared after the call, so that what was registered for this sweep doesn't fire again.
    _destroyEvent();
    _destroyEvent.Clear();
    OnSweepEnd();
}

bool SweepConsumable::HasLeftScreen() const
{
    const Vector2 screen = Screen::GetSize();
    const Vector2 pixel = Camera::GetMain()->WorldToScreen(_sweepRocket->GetObject().GetPosition());
    // As shares of the screen: with a padding of 0.1 on 1000 pixels, a sweep to the left ends
    // below 100 and one to the right above 900.
    const Vector2 share{pixel.X / screen.X, pixel.Y / screen.Y};
    switch (GetDirection())
    {
    case Directions::LEFT: return share.X < _endScreenPadding;
    case Directions::RIGHT: return share.X > 1 - _endScreenPadding;
    case Directions::DOWN: return share.Y < _endScreenPadding;
    default: return share.Y > 1 - _endScreenPadding;
    }
}

void SweepConsumable::SetTrigger(const char* name) const
{
    Get<Animator>()->SetTrigger(name);
}

Collider* SweepConsumable::GetSweeperCollider() const
{
    return _sweepRocket->GetObject().Get<Collider>();
}
}
