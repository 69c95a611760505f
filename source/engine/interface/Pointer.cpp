#include "Pointer.h"

#include "Canvas.h"
#include "Control.h"
#include "Input.h"
#include "InputField.h"
#include "Picking.h"
#include "ScrollView.h"
#include "engine/core/Guard.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Clock.h"
#include "engine/world/Phases.h"
#include "engine/world/World.h"

namespace
{
constexpr float DragBegins = 0.015f; // share of the screen's width that a tap may tremble
constexpr float SamePlace = 0.1f;    // and that the taps of a series may lie apart
constexpr double TimeToSee = 0.3;
constexpr double DoubleClick = 0.5;   // without a finger between
constexpr double SlowestSeries = 0.9; // a steady one may be slower than that
constexpr double Unsteadiness = 0.15;

struct Grip
{
    Ref<Control> Held;
    bool BeganOnControl = false;
    bool IsDragging = false;
    Vector2 Start;
    Vector2 Last;
    bool IsHasty = false;
};
Grip grip;

struct Series
{
    Ref<Control> Meant; // by its first tap
    bool GoesOn = false;
    Vector2 LastPlace;
    double LastEnd = -DoubleClick;
    double LastPause = 0; // as long as the taps stay in one place
};
Series series;
AT_START(Phases::AddReset(
    []
    {
        grip = {};
        series = {};
    }));

void FollowSeries(Control* control)
{
    const double pause = Clock::GetRealTime() - series.LastEnd;
    const bool isNear = (Input::GetPosition() - series.LastPlace).Length() < SamePlace * Screen::GetSize().X;
    const bool isSteady = std::abs(pause - series.LastPause) < Unsteadiness;
    series.GoesOn = isNear && (pause < DoubleClick || isSteady);
    if (!series.GoesOn)
        series.Meant = control;
    series.LastPlace = Input::GetPosition();
    series.LastPause = isNear && pause < SlowestSeries ? pause : 0;
}

void Consider(const Control& control)
{
    if (Clock::GetRealTime() - Canvas::ShownSince(control.GetObject()) < TimeToSee)
        series.Meant = nullptr;
    grip.IsHasty = series.Meant != &control;
    if (!grip.IsHasty)
        series.LastPause = 0; // who means what he taps hurries nothing
}

// A listener's error is its own.
template <class... Parameters>
void Tell(void (Control::*what)(Parameters...), std::type_identity_t<Parameters>... arguments)
{
    Control* control = grip.Held;
    if (!control || !control->MayBeUsed())
        return;
    World::Start();
    Guard([&] { (control->*what)(arguments...); }, [&] { return control->GetObject().GetPath() + ": a click"; });
}

void Begin()
{
    Control* control = Picking::ControlAt(Input::GetPosition());
    grip = {control, control != nullptr, false, Input::GetPosition(), Input::GetPosition()};
    FollowSeries(control);
    if (control && control->Costs)
        Consider(*control);
    if (InputField* field = InputField::GetFocused(); field && field != control)
        field->LeaveFocus();
    grip.IsDragging = control && control->ClaimDrag({}) == Control::Claim::Wanted;
    if (!grip.IsHasty)
        Tell(&Control::Press);
}

Control* FindDragTaker(const Control& pressed, Vector2 way)
{
    Control* second = nullptr;
    for (const Object* object = &pressed.GetObject(); object; object = object->GetParent())
    {
        Control* control = object->Get<Control>();
        if (!control || !control->MayBeUsed())
            continue;
        const Control::Claim claim = control->ClaimDrag(way);
        if (claim == Control::Claim::Wanted)
            return control;
        if (claim == Control::Claim::IfNoOther && !second)
            second = control;
    }
    return second;
}

void BeginDrag(Vector2 way)
{
    Control* taker = FindDragTaker(*grip.Held, way);
    if (!taker)
        return;
    grip.IsDragging = true;
    if (taker == grip.Held)
        return;
    Tell(&Control::Release, false);
    grip.Held = taker;
    Tell(&Control::Press);
}

void Move()
{
    const Vector2 position = Input::GetPosition();
    if (!grip.Held || position == grip.Last)
        return;
    const Vector2 way = position - grip.Start;
    if (!grip.IsDragging && way.Length() > DragBegins * Screen::GetSize().X)
        BeginDrag(way);
    if (grip.IsDragging)
        Tell(&Control::Drag, position - grip.Last);
    grip.Last = position;
}

void End(bool mayClick)
{
    const Control* held = grip.Held;
    Tell(&Control::Release, held && mayClick && !grip.IsHasty && Picking::ControlAt(Input::GetPosition()) == held);
    grip.Held = nullptr;
    series.LastEnd = Clock::GetRealTime();
}
}

bool Pointer::BeganOnControl()
{
    return grip.BeganOnControl;
}

bool Pointer::IsRepeated()
{
    return series.GoesOn;
}

void Pointer::ChangeMeaning()
{
    series.Meant = nullptr;
}

void Pointer::Scroll(float notches)
{
    const Control* control = Picking::ControlAt(Input::GetPosition());
    for (const Object* object = control ? &control->GetObject() : nullptr; object; object = object->GetParent())
        if (ScrollView* view = object->Get<ScrollView>(); view && view->MayBeUsed() && view->Scroll(notches))
            return;
}

void Pointer::Step()
{
    switch (Input::GetPhase())
    {
    case TouchPhase::None: grip = {}; break;
    case TouchPhase::Began: Begin(); break;
    case TouchPhase::Moved:
    case TouchPhase::Still: Move(); break;
    case TouchPhase::Ended:
        Move();
        End(true);
        break;
    case TouchPhase::Cancelled: End(false); break;
    }
}
