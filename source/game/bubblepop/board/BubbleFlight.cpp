/*
 * Carries a shot bubble along its aim line, turns it at walls and settles it in a cell of the
 * grid. StartShootingState loads the corners and makes Fly the current state; Fly then asks
 * ShotPath in each step what lies ahead, and moves on, turns, waits or calls Land. Land snaps the
 * bubble to a cell, links it to its neighbours and, if it has any hold, lets Resolve choose the
 * matching or powerup code that sets the next state.
 */
#include "BubbleController.h"
#include "BubbleObject.h"
#include "BubbleVisualRootHandler.h"
#include "LevelController.h"
#include "ShotPath.h"
#include "engine/core/Log.h"

// How a shot bubble flies and lands.
namespace BubblePop
{
namespace
{
constexpr float SamePoint = 1e-10f;   // squared
constexpr float LandingDistance = 1;  // from the end of the aim line
constexpr float LongestBlock = 0.25f; // seconds before a shot that is stopped too early lands where it is
constexpr float LongestFlight = 10;   // seconds
constexpr float RippleReach = 2.7f;
constexpr float RippleWidth = 0.28f;
}

void BubbleObject::StartShootingState(const std::vector<Vector2>& cornerPieces, float speed)
{
    // Reversed so that pop_back takes the next corner: A, B, C is stored as C, B, A. The last call
    // of this method puts the bubble on A and aims it at B, so it takes two corners to give a
    // direction.
    ShootingCornerPoints.assign(cornerPieces.rbegin(), cornerPieces.rend());
    _destPos = cornerPieces.empty() ? GetObject().GetPosition() : cornerPieces.back();
    ShootingSpeed = speed;
    ShootingDirection = {};
    _canStickToGrid = false;
    _blockedTime = 0;
    _flightTime = 0;
    Unregisterable = true;
    SetLayer(SHOOTING_LAYER_NAME);
    CurrentExecutionState = &BubbleObject::Fly;
    ShootingPositionHistory.clear();
    UpdateToNextTrajectory(0);
}

// While corners are left it jumps to the next one whatever the distance, so small errors don't add
// up along the aim line. After the last corner it goes on from where it is and mirrors X.
void BubbleObject::UpdateToNextTrajectory(float distance)
{
    Object& object = GetObject();
    if (ShootingCornerPoints.empty())
        object.SetPosition(object.GetPosition() + ShootingDirection * distance);
    else
    {
        object.SetPosition(ShootingCornerPoints.back());
        ShootingCornerPoints.pop_back();
    }
    const Vector2 place = object.GetPosition();
    ShootingPositionHistory.push_back(place);
    if (ShootingCornerPoints.empty())
        ShootingDirection.X = -ShootingDirection.X;
    else
        ShootingDirection = (ShootingCornerPoints.back() - place).Normalized();
}

void BubbleObject::BecomeLandable()
{
    _canStickToGrid = true;
    Unregisterable = false;
    SetLayer(DEFAULT_BUBBLE_LAYER_NAME);
}

void BubbleObject::Fly()
{
    Object& object = GetObject();
    const Vector2 place = object.GetPosition();
    _flightTime += _frameTime;
    if (_flightTime > LongestFlight)
        return StartFallingState(false);

    const float distance = ShootingSpeed * _frameTime;
    const std::optional<Hit> hit = ShotPath::Meet(place, ShootingDirection, distance, ShotPath::Radius, &object);
    // A long frame may reach the end of the aim line in one go.
    const Vector2 next = place + ShootingDirection * (hit ? hit->Distance : distance);
    const bool isOnLastLeg =
        !ShootingCornerPoints.empty() && (ShootingCornerPoints.back() - _destPos).LengthSquared() < SamePoint;
    if (!_canStickToGrid && isOnLastLeg &&
        std::min(Distance(place, _destPos), Distance(next, _destPos)) < LandingDistance)
    {
        // With the last corner gone, a later wall hit mirrors the direction instead of jumping
        // back to the end of the aim line.
        ShootingCornerPoints.pop_back();
        BecomeLandable();
    }

    // A shot that meets a bubble before it may land stays where it is, and only then does the
    // blocked time grow, because the other conditions are tested first.
    if (!hit)
        object.SetPosition(next);
    else if (ShotPath::IsWall(*hit))
        UpdateToNextTrajectory(hit->Distance);
    else if (_canStickToGrid || hit->What->GetObject().Name.find("BubbleObj-") == std::string::npos ||
             (_blockedTime += _frameTime) > LongestBlock)
        Land(hit->Distance);
}

void BubbleObject::Land(float distance)
{
    // Must precede RegisterSiblings: neighbours refuse a bubble that is still Unregisterable, and
    // the links would be one-sided.
    if (!_canStickToGrid)
        BecomeLandable();
    Object& object = GetObject();
    const Vector2 seenAt = object.GetPosition();
    object.SetPosition(seenAt + ShootingDirection * distance);
    ShootingPositionHistory.push_back(object.GetPosition());
    object.SetLocalPosition(ShotPath::FindCell(ShootingPositionHistory));
    object.SetDepth(LevelController::BALL_Z_POS);
    if (VisualRoot)
        VisualRoot->SetPosition(seenAt); // from where it glides into its cell
    RegisterSiblings();
    DamageSiblings();
    SendRipple();
    BubbleController::ClearCeilingTestFlags();
    if (BubbleSiblings.empty() && !IsConnectedToTheCeiling())
    {
        Log::Warning("{} landed beside nothing and falls", object.Name);
        return StartFallingState(false);
    }
    Resolve();
    if (auto* const picture = VisualRoot ? VisualRoot->Get<BubbleVisualRootHandler>() : nullptr; picture && IsIdle())
        picture->Squash({1.14f, 0.84f});
}

void BubbleObject::Resolve()
{
    if (BubbleController::IsPowerupBubble(BubbleColourID))
        return HandlePowerupBubbles();
    std::vector<BubbleObject*> group;
    TryMatchColour(group, BubbleColourID);
    CheckForPop(group);
}

// Pictures around the impact give way, and glide back by themselves.
void BubbleObject::SendRipple()
{
    // The push fades with distance: a bubble 1 away moves by 0.28 * (1 - 1 / 2.7), about 0.18, and
    // one at 2.7 not at all.
    const Vector2 place = GetObject().GetPosition();
    for (BubbleObject* const bubble : FindNeighbours(RippleReach))
        if (bubble->VisualRoot)
        {
            const Vector2 way = bubble->GetObject().GetPosition() - place;
            const float strength = RippleWidth * (1 - way.Length() / RippleReach);
            bubble->VisualRoot->SetPosition(bubble->VisualRoot->GetPosition() + way.Normalized() * strength);
        }
}
}
