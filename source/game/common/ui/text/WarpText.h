#pragma once

#include "engine/world/Component.h"

class Text;

namespace Common
{
// A line through keys, each with the slope at which it is reached and left.
struct AnimationCurve
{
    struct Key
    {
        float Time = 0;
        float Value = 0;
        float InTangent = 0;
        float OutTangent = 0;
        FIELDS_AS_LIST(Time, Value, InTangent, OutTangent)
    };
    std::vector<Key> Keys; // by time
    FIELDS(Keys)

    float Evaluate(float time) const; // beyond its ends it stays where it was
};

// Bends the text on its object along a curve over its width.
class WarpText : public Component
{
public:
    AnimationCurve VertexCurve{{{0, 0}, {0.5f, 2}, {1, 0}}};
    float CurveScale = 1;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual float ScaleFor(float /*width*/) const { return CurveScale; }

    FIELDS(VertexCurve, CurveScale)
};

// A longer text bends more.
class DynamicWarpText : public WarpText
{
public:
    DynamicWarpText();

protected:
    float ScaleFor(float width) const override { return width / _curveAggressivenessFactor; }

private:
    float _curveAggressivenessFactor = 110; // the width that bends by the curve itself

    FIELDS_OF(WarpText, _curveAggressivenessFactor)
};
}
