/*
 * Takes a rocket from its setup through the sweep to the popping of what it touched. Setup places
 * it and ties its sweepers to it with their colliders off; OnSweep turns them on, at once or when
 * the animation reaches its sweeping state. From then on Update moves the sweepers, while their
 * contacts fill FoundBubbles. When the last sweeper is gone the bubbles start popping, and the end
 * trigger leads to the state in which the rocket destroys itself.
 */
#include "PowerupRocket.h"

#include "BubbleController.h"
#include "BubbleObject.h"
#include "LevelController.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Clock.h"
#include "engine/world/Collider.h"
#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(BubblePop::Rocket)
REGISTER_COMPONENT(BubblePop::HorizontalPowerupRocket)
REGISTER_COMPONENT(BubblePop::VerticalPowerupRocket)
REGISTER_COMPONENT(BubblePop::LightningRocket)

namespace BubblePop
{
namespace
{
constexpr float LongestWay = 40; // farther than any wall: then it has missed them all

using Common::AnimatorStateHandler;
using Horizontal = HorizontalPowerupRocket::AnimationStates;
using Vertical = VerticalPowerupRocket::AnimationStates;
using Lightning = LightningRocket::AnimationStates;
// Lightning awaits DONE alone, because its Setup starts the sweep without waiting for the
// animation.
AT_START(AnimatorStateHandler::Await<HorizontalPowerupRocket>(Horizontal::SWEEPING, Horizontal::DONE) &&
         AnimatorStateHandler::Await<VerticalPowerupRocket>(Vertical::SWEEPING, Vertical::DONE) &&
         AnimatorStateHandler::Await<LightningRocket>(Lightning::DONE));
}

// --- Sweepers -------------------------------------------------------------------------------------------------------

void Rocket::OnCreated()
{
    _col = Get<Collider>();
    if (_col)
        _col->Entered.Add(this, &Rocket::OnContact);
}

void Rocket::Setup(PowerupRocket* parentRocket)
{
    _parentRocket = parentRocket;
    // Off until the sweep starts, so that nothing is gathered while the rocket is still being
    // shown.
    ToggleCollider(false);
}

void Rocket::ToggleCollider(bool isEnabled)
{
    if (_col)
        _col->SetEnabled(isEnabled);
}

void Rocket::Move(Vector2 way)
{
    GetObject().SetPosition(GetObject().GetPosition() + way);
    // Adds up lengths, so the direction does not matter. At a speed of 20 the limit of 40 is
    // passed after about two seconds.
    _travelled += way.Length();
    if (_travelled > LongestWay)
        GetObject().Destroy();
}

void Rocket::OnContact(Collider* other)
{
    // Walls and drums are known by their names alone, so renaming those objects would let sweepers
    // pass through them. A bubble does not stop the sweeper, and helper bubbles are not noted.
    const std::string& name = other->GetObject().Name;
    if (name.find("Wall-") != std::string::npos || name.find("Drum") != std::string::npos)
        GetObject().Destroy();
    else if (auto* const bubble = other->Get<BubbleObject>();
             bubble && _parentRocket && !BubbleController::IsHelperBubble(bubble->GetColourID()))
        _parentRocket->AddBubble(bubble);
}

// --- Rockets --------------------------------------------------------------------------------------------------------

void PowerupRocket::Begin(Vector2 position)
{
    _doSweep = false;
    GetObject().SetRotation(LevelController::BALL_Z_POS);
    GetObject().SetPosition(position);
}

void PowerupRocket::OnSweep()
{
    if (_sweeper)
        _sweeper->ToggleCollider(true);
    _doSweep = true;
}

void PowerupRocket::OnAnimationComplete()
{
    GetObject().Destroy();
}

void PowerupRocket::AddBubble(BubbleObject* bubble)
{
    // A bubble may be touched more than once, and both sweepers of a lightning rocket report to
    // this list. A second entry would pop the bubble twice and delay those behind it.
    if (std::ranges::find(FoundBubbles, Ref<BubbleObject>(bubble)) == FoundBubbles.end())
        FoundBubbles.push_back(bubble);
}

bool PowerupRocket::Advance(const Ref<Rocket>& sweeper, Vector2 direction) const
{
    if (!sweeper)
        return false;
    // The direction is turned by the sweeper's own rotation, so a sweeper that is turned by a
    // quarter moves at right angles to it.
    const Vector2 way = Rotated(direction, sweeper->GetObject().GetRotation());
    sweeper->Move(way * (_moveSpeed * Clock::GetFrameTime()));
    return true;
}

void PowerupRocket::Update()
{
    // Nothing moves before OnSweep has set the flag. After that, Sweep returns true as long as a
    // sweeper is left, and the rest of this method waits for it to return false.
    if (!_doSweep || Sweep())
        return;
    // The place in the list sets the delay: the first bubble pops at once, the third after two
    // intervals. One that has been destroyed since its contact is skipped, but its interval still
    // passes.
    for (std::size_t index = 0; index < FoundBubbles.size(); ++index)
        if (FoundBubbles[index])
            FoundBubbles[index]->StartPoppingState(BubbleObject::PopInterval * static_cast<float>(index),
                                                   static_cast<int>(index));
    // Without an animator no DONE state would ever arrive, so the rocket ends here directly.
    if (_animator)
        _animator->SetTrigger(GetEndTrigger());
    else
        OnAnimationComplete();
    // The sweepers stay gone, so without this the next frame would start the popping again.
    _doSweep = false;
}

void HorizontalPowerupRocket::Setup(Vector2 position)
{
    const Camera* const camera = Camera::GetMain();
    // Only X is taken from the screen, so the row stays the one asked for. An offset of 0.05 on a
    // screen 1000 wide starts the sweep at 50.
    if (camera)
        position.X = camera->ScreenToWorld({_startScreenOffset * Screen::GetSize().X, 0}).X;
    Begin(position);
    if (_sweeper)
        _sweeper->Setup(this);
    // With no handler there is no state to wait for, so the sweep starts now.
    if (!_animatorStateHandler)
        return OnSweep();
    using enum AnimationStates;
    _animatorStateHandler->AddListener(static_cast<int>(SWEEPING), this, &HorizontalPowerupRocket::OnSweep);
    _animatorStateHandler->AddListener(static_cast<int>(DONE), this, &HorizontalPowerupRocket::OnAnimationComplete);
}

void VerticalPowerupRocket::Setup(Vector2 position)
{
    _position = position;
    Begin(position);
    GoToCeiling();
    if (_sweeper)
        _sweeper->Setup(this);
    if (!_animatorStateHandler)
        return OnSweep();
    using enum AnimationStates;
    _animatorStateHandler->AddListener(static_cast<int>(SWEEPING), this, &VerticalPowerupRocket::OnSweep);
    _animatorStateHandler->AddListener(static_cast<int>(DONE), this, &VerticalPowerupRocket::OnAnimationComplete);
}

void VerticalPowerupRocket::GoToCeiling()
{
    GetObject().SetPosition({_position.X, LevelController::GetCeilingLowestPoint()});
}

void VerticalPowerupRocket::OnSweep()
{
    // The ceiling may have moved while the rocket was being shown, so the place is taken anew
    // before the collider goes on.
    GoToCeiling();
    PowerupRocket::OnSweep();
}

void LightningRocket::Setup(Vector2 position)
{
    Begin(position);
    if (_animatorStateHandler)
        _animatorStateHandler->AddListener(static_cast<int>(AnimationStates::DONE), this,
                                           &LightningRocket::OnAnimationComplete);
    for (const Ref<Rocket>& sweeper : {_sweeper, _sweeperLeft})
        if (sweeper)
            sweeper->Setup(this);
    OnSweep();
}

void LightningRocket::OnSweep()
{
    if (_sweeperLeft)
        _sweeperLeft->ToggleCollider(true);
    PowerupRocket::OnSweep();
}

bool LightningRocket::Sweep()
{
    // Both calls are made before the results are joined. Written as one expression with ||, the
    // left sweeper would stand still while the right one moves.
    const bool right = Advance(_sweeper, {1, 0});
    const bool left = Advance(_sweeperLeft, {-1, 0});
    return right || left;
}
}
