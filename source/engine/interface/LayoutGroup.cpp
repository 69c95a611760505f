/*
 * Arranges the children of an interface object in a line or a grid. Enabling enters the group as
 * _arranger of its rectangle, and through that pointer later changes of size reach Layout, which
 * queues the group. Place then collects the children as items with the sizes they ask for, and the
 * line or grid method hands each a box by Rectangle::PlaceAt. A group that fits itself resizes its
 * own rectangle first, as alignment depends on that size.
 */
#include "LayoutGroup.h"

#include "LayoutElement.h"

REGISTER_COMPONENT(LayoutGroup)

struct LayoutGroup::Item
{
    Rectangle* Child;
    Vector2 Size;
    Vector2 Flexible;
};

namespace
{
// Gives a reference, so the same code can read and write either axis; 1 - axis is the one across.
float& Along(Vector2& vector, int axis)
{
    return axis == 0 ? vector.X : vector.Y;
}
}

void LayoutGroup::OnEnabled()
{
    if (Rectangle* rectangle = GetObject().GetRectangle())
        rectangle->_arranger = this;
    Invalidate();
}

// Cuts the link from the rectangle, so later changes of size no longer queue this group. The
// children stay where they were last placed.
void LayoutGroup::OnDisabled()
{
    if (Rectangle* rectangle = GetObject().GetRectangle())
        rectangle->_arranger = nullptr;
}

void LayoutGroup::Invalidate()
{
    Layout::Invalidate(*this);
}

void LayoutGroup::Place()
{
    if (!GetObject().GetRectangle())
        return;
    std::vector<Item> items = CollectItems();
    if (Way == Direction::Grid)
        PlaceGrid(items);
    else
        PlaceLine(items);
}

std::vector<LayoutGroup::Item> LayoutGroup::CollectItems() const
{
    std::vector<Item> items;
    for (const Object* child : GetObject().GetChildren())
    {
        Rectangle* rectangle = child->GetRectangle();
        if (!rectangle || !child->IsActiveSelf() || child->IsDestroyed())
            continue;
        Item item{rectangle, rectangle->GetSize(), {}};
        if (const LayoutElement* wish = child->Get<LayoutElement>())
        {
            // An ignored child stays out of sums, gaps and cell counts alike, and keeps its own
            // place.
            if (wish->IsIgnored)
                continue;
            item.Flexible = wish->Flexible;
            // Each side is decided apart: a Preferred of {-1, 40} keeps the child's width and sets
            // its height to 40.
            if (wish->Preferred.X >= 0)
                item.Size.X = wish->Preferred.X;
            if (wish->Preferred.Y >= 0)
                item.Size.Y = wish->Preferred.Y;
        }
        items.push_back(item);
    }
    return items;
}

// In units relative to the group's pivot, as PlaceAt expects. A width of 300 with Left 10 and
// Right 20 leaves 270.
Box LayoutGroup::GetInside() const
{
    const Box own = GetObject().GetRectangle()->GetLocalBox();
    return {own.Min + Vector2{Left, Bottom}, own.Size - Vector2{Left + Right, Bottom + Top}};
}

// Stretched sides belong to the parent.
void LayoutGroup::FitTo(Vector2 needed)
{
    Rectangle& own = *GetObject().GetRectangle();
    const Vector2 stretch = own.GetAnchorMax() - own.GetAnchorMin();
    Vector2 size = own.GetSize();
    if (stretch.X == 0)
        size.X = needed.X + Left + Right;
    if (stretch.Y == 0)
        size.Y = needed.Y + Top + Bottom;
    // A new size queues this group again for another round; an unchanged one returns early in
    // SetSizeDelta, which is how the rounds come to rest.
    own.SetSize(size);
}

