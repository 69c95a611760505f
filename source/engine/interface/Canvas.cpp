/*
 * Fits outermost canvases to the screen and sorts canvases for drawing and clicks. A canvas with
 * no other around it takes its scale from the screen, and its size is the screen divided by that
 * scale; an inner one passes the question outwards.
 */
#include "Canvas.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Layers.h"
#include "engine/drawing/Screen.h"
#include "engine/world/World.h"

#include <limits>
#include <tuple>

REGISTER_COMPONENT(Canvas)

namespace
{
auto SortingKey(const Canvas& canvas)
{
    // Without a camera the depth is the largest there is, so such a canvas comes after those of
    // the cameras. A layer that isn't found counts as 0.
    const int camera = canvas.DrawnBy ? canvas.DrawnBy->Depth : std::numeric_limits<int>::max();
    return std::tuple(camera, Layers::FindSorting(canvas.SortingLayer).value_or(0), canvas.Order);
}
}

void Canvas::OnCreated()
{
    // FitToScreen follows the rectangle without a check, so it has to be there first.
    if (!GetObject().GetRectangle())
        GetObject().Add<Rectangle>();
    if (!GetOuter())
        FitToScreen();
}

void Canvas::FitToScreen()
{
    const float scale = GetScale();
    Rectangle& rectangle = *GetObject().GetRectangle();
    rectangle.SetPivot({0.5f, 0.5f});
    rectangle.SetSize(Screen::GetSize() / scale);
    GetObject().SetLocalScale(scale);
    GetObject().SetPosition({0, 0});
}

float Canvas::GetScale() const
{
    if (const Canvas* outer = GetOuter())
        return outer->GetScale();
    const Vector2 screen = Screen::GetSize();
    // For a reference of 1080 x 1920 on a screen of 1080 x 2400, a MatchHeight of 0 gives 1 and a
    // size of 1080 x 2400; 1 gives 1.25 and 864 x 1920.
    return std::pow(screen.X / Reference.X, 1 - MatchHeight) * std::pow(screen.Y / Reference.Y, MatchHeight);
}

Vector2 Canvas::ScreenToWorld(Vector2 pixel)
{
    return pixel - Screen::GetSize() * 0.5f;
}

Vector2 Canvas::WorldToScreen(Vector2 point)
{
    return point + Screen::GetSize() * 0.5f;
}

Canvas* Canvas::Of(const Object& object)
{
    return object.GetInParents<Canvas>();
}

Canvas* Canvas::GetOuter() const
{
    const Object* parent = GetObject().GetParent();
    return parent ? Of(*parent) : nullptr;
}

bool Canvas::IsShownAt(const Object& object)
{
    for (const Canvas* canvas = Of(object); canvas; canvas = canvas->GetOuter())
        if (!canvas->IsWorking())
            return false;
    // Also reached by an object with no canvas above it.
    return true;
}

bool Canvas::IsSortedApart() const
{
    const Canvas* outer = GetOuter();
    return !outer || outer->Order != Order || outer->SortingLayer != SortingLayer;
}

std::vector<Canvas*> Canvas::InDrawingOrder()
{
    std::vector<Canvas*> shown;
    for (Canvas* canvas : World::All<Canvas>())
        if (canvas->IsSortedApart() && IsShownAt(canvas->GetObject()))
            shown.push_back(canvas);
    // Stable, so canvases with equal keys keep the order in which the world lists them.
    std::stable_sort(shown.begin(), shown.end(),
                     [](const Canvas* a, const Canvas* b) { return SortingKey(*a) < SortingKey(*b); });
    return shown;
}

void Canvas::BeginDrawing(Drawing& drawing) const
{
    drawing.EnterCanvas(*this);
}
