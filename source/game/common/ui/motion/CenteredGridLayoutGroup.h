#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

#include <vector>

namespace Common
{
// A grid whose incomplete last line is aligned on its own, so that it stands centred below the full ones. With room for
// more it can come close to a square.
class CenteredGridLayoutGroup : public Component
{
public:
    enum class Corner
    {
        UpperLeft,
        UpperRight,
        LowerLeft,
        LowerRight
    };
    enum class Axis
    {
        Horizontal, // lines are rows
        Vertical
    };
    enum class Constraint
    {
        Flexible, // as many as fit
        FixedColumnCount,
        FixedRowCount
    };

    // Of each cell's upper left corner: to the right of and below the upper left one of the rectangle.
    std::vector<Vector2> Arrange(int count, Vector2 size) const;

    void OnEnabled() override { Place(); }
    void LateUpdate() override { Place(); }

private:
    struct Shape
    {
        int Columns;
        int Rows;
    };

    float _left = 0, _right = 0, _top = 0, _bottom = 0; // padding
    Vector2 _childAlignment{0, 0};                      // (0.5, 0.5) is the centre, (1, 1) the lower right
    Corner _startCorner = Corner::UpperLeft;
    Axis _startAxis = Axis::Horizontal;
    Vector2 _cellSize{100, 100};
    Vector2 _spacing;
    Constraint _constraint = Constraint::Flexible;
    int _constraintCount = 2;
    bool m_FlexibleConstraintBalanced = true;

    void Place();
    Shape ChooseShape(int count, Vector2 size) const;
    Shape FitInto(Vector2 size) const;
    void Balance(Shape& shape, int count) const;
    Vector2 GetStart(Shape cells, Vector2 size) const;

    FIELDS(_left, _right, _top, _bottom, _childAlignment, _startCorner, _startAxis, _cellSize, _spacing, _constraint,
           _constraintCount, m_FlexibleConstraintBalanced)
};
NAMES(CenteredGridLayoutGroup::Corner, UpperLeft, UpperRight, LowerLeft, LowerRight)
NAMES(CenteredGridLayoutGroup::Axis, Horizontal, Vertical)
NAMES(CenteredGridLayoutGroup::Constraint, Flexible, FixedColumnCount, FixedRowCount)
}