// With a length of 300, sizes 50 and 100 and shares 1 and 2, the remaining 150 is split into 50
// and 100, giving 100 and 200. Without shares both would get 150, whatever they asked for. Items
// that are too long together aren't shrunk by shares.
void LayoutGroup::ShareLength(std::vector<Item>& items, float length, int axis) const
{
    float taken = 0;
    float shares = 0;
    for (Item& item : items)
    {
        taken += Along(item.Size, axis);
        shares += Along(item.Flexible, axis);
    }
    for (Item& item : items)
        if (shares > 0)
            Along(item.Size, axis) += std::max(0.0f, length - taken) * Along(item.Flexible, axis) / shares;
        else
            Along(item.Size, axis) = length / static_cast<float>(items.size());
}

void LayoutGroup::PlaceLine(std::vector<Item>& items)
{
    const int axis = Way == Direction::Row ? 0 : 1;
    // The count is unsigned, so it is raised to 1 before the subtraction; no items then give no
    // gaps instead of a huge number.
    const float gaps = Spacing * static_cast<float>(std::max<std::size_t>(items.size(), 1) - 1);
    if (SharesLength && !items.empty())
    {
        Vector2 inside = GetInside().Size;
        ShareLength(items, Along(inside, axis) - gaps, axis);
    }

    Vector2 whole;
    Along(whole, axis) = gaps;
    for (Item& item : items)
    {
        Along(whole, axis) += Along(item.Size, axis);
        Along(whole, 1 - axis) = std::max(Along(whole, 1 - axis), Along(item.Size, 1 - axis));
    }
    if (FitsItself)
    {
        Vector2 needed = whole;
        if (StretchesAcross) // then its own width is what counts
        {
            Vector2 inside = GetInside().Size;
            Along(needed, 1 - axis) = Along(inside, 1 - axis);
        }
        FitTo(needed);
    }

    // Read anew, because FitTo may just have changed the size.
    const Box inside = GetInside();
    Vector2 next = inside.Min + (inside.Size - whole) * Align;
    // Y grows upwards, so a column starts at the upper edge of the whole and each child hangs
    // below the last.
    if (axis == 1)
        next.Y += whole.Y;
    for (const Item& item : items)
    {
        Vector2 size = item.Size;
        if (StretchesAcross)
            (axis == 0 ? size.Y : size.X) = axis == 0 ? inside.Size.Y : inside.Size.X;
        const Vector2 across = inside.Min + (inside.Size - size) * Align;
        if (axis == 0)
        {
            item.Child->PlaceAt({{next.X, across.Y}, size});
            next.X += size.X + Spacing;
        }
        else
        {
            item.Child->PlaceAt({{across.X, next.Y - size.Y}, size});
            next.Y -= size.Y + Spacing;
        }
    }
}

// As many columns as fit; an incomplete last line is aligned like the whole.
void LayoutGroup::PlaceGrid(std::vector<Item>& items)
{
    const int count = static_cast<int>(items.size());
    const Vector2 step = CellSize + Vector2{Spacing, Spacing};
    const float width = GetInside().Size.X;
    // The last column needs no gap after it, hence the added Spacing: a width of 430 with cells of
    // 100 and gaps of 10 gives 440 / 110 = 4 columns. The small addend keeps a rounding error from
    // losing one.
    const int columns = step.X > 0 ? std::max(1, static_cast<int>((width + Spacing) / step.X + 0.001f)) : 1;
    // Rounds up: 10 children in 4 columns need 3 lines.
    const int lines = (count + columns - 1) / columns;
    const float height = std::max(0.0f, static_cast<float>(lines) * step.Y - Spacing);
    if (FitsItself)
        FitTo({width, height});

    const Box inside = GetInside();
    const float top = inside.Min.Y + (inside.Size.Y - height) * Align.Y + height;
    for (int index = 0; index < count; ++index)
    {
        const int line = index / columns;
        // With 10 children in 4 columns the third line holds 2, and its own width decides where it
        // starts.
        const int inLine = std::min(columns, count - line * columns);
        const float lineWidth = static_cast<float>(inLine) * step.X - Spacing;
        const float left = inside.Min.X + (inside.Size.X - lineWidth) * Align.X;
        const Vector2 corner{left + static_cast<float>(index % columns) * step.X,
                             top - static_cast<float>(line) * step.Y - CellSize.Y};
        items[index].Child->PlaceAt({corner, CellSize});
    }
}
