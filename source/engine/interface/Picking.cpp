/*
 * Finds what lies under a point of the screen and whether an object can be seen or tapped. At
 * turns the point into world units and walks the canvases from the last drawn to the first, and
 * Collect gathers the objects of each from front to back. ControlAt and FindCover judge by the
 * first hit alone, so whatever is in front hides the rest. IsShown doesn't use the hits, as a
 * covered object still counts as shown.
 */
#include "Picking.h"

#include "Canvas.h"
#include "CanvasGroup.h"
#include "Control.h"
#include "Graphic.h"
#include "RectangleMask.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"

namespace
{
// A working control stops the point even without a graphic; a graphic does so only if it is set
// to.
bool IsInTheWay(const Object& object, Vector2 point)
{
    const Rectangle* rectangle = object.GetRectangle();
    if (!rectangle || !rectangle->Contains(point))
        return false;
    if (const Control* control = object.Get<Control>(); control && control->IsWorking())
        return true;
    const Graphic* graphic = object.Get<Graphic>();
    return graphic && graphic->IsWorking() && graphic->StopsClicks;
}

// Where this holds, Collect drops the object with everything below it. For a mask that is any
// point outside its rectangle, so children cut off by it can't be hit there.
bool LetsThrough(const Object& object, Vector2 point)
{
    const CanvasGroup* group = object.Get<CanvasGroup>();
    if (group && group->IsEnabled() && !group->StopsClicks)
        return true;
    const RectangleMask* mask = object.Get<RectangleMask>();
    return mask && mask->IsWorking() && object.GetRectangle() && !object.GetRectangle()->Contains(point);
}

// Later children are in front, and all of them in front of their parent.
void Collect(Object& object, Vector2 point, std::vector<Object*>& hits)
{
    if (!object.IsActive() || object.IsDestroyed() || LetsThrough(object, point))
        return;
    const auto& children = object.GetChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
    {
        // A canvas that is sorted apart has its own turn in the drawing order, so it must not be
        // collected at its parent's depth. One that isn't working hides its children from the
        // point.
        const Canvas* canvas = (*child)->Get<Canvas>();
        if (!canvas || (canvas->IsWorking() && !canvas->IsSortedApart()))
            Collect(**child, point, hits);
    }
    if (IsInTheWay(object, point))
        hits.push_back(&object);
}

// A canvas that is sorted apart still obeys the groups and masks around it.
bool IsReachable(const Canvas& canvas, Vector2 point)
{
    // Starts at the parent, since Collect tests the canvas's own object.
    for (const Object* outer = canvas.GetObject().GetParent(); outer; outer = outer->GetParent())
        if (LetsThrough(*outer, point))
            return false;
    return true;
}
}

std::vector<Object*> Picking::At(Vector2 screenPoint)
{
    const Vector2 point = Canvas::ScreenToWorld(screenPoint);
    std::vector<Object*> hits;
    const std::vector<Canvas*> canvases = Canvas::InDrawingOrder();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if (IsReachable(**canvas, point))
            Collect((*canvas)->GetObject(), point, hits);
    return hits;
}

// A label in front of its button leads up to the button. A picture that stops clicks and belongs
// to no control gives none, even with a button right behind it.
Control* Picking::ControlAt(Vector2 screenPoint)
{
    const std::vector<Object*> hits = At(screenPoint);
    return hits.empty() ? nullptr : hits.front()->GetInParents<Control>();
}

Vector2 Picking::CenterOf(const Object& object)
{
    // The middle of the box, not the pivot: with pivot {0, 0} and size {100, 40} it is the local
    // point {50, 20}. Objects without a rectangle are seen through the main camera, and without a
    // camera the result is the corner {0, 0}.
    if (const Rectangle* rectangle = object.GetRectangle())
        return Canvas::WorldToScreen(object.ToWorld(rectangle->GetLocalBox().Center()));
    const Camera* camera = Camera::GetMain();
    return camera ? camera->WorldToScreen(object.GetPosition()) : Vector2{};
}

Object* Picking::FindCover(const Object& object)
{
    const std::vector<Object*> hits = At(CenterOf(object));
    if (hits.empty())
        return nullptr;
    // Its own label or picture is no cover, nor is the button that a label belongs to.
    Object& top = *hits.front();
    const Control* meant = object.GetInParents<Control>();
    // The check of meant matters: two objects without a control would otherwise count as parts of
    // the same one.
    const bool isFree = top.IsInside(object) || (meant && top.GetInParents<Control>() == meant);
    return isFree ? nullptr : &top;
}

bool Picking::IsShown(const Object& object)
{
    if (!object.IsActive() || object.IsDestroyed() || !Canvas::IsShownAt(object) || CanvasGroup::AlphaOf(object) <= 0)
        return false;
    if (const Graphic* graphic = object.Get<Graphic>(); graphic && (!graphic->IsWorking() || graphic->Tint.A <= 0))
        return false;
    const Box screen{{0, 0}, Screen::GetSize()};
    const Rectangle* rectangle = object.GetRectangle();
    if (!rectangle)
        return screen.Contains(CenterOf(object));
    // Overlapping is enough, so a rectangle that is partly off the screen counts as shown.
    const Box box = rectangle->GetWorldBox();
    return Box{Canvas::WorldToScreen(box.Min), box.Size}.Overlaps(screen);
}
