/*
 * Flies a piece along a dipping curve, then runs the caller's action and destroys the object. Init
 * shows the visuals of the given type and starts the routine that does the rest.
 */
#include "FlyingPiece.h"

#include "engine/world/Clock.h"
#include "game/common/animation/BezierCurve.h"

REGISTER_COMPONENT(Match3::FlyingPiece)

namespace Match3
{
void FlyingPiece::Init(Vector2 startPos, Vector2 destPos, PieceType pieceType, std::function<void()> completeAction)
{
    // Has to come before the routine starts, since Fly takes its start from the object's position.
    GetObject().SetPosition(startPos);
    for (const Visual& visual : _visuals)
        if (visual.GameObject)
            visual.GameObject->SetActive(visual.PieceType == pieceType);
    _completeAction = std::move(completeAction);
    StartRoutine(Fly(destPos));
}

Routine FlyingPiece::Fly(Vector2 destPos)
{
    const Vector2 start = GetObject().GetPosition();
    const Common::BezierCurve way(start, {(start.X + destPos.X) / 2, destPos.Y - _dipAmount}, destPos);
    for (float elapsed = 0; elapsed < _runTime;)
    {
        elapsed += Clock::GetFrameTime();
        GetObject().SetPosition(way.GetPosition(elapsed / _runTime));
        co_await NextFrame{};
    }
    // Runs while the object still exists; it is destroyed only afterwards.
    if (_completeAction)
        _completeAction();
    GetObject().Destroy();
}
}
