/*
 * Evaluates a curve with three or four control points and keeps samples of it. A create call
 * stores the points and the type first, because FillVertices samples through GetPosition, which
 * has no result without a type. Afterwards the two are independent: SetEndPoint bends the curve
 * only, SetVertex moves a sample only.
 */
#include "BezierPath.h"

#include "engine/core/Log.h"

REGISTER_COMPONENT(Match3::BezierPath)

namespace Match3
{
void BezierPath::CreateBezier2(int numVertices, Vector2 p0, Vector2 p1, Vector2 p2)
{
    _p0 = p0;
    _p1 = p1;
    _p2 = p2;
    _bezierType = BezierType::QUAD;
    FillVertices(numVertices);
}

void BezierPath::CreateBezier3(int numVertices, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3)
{
    _p0 = p0;
    _p1 = p1;
    _p2 = p2;
    _p3 = p3;
    _bezierType = BezierType::CUBIC;
    FillVertices(numVertices);
}

void BezierPath::FillVertices(int numVertices)
{
    SetNumVertices(numVertices);
    float t = 0;
    for (Vector2& vertex : _vertices)
    {
        vertex = *GetPosition(t);
        // The last sample lies one step before the end point: 4 vertices are taken at t = 0, 0.25,
        // 0.5 and 0.75.
        t += 1 / static_cast<float>(numVertices);
    }
}

std::optional<Vector2> BezierPath::GetPosition(float t) const
{
    t = std::clamp(t, 0.0f, 1.0f);
    const float u = 1 - t;
    switch (_bezierType)
    {
    case BezierType::QUAD: return u * u * _p0 + 2 * t * u * _p1 + t * t * _p2;
    case BezierType::CUBIC: return u * u * u * _p0 + 3 * t * u * u * _p1 + 3 * t * t * u * _p2 + t * t * t * _p3;
    case BezierType::NONE: break;
    }
    return std::nullopt;
}

void BezierPath::SetEndPoint(Vector2 endPos)
{
    if (_bezierType == BezierType::QUAD)
        _p2 = endPos;
    else if (_bezierType == BezierType::CUBIC)
        _p3 = endPos;
}

void BezierPath::SetVertex(int index, Vector2 vertex)
{
    if (index < 0 || index >= GetNumVertices())
        Log::Error("Index out of bounds. Escaping SetPosition method");
    else
        _vertices[index] = vertex;
}

std::optional<Vector2> BezierPath::GetVertex(int index) const
{
    if (index < 0 || index >= GetNumVertices())
        return std::nullopt;
    return _vertices[index];
}

bool BezierPath::IsTOrMorePercentThroughCurve(float tPercent, int index) const
{
    // tPercent is a fraction of 1. With 20 vertices and 0.5, index 10 is the first to give true.
    if (tPercent > 1 || index < 0 || index >= GetNumVertices())
        return false;
    return index >= static_cast<int>(static_cast<float>(GetNumVertices()) * tPercent);
}
}
