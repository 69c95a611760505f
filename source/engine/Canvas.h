#pragma once

#include "Component.h"
#include "Rectangle.h"

// The root of a piece of interface. Its world is the screen, in pixels from the centre: a canvas scales its own units to
// that. Later children are in front; canvases are sorted by layer and order, and drawn over the cameras' pictures unless
// they belong to one.
class Canvas : public Component
{
public:
    Vector2 Reference{1080, 1920}; // the size it was designed for, in its own units
    float MatchHeight = 0;         // 0 fits the width to the screen, 1 the height, between them a mix
    std::string SortingLayer = "UI";
    int Order = 0;
    Ref<class Camera> DrawnBy;     // takes the place of that camera's pictures in depth

    float GetScale() const;        // screen pixels for each of its units
    Vector2 ScreenToWorld(Vector2 pixel) const;
    Vector2 WorldToScreen(Vector2 point) const;
    static Canvas* Of(const Object& object); // the nearest above

    void OnCreated() override;
    // A disabled canvas neither draws nor takes clicks; everything else below it goes on.

private:
    FIELDS(Reference, MatchHeight, SortingLayer, Order, DrawnBy)
};

// Fades and blocks all that is below it.
class CanvasGroup : public Component
{
public:
    float Alpha = 1;
    bool IsInteractable = true;
    bool StopsClicks = true;

private:
    FIELDS(Alpha, IsInteractable, StopsClicks)
};
