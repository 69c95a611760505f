/*
 * Works out the size and place of a rectangle from its anchors, pivot and offsets whenever asked,
 * so a change in the parent needs no copying down. The setters store their values and report the
 * change: to the object for its place, and to the layout groups around and inside if the size is
 * affected. The public getters of sizes and positions settle pending layout first, while
 * UnsettledSize and ParentBox read the fields as they are.
 */
#include "Rectangle.h"

REGISTER_COMPONENT(Rectangle)

void Rectangle::OnCreated()
{
    GetObject().PlaceChanged();
}

// Without a rectangle around it the box is empty, so anchors add nothing and SizeDelta alone is
// the size.
Box Rectangle::ParentBox() const
{
    const Object* parent = GetObject().GetParent();
    const Rectangle* outer = parent ? parent->GetRectangle() : nullptr;
    if (!outer)
        return {};
    const Vector2 size = outer->UnsettledSize();
    return {-(outer->Pivot * size), size};
}

Vector2 Rectangle::UnsettledSize() const
{
    // Equal anchors end the climb through the parents. Otherwise, with a parent 400 wide, anchors
    // at 0.25 and 0.75 and a SizeDelta of -20, the width is 200 - 20 = 180.
    if (AnchorMin == AnchorMax)
        return SizeDelta;
    return ParentBox().Size * (AnchorMax - AnchorMin) + SizeDelta;
}

Vector2 Rectangle::PlaceInParent() const
{
    const Box parent = ParentBox();
    // The point between the anchors that corresponds to the pivot; AnchoredPosition counts from
    // there.
    const Vector2 reference = AnchorMin + (AnchorMax - AnchorMin) * Pivot;
    return parent.Min + parent.Size * reference + AnchoredPosition;
}

void Rectangle::SetAnchors(Vector2 min, Vector2 max)
{
    AnchorMin = min;
    AnchorMax = max;
    SizeChanged();
}

void Rectangle::SetPivot(Vector2 pivot)
{
    Pivot = pivot;
    // The size stays the same, so no layout group is told.
    GetObject().PlaceChanged();
}

Vector2 Rectangle::GetAnchoredPosition() const
{
    Layout::Settle();
    return AnchoredPosition;
}

void Rectangle::SetAnchoredPosition(Vector2 position)
{
    if (position == AnchoredPosition)
        return;
    AnchoredPosition = position;
    GetObject().PlaceChanged();
}

Vector2 Rectangle::GetSizeDelta() const
{
    Layout::Settle();
    return SizeDelta;
}

void Rectangle::SetSizeDelta(Vector2 size)
{
    if (size == SizeDelta)
        return;
    SizeDelta = size;
    SizeChanged();
}

Vector2 Rectangle::GetSize() const
{
    Layout::Settle();
    return UnsettledSize();
}

void Rectangle::SetSize(Vector2 size)
{
    // The reverse of UnsettledSize: what the anchors already give is taken off.
    SetSizeDelta(size - ParentBox().Size * (AnchorMax - AnchorMin));
}

Box Rectangle::GetLocalBox() const
{
    const Vector2 size = GetSize();
    return {-(Pivot * size), size};
}

Box Rectangle::GetWorldBox() const
{
    const Box local = GetLocalBox();
    const Placement& world = GetObject().GetWorld();
    const Vector2 corners[] = {world.Apply(local.Min), world.Apply(local.Max()),
                               world.Apply({local.Min.X, local.Max().Y}), world.Apply({local.Max().X, local.Min.Y})};
    Vector2 low = corners[0];
    Vector2 high = corners[0];
    for (const Vector2 corner : corners)
    {
        low = {std::min(low.X, corner.X), std::min(low.Y, corner.Y)};
        high = {std::max(high.X, corner.X), std::max(high.Y, corner.Y)};
    }
    return {low, high - low};
}

bool Rectangle::Contains(Vector2 worldPoint) const
{
    const Placement& world = GetObject().GetWorld();
    // A scale of zero makes the determinant zero, and such a placement can't be undone.
    const bool isShrunkToNothing = world.A * world.D == world.B * world.C;
    return !isShrunkToNothing && GetLocalBox().Contains(world.Undo(worldPoint));
}

void Rectangle::Stretch(float left, float bottom, float right, float top)
{
    AnchorMin = {0, 0};
    AnchorMax = {1, 1};
    SizeDelta = {-left - right, -bottom - top};
    const Vector2 low{left, bottom};
    // With left 10, right 30 and a pivot of 0.5, SizeDelta.X is -40 and the position 10 - 20 =
    // -10, which puts the left edge 10 inside the parent.
    AnchoredPosition = low + SizeDelta * Pivot;
    SizeChanged();
}

void Rectangle::PlaceAt(const Box& inParent)
{
    const Vector2 delta = inParent.Size - ParentBox().Size * (AnchorMax - AnchorMin);
    const bool isResized = delta != SizeDelta;
    SizeDelta = delta;
    // Moves by the difference between where the pivot should be and where it is now.
    AnchoredPosition += inParent.Min + inParent.Size * Pivot - PlaceInParent();
    GetObject().PlaceChanged();
    // Only groups inside are told. Telling the parent's group, which calls this for its children,
    // would queue it again for its own work.
    if (isResized)
        InsideChanged();
}

void Rectangle::SizeChanged()
{
    GetObject().PlaceChanged();
    if (const Object* parent = GetObject().GetParent())
        Layout::ChildrenChanged(*parent);
    InsideChanged();
}

// Goes down only through stretched children, as those with equal anchors keep their size when the
// parent's changes.
void Rectangle::InsideChanged()
{
    if (_arranger)
        Layout::Invalidate(*_arranger);
    for (const Object* child : GetObject().GetChildren())
        if (Rectangle* inner = child->GetRectangle(); inner && inner->AnchorMin != inner->AnchorMax)
            inner->InsideChanged();
}
