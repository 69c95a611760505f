/*
 * Declares a one-shot flight: a single Init call starts it, and the object removes itself at the
 * end.
 */
#pragma once

#include "PieceType.h"
#include "engine/world/Component.h"
#include "game/levelframe/StillCounts.h"

#include <functional>

namespace Match3
{
// A piece on its way to an obstacle that collects it.
class FlyingPiece : public Component, public Common::StillCounts
{
public:
    void Init(Vector2 startPos, Vector2 destPos, PieceType pieceType, std::function<void()> completeAction);

private:
    struct Visual
    {
        Match3::PieceType PieceType = Match3::PieceType::NONE;
        Ref<Object> GameObject;
        FIELDS(PieceType, GameObject)
    };

    // Entries of the flying type are shown and the others hidden; a type without an entry shows
    // nothing.
    std::vector<Visual> _visuals;
    // Taken off the destination's height for the control point: a destination at 2 gives -8.
    float _dipAmount = 10;
    float _runTime = 1;
    std::function<void()> _completeAction;

    Routine Fly(Vector2 destPos);

    FIELDS(_visuals, _dipAmount, _runTime)
};
}
