#pragma once

#include "engine/core/Vector.h"

namespace Common
{
// The way along which things fly: from a start to an end, bent towards a control point.
class BezierCurve
{
public:
    Vector2 _p0;
    Vector2 _p1;
    Vector2 _p2;

    BezierCurve() = default;
    BezierCurve(Vector2 p0, Vector2 p1, Vector2 p2) : _p0(p0), _p1(p1), _p2(p2) {}

    // 0 is the start and 1 the end; what lies outside is taken as the nearer of the two.
    Vector2 GetPosition(float t) const { return Lerp(Lerp(_p0, _p1, t), Lerp(_p1, _p2, t), t); }
    // The target may move while something flies to it.
    void SetEndPoint(Vector2 p2) { _p2 = p2; }

    FIELDS(_p0, _p1, _p2)
};
}
