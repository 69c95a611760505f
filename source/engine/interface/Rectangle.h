#pragma once

#include "Layout.h"
#include "engine/core/Vector.h"
#include "engine/world/Component.h"

// The place of an interface object inside its parent's rectangle. Anchors are shares of the parent; between equal
// anchors SizeDelta is the size, between different ones it is what the rectangle exceeds the stretch by.
// Reading a place or size first settles all pending layout.
class Rectangle : public Component
{
public:
    Vector2 GetAnchorMin() const { return AnchorMin; }
    Vector2 GetAnchorMax() const { return AnchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    Vector2 GetPivot() const { return Pivot; }
    void SetPivot(Vector2 pivot);
    Vector2 GetAnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);
    Vector2 GetSizeDelta() const;
    void SetSizeDelta(Vector2 size);

    Vector2 GetSize() const;    // in its own units
    void SetSize(Vector2 size); // whatever the anchors are
    Box GetLocalBox() const;    // relative to the pivot
    Box GetWorldBox() const;    // upright box around the four corners
    bool Contains(Vector2 worldPoint) const;
    // Fills the parent up to the given distances.
    void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);
    // Takes a place and size that are given as the parent sees them, whatever the anchors are.
    void PlaceAt(const Box& inParent);

    void OnCreated() override;

private:
    friend class Object;
    friend class Layout;
    friend class LayoutGroup;
    friend class TemplateReader;

    Vector2 AnchorMin{0.5f, 0.5f};
    Vector2 AnchorMax{0.5f, 0.5f};
    Vector2 Pivot{0.5f, 0.5f};
    Vector2 AnchoredPosition;
    Vector2 SizeDelta{100, 100};
    Component* _arranger = nullptr; // the working layout group on the same object

    Vector2 PlaceInParent() const; // of the pivot, from the parent's pivot
    Vector2 UnsettledSize() const;
    Box ParentBox() const;
    void SizeChanged(); // tells the layout groups around and below
    void InsideChanged();

    FIELDS(AnchorMin, AnchorMax, Pivot, AnchoredPosition, SizeDelta)
};
