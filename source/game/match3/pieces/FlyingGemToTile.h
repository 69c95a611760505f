#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "game/common/animation/BezierCurve.h"

#include <optional>

namespace Match3
{
class Tile;

enum class CurvePattern
{
    NONE, // straight
    DIP,
    CURVE,
    OVERARCH
};
NAMES(CurvePattern, NONE, DIP, CURVE, OVERARCH)

// Something that an obstacle throws onto a tile. Where that tile is when it starts, there it lands.
class FlyingGemToTile : public Component
{
public:
    // From there to the tile. The board is busy until it lands.
    static void Throw(const Asset<Template>& prefab, Vector2 sourcePos, Tile& dest);

    void Init(Tile& source, Tile& dest);
    virtual void Init(Vector2 sourcePos, Tile& dest);
    Tile* GetDest() const { return _dest; }

    void Update() override;
    static Vector2 GetControlPoint(CurvePattern pattern, float amount, Vector2 source, Vector2 dest);

protected:
    virtual void OnReachedDestination() = 0; // in every frame until it is removed

    CurvePattern _curvePattern = CurvePattern::NONE;
    float _curvePatternAmount = 1;
    float _flySpeed = 10; // units per second
    float _flyTime = 2;
    float _timeFlying = 0;

    FIELDS(_curvePattern, _curvePatternAmount, _flySpeed)

private:
    Ref<Tile> _dest;
    std::optional<Common::BezierCurve> _bezier;
};
}
