#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

#include <optional>

namespace Match3
{
enum class BezierType
{
    NONE,
    QUAD,
    CUBIC
};
NAMES(BezierType, NONE, QUAD, CUBIC)

// A curve to fly along, also cut into points of equal steps.
class BezierPath : public Component
{
public:
    void CreateBezier2(int numVertices, Vector2 p0, Vector2 p1, Vector2 p2);
    void CreateBezier3(int numVertices, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3);
    std::optional<Vector2> GetPosition(float t) const; // none before there is a curve
    void SetEndPoint(Vector2 endPos);                  // the points that were cut stay

    int GetNumVertices() const { return static_cast<int>(_vertices.size()); }
    void SetNumVertices(int count) { _vertices.assign(static_cast<std::size_t>(count < 0 ? 0 : count), {}); }
    void SetVertex(int index, Vector2 vertex);
    std::optional<Vector2> GetVertex(int index) const;
    bool IsTOrMorePercentThroughCurve(float tPercent, int index) const;

private:
    std::vector<Vector2> _vertices;
    Vector2 _p0;
    Vector2 _p1;
    Vector2 _p2;
    Vector2 _p3;
    BezierType _bezierType = BezierType::NONE;

    void FillVertices(int numVertices);
};
}
