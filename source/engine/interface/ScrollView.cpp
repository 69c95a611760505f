/*
 * Moves a content rectangle within its parent's rectangle, the view, by finger, wheel or code.
 * Drag feeds BeginDrag and ContinueDrag, which shift the content and keep a smoothed Velocity;
 * Release leads to EndDrag, which leaves that Velocity in place when there is inertia. Scroll only
 * changes Velocity, and LateUpdate turns it into movement and slows it down. Dragging, gliding and
 * SetNormalizedPosition go through MoveContent, which keeps the limits and calls Moved.
 */
#include "ScrollView.h"

#include "Canvas.h"
#include "Input.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(ScrollView)

namespace
{
constexpr float SpeedKeptPerSecond = 0.1f;
constexpr float SlowestSpeed = 10;
constexpr float SpeedToAimAt = 200; // a glance later it is still under the finger
constexpr float SpeedOfNotch = 700;
constexpr float SpeedMemory = 0.06f; // seconds of the finger's way that count for the throw

// Where the content's lower edge may be: one that fits stays where it is.
float Limit(float edge, float current, float contentLength, float viewStart, float viewLength)
{
    // This also keeps the bounds of the clamp below in order: they would cross for content shorter
    // than the view.
    if (contentLength <= viewLength)
        return current;
    // With a view from 0 to 100 and content 300 long, the lower edge may lie from -200 to 0.
    return std::clamp(edge, viewStart + viewLength - contentLength, viewStart);
}
}

Box ScrollView::GetView() const
{
    const Object* parent = Content->GetObject().GetParent();
    const Rectangle* view = parent ? parent->GetRectangle() : nullptr;
    return view ? view->GetLocalBox() : Box{};
}

Box ScrollView::GetContent() const
{
    const Box own = Content->GetLocalBox();
    return {Content->GetObject().GetLocalPosition() + own.Min, own.Size};
}

Vector2 ScrollView::GetNormalizedPosition() const
{
    if (!Content)
        return {0, 1};
    const Box view = GetView();
    const Box content = GetContent();
    const Vector2 hidden = content.Size - view.Size;
    const Vector2 below = view.Min - content.Min;
    // With 200 hidden and the content's edge 150 below the view's, this gives 0.75. An axis that
    // hides nothing reports its left or top end.
    return {hidden.X > 0 ? std::clamp(below.X / hidden.X, 0.0f, 1.0f) : 0,
            hidden.Y > 0 ? std::clamp(below.Y / hidden.Y, 0.0f, 1.0f) : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position)
{
    if (!Content)
        return;
    StopMoving();
    const Box view = GetView();
    const Box content = GetContent();
    // The reverse of GetNormalizedPosition, as a way from where the content is now. MoveContent
    // ignores an axis that is switched off.
    MoveContent(view.Min - position * (content.Size - view.Size) - content.Min);
}

void ScrollView::StopMoving()
{
    Velocity = {};
}

bool ScrollView::IsRunning() const
{
    return Velocity.Length() > SpeedToAimAt;
}

ScrollView* ScrollView::FindMoving(const Object& carried)
{
    for (const Object* object = &carried; object; object = object->GetParent())
        if (auto* view = object->Get<ScrollView>(); view && view->MayBeUsed() && view->Velocity != Vector2{})
            return view;
    return nullptr;
}

bool ScrollView::Scroll(float notches)
{
    if (!Content || !IsVertical || GetContent().Size.Y <= GetView().Size.Y)
        return false;
    // A positive notch makes Velocity.Y negative, so equal signs mean that the content is running
    // against the wheel.
    if (Velocity.Y * notches > 0)
        StopMoving(); // it turns back at once
    Velocity.Y -= notches * SpeedOfNotch;
    return true;
}

bool ScrollView::MoveContent(Vector2 way)
{
    if (!Content)
        return false;
    const Box view = GetView();
    const Box content = GetContent();
    Vector2 to = content.Min;
    if (IsHorizontal)
        to.X = Limit(to.X + way.X, to.X, content.Size.X, view.Min.X, view.Size.X);
    if (IsVertical)
        to.Y = Limit(to.Y + way.Y, to.Y, content.Size.Y, view.Min.Y, view.Size.Y);
    if (to == content.Min)
        return false;
    // The difference is measured in the parent's space and added to the anchored position, so the
    // anchors stay as they are.
    Content->SetAnchoredPosition(Content->GetAnchoredPosition() + to - content.Min);
    Moved();
    return true;
}

Control::Claim ScrollView::ClaimDrag(Vector2 way) const
{
    const bool isSideways = std::abs(way.X) >= std::abs(way.Y);
    return way != Vector2{} && (isSideways ? IsHorizontal : IsVertical) ? Claim::Wanted : Claim::IfNoOther;
}

Vector2 ScrollView::FingerOnCanvas() const
{
    const Canvas* canvas = Canvas::Of(GetObject());
    return Canvas::ScreenToWorld(Input::GetPosition()) / (canvas ? canvas->GetScale() : 1);
}

void ScrollView::Press()
{
    StopMoving();
}

void ScrollView::Drag(Vector2 screenMovement)
{
    const Canvas* canvas = Canvas::Of(GetObject());
    _lastMovement = screenMovement / (canvas ? canvas->GetScale() : 1);
    // Only the first movement after a press begins a drag, at the place the finger had before it.
    // The same movement then goes on to ContinueDrag, so none of it is lost.
    if (!std::exchange(_isDragged, true))
        BeginDrag(FingerOnCanvas() - _lastMovement);
    ContinueDrag(FingerOnCanvas(), _lastMovement);
}

void ScrollView::Release(bool)
{
    if (std::exchange(_isDragged, false))
        EndDrag(FingerOnCanvas(), _lastMovement);
}

void ScrollView::OnDisabled()
{
    // A Release that comes after this no longer calls EndDrag.
    _isDragged = false;
    StopMoving();
}

void ScrollView::BeginDrag(Vector2)
{
    StopMoving();
}

void ScrollView::ContinueDrag(Vector2, Vector2 movement)
{
    MoveContent(movement);
    // A running average of the speed: a frame of 0.015 seconds counts for a quarter. Without frame
    // time there is no speed to measure.
    if (const float time = Clock::GetUnscaledFrameTime(); time > 0)
        Velocity = Lerp(Velocity, movement / time, time / SpeedMemory);
}

void ScrollView::EndDrag(Vector2, Vector2)
{
    if (!HasInertia)
        StopMoving();
}

void ScrollView::LateUpdate()
{
    if (Velocity == Vector2{})
        return;
    const float time = Clock::GetUnscaledFrameTime();
    // While the finger is down ContinueDrag moves the content, so Velocity is only kept for later.
    if (_isDragged)
    {
        if (Input::GetPhase() == TouchPhase::Still) // a finger that rests throws nothing
            Velocity = Lerp(Velocity, {}, time / SpeedMemory);
        return;
    }
    const bool isMoving = MoveContent(Velocity * time);
    // The power makes the slowing independent of the frame rate: a speed of 1000 is 100 after one
    // second and 10 after two.
    Velocity *= std::pow(SpeedKeptPerSecond, time);
    if (!isMoving || Velocity.Length() < SlowestSpeed)
        StopMoving();
}
