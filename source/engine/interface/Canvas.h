#pragma once

#include "Rectangle.h"
#include "engine/drawing/Layers.h"
#include "engine/world/Component.h"

// The root of a piece of interface. Its world is the screen, in pixels from the centre: a canvas scales its own units to
// that. Later children are in front; canvases are sorted by layer and order, and drawn over the cameras' pictures unless
// they belong to one. A canvas inside another one keeps its own place and size; with another layer or order than the
// outer one it is sorted apart, else it is drawn where it stands.
class Canvas : public Component
{
public:
    Vector2 Reference{1080, 1920}; // the size it was designed for, in its own units
    float MatchHeight = 0;         // 0 fits the width to the screen, 1 the height, between them a mix
    SortingLayerName SortingLayer = "UI";
    int Order = 0;
    Ref<class Camera> DrawnBy; // takes the place of that camera's pictures in depth

    float GetScale() const; // screen pixels for each of its units
    static Vector2 ScreenToWorld(Vector2 pixel);
    static Vector2 WorldToScreen(Vector2 point);
    static Canvas* Of(const Object& object);     // the nearest above
    static bool IsShownAt(const Object& object); // every canvas around it is enabled

    // The shown canvases that are sorted apart, the farthest first. Drawing and clicks both follow this.
    static std::vector<Canvas*> InDrawingOrder();
    bool IsSortedApart() const;

    void FitToScreen(); // after a change of its reference

    void OnCreated() override;
    void BeginDrawing(Drawing& drawing) const override;
    // A disabled canvas neither draws nor takes clicks; everything else below it goes on.

private:
    Canvas* GetOuter() const;

    FIELDS(Reference, MatchHeight, SortingLayer, Order, DrawnBy)
};
