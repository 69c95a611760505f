/*
 * Places the active children of an object in a grid, anew in each LateUpdate(). Place() hands
 * their number to Arrange(), which asks ChooseShape() how many cells go into a line and works out
 * the lines from that. GetStart() then aligns a block of cells within the padding. Places are
 * measured downwards from the upper left corner until Place() turns them into boxes whose Y grows
 * upwards.
 */
#include "CenteredGridLayoutGroup.h"

#include "engine/interface/Rectangle.h"

#include <algorithm>
#include <cmath>
#include <limits>

REGISTER_COMPONENT(Common::CenteredGridLayoutGroup)

namespace Common
{
namespace
{
int CountFitting(float room, float cell, float spacing)
{
    // Avoids dividing by zero; Arrange() cuts the huge number down to the cell count.
    if (cell + spacing <= 0)
        return std::numeric_limits<int>::max();
    // Spacing is added because the last cell needs no gap: 320 of room with cells of 100 and gaps
    // of 10 gives 330 / 110 = 3. The 0.001 keeps rounding errors from losing a cell that just
    // fits.
    return std::max(1, static_cast<int>(std::floor((room + spacing + 0.001f) / (cell + spacing))));
}

int LinesFor(int count, int perLine)
{
    return count / perLine + (count % perLine != 0);
}
}

CenteredGridLayoutGroup::Shape CenteredGridLayoutGroup::FitInto(Vector2 size) const
{
    return {CountFitting(size.X - _left - _right, _cellSize.X, _spacing.X),
            CountFitting(size.Y - _top - _bottom, _cellSize.Y, _spacing.Y)};
}

void CenteredGridLayoutGroup::Balance(Shape& shape, int count) const
{
    // Seven cells have a side of 2.65, so a line holds at most 3 and they stand as 3, 3 and 1.
    // Only the limit along the start axis counts, as Arrange() computes the number of lines
    // itself.
    const double side = std::sqrt(count);
    const int more = static_cast<int>(std::ceil(side));
    const int fewer = static_cast<int>(std::floor(side));
    const bool isHorizontal = _startAxis == Axis::Horizontal;
    if (shape.Columns > 1)
        shape.Columns = std::min(shape.Columns, isHorizontal ? more : fewer);
    if (shape.Rows > 1)
        shape.Rows = std::min(shape.Rows, isHorizontal ? fewer : more);
}

CenteredGridLayoutGroup::Shape CenteredGridLayoutGroup::ChooseShape(int count, Vector2 size) const
{
    const int given = std::max(1, _constraintCount);
    if (_constraint == Constraint::FixedColumnCount)
        return {given, LinesFor(count, given)};
    if (_constraint == Constraint::FixedRowCount)
        return {LinesFor(count, given), given};
    Shape shape = FitInto(size);
    if (m_FlexibleConstraintBalanced)
        Balance(shape, count);
    return shape;
}

Vector2 CenteredGridLayoutGroup::GetStart(Shape cells, Vector2 size) const
{
    const Vector2 step = _cellSize + _spacing;
    // Two cells of 100 with a gap of 10 take 210; centred in 320 of room, they start 55 from the
    // padding.
    const Vector2 taken{static_cast<float>(cells.Columns) * step.X - _spacing.X,
                        static_cast<float>(cells.Rows) * step.Y - _spacing.Y};
    const Vector2 room = size - Vector2{_left + _right, _top + _bottom};
    return Vector2{_left, _top} + (room - taken) * _childAlignment;
}

// Lines run along the start axis. What the chosen shape can't hold goes into further lines.
std::vector<Vector2> CenteredGridLayoutGroup::Arrange(int count, Vector2 size) const
{
    if (count <= 0)
        return {};
    const bool isHorizontal = _startAxis == Axis::Horizontal;
    const Shape chosen = ChooseShape(count, size);
    // With room for five but only two cells, a line is two long, so that alignment sees no empty
    // places.
    const int perLine = std::clamp(isHorizontal ? chosen.Columns : chosen.Rows, 1, count);
    const int lines = LinesFor(count, perLine);
    const int inLastLine = count % perLine;
    const Shape whole = isHorizontal ? Shape{perLine, lines} : Shape{lines, perLine};
    // Differs from a full line only along the start axis, so it keeps its place among the others.
    // The seventh cell in lines of three stands alone: centred in a width of 300, with cells of
    // 100 and no gaps or padding, it starts at 100.
    const Shape last = isHorizontal ? Shape{inLastLine, lines} : Shape{lines, inLastLine};

    std::vector<Vector2> places;
    for (int index = 0; index < count; ++index)
    {
        int column = isHorizontal ? index % perLine : index / perLine;
        int row = isHorizontal ? index / perLine : index % perLine;
        const bool isLast = index >= count - inLastLine;
        const Shape line = isLast ? last : whole;
        if (_startCorner == Corner::UpperRight || _startCorner == Corner::LowerRight)
            column = line.Columns - 1 - column;
        if (_startCorner == Corner::LowerLeft || _startCorner == Corner::LowerRight)
            row = line.Rows - 1 - row;
        const Vector2 cell{static_cast<float>(column), static_cast<float>(row)};
        places.push_back(GetStart(line, size) + (_cellSize + _spacing) * cell);
    }
    return places;
}

void CenteredGridLayoutGroup::Place()
{
    if (!GetObject().GetRectangle())
        return;
    std::vector<Rectangle*> cells;
    for (const Object* child : GetObject().GetChildren())
        if (child->IsActiveSelf() && !child->IsDestroyed() && child->GetRectangle())
            cells.push_back(child->GetRectangle());
    const Box own = GetObject().GetRectangle()->GetLocalBox();
    const std::vector<Vector2> places = Arrange(static_cast<int>(cells.size()), own.Size);
    for (std::size_t index = 0; index < cells.size(); ++index)
    {
        const Vector2 place = places[index];
        // A box starts at its lower edge: in a height of 300, a top row 100 high goes to 200.
        cells[index]->PlaceAt({{own.Min.X + place.X, own.Min.Y + own.Size.Y - place.Y - _cellSize.Y}, _cellSize});
    }
}
}
