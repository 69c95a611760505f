#pragma once

#include "Rectangle.h"
#include "engine/world/Component.h"

// Places its active children in a row from the left, a column from the top, or a grid. It does so by itself when a child
// comes, goes or changes its size; after changing one of the fields here, call Invalidate.
class LayoutGroup : public Component
{
public:
    enum class Direction
    {
        Row,
        Column,
        Grid
    };
    Direction Way = Direction::Row;
    float Spacing = 0;
    float Left = 0, Right = 0, Top = 0, Bottom = 0; // padding, may be negative
    Vector2 Align{0.5f, 0.5f};                      // of the whole in the rectangle; (0, 1) is the top left
    bool StretchesAcross = false;                   // children get its width (column) or height (row)
    bool SharesLength = false;  // children share what is left of its length by their flexible shares, else equally
    bool FitsItself = false;    // it takes on the size that its children need
    Vector2 CellSize{100, 100}; // grid

    void Place(); // now; otherwise before anyone looks
    void Invalidate();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Item;

    std::vector<Item> CollectItems() const;
    Box GetInside() const; // without the padding
    void PlaceLine(std::vector<Item>& items);
    void PlaceGrid(std::vector<Item>& items);
    void ShareLength(std::vector<Item>& items, float length, int axis) const;
    void FitTo(Vector2 needed);

    FIELDS(Way, Spacing, Left, Right, Top, Bottom, Align, StretchesAcross, SharesLength, FitsItself, CellSize)
};
NAMES(LayoutGroup::Direction, Row, Column, Grid)
