/*
 * Moves a thrown object along a curve to a tile. Throw creates it and calls Init, which fixes the
 * end points, the control point and the flight time; Update then advances it and reports the
 * arrival to the subclass. Until Init has run there is no curve, and Update does nothing.
 */
#include "FlyingGemToTile.h"

#include "engine/world/Clock.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"

namespace Match3
{
void FlyingGemToTile::Throw(const Asset<Template>& prefab, Vector2 sourcePos, Tile& dest)
{
    Object& object = Object::Create(*prefab);
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(object);
    object.Get<FlyingGemToTile>()->Init(sourcePos, dest);
}

void FlyingGemToTile::Init(Tile& source, Tile& dest)
{
    Init(source.GetObject().GetPosition(), dest);
}

void FlyingGemToTile::Init(Vector2 sourcePos, Tile& dest)
{
    _dest = &dest;
    const Vector2 destPos = dest.GetObject().GetPosition();
    // Speed is constant, so the time grows with distance: 5 units at speed 10 take 0.5 seconds.
    _flyTime = Distance(sourcePos, destPos) / _flySpeed;
    _timeFlying = 0;
    _bezier.emplace(sourcePos, GetControlPoint(_curvePattern, _curvePatternAmount, sourcePos, destPos), destPos);
    GetObject().SetPosition(sourcePos);
}

Vector2 FlyingGemToTile::GetControlPoint(CurvePattern pattern, float amount, Vector2 source, Vector2 dest)
{
    const Vector2 middle = (source + dest) / 2;
    switch (pattern)
    {
    case CurvePattern::OVERARCH: return {middle.X, dest.Y + amount};
    case CurvePattern::DIP: return {middle.X, source.Y - amount};
    case CurvePattern::CURVE:
    {
        const Vector2 way = dest - source;
        // A perpendicular to the way. From (0,0) to (4,0) it is (0,-1), which is flipped to (0,1);
        // with amount 1 the control point is (2,1).
        const Vector2 aside = Vector2{way.Y, -way.X}.Normalized();
        return middle + (aside.Y < 0 ? -aside : aside) * amount; // bent upwards
    }
    default: return middle;
    }
}

void FlyingGemToTile::Update()
{
    if (!_bezier)
        return;
    _timeFlying += Clock::GetFrameTime();
    // With source and destination in one place _flyTime is 0, and this test keeps the division
    // below from being reached.
    const bool hasArrived = _flyTime <= _timeFlying;
    GetObject().SetPosition(_bezier->GetPosition(hasArrived ? 1 : _timeFlying / _flyTime));
    if (hasArrived)
        OnReachedDestination();
}
}
