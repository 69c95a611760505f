/*
 * Turns the phases of one touch into presses, drags and clicks on controls. Step runs Begin, Move
 * and End, which share the grip: Begin fills it, Move may hand it to another control for a drag,
 * and End decides about the click and lets go of the control. The rest of the grip outlives End
 * until a step without a touch clears it, so GetTap and BeganOnControl still answer in between.
 * PressKey and Scroll leave the grip alone.
 */
#include "Pointer.h"

#include "Input.h"
#include "InputField.h"
#include "Picking.h"
#include "ScrollView.h"
#include "Tap.h"
#include "engine/core/Guard.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Phases.h"
#include "engine/world/World.h"

namespace
{
// On a screen 1000 pixels wide, a drag begins beyond 15 pixels.
constexpr float DragBegins = 0.015f; // share of the screen's width that a tap may tremble

// Start stays fixed to measure the whole way, while Last follows the finger to give the step
// between two moves.
struct Grip
{
    Ref<Control> Held;
    bool BeganOnControl = false;
    bool IsDragging = false;
    bool IsHasty = false; // the button gives way, but does nothing; it may be dragged
    Vector2 Start;
    Vector2 Last;
    ::Tap Tap;
};
Grip grip;
AT_START(Phases::AddReset([] { grip = {}; }));

// A listener's error is its own.
template <class... Parameters>
void Tell(void (Control::*what)(Parameters...), std::type_identity_t<Parameters>... arguments)
{
    // Checked at each message, since the control may have become unusable since the press.
    Control* control = grip.Held;
    if (!control || !control->MayBeUsed())
        return;
    World::Start();
    Guard([&] { (control->*what)(arguments...); }, [&] { return control->GetObject().GetPath() + ": a click"; });
}

// What a running list carries under the finger isn't meant: the press stops the list.
Control* FindPressed(Vector2 position)
{
    Control* control = Picking::ControlAt(position);
    ScrollView* list = control ? ScrollView::FindMoving(control->GetObject()) : nullptr;
    return list && list->IsRunning() ? list : control;
}

void Begin()
{
    const Vector2 position = Input::GetPosition();
    Control* control = FindPressed(position);
    const Tap tap = Tap::Begin(position);
    const bool isHasty = control ? !tap.MayCost(*control) : !tap.MeansBoard();
    // Filled before any listener runs, so that one asking about the current press doesn't get the
    // previous one.
    grip = {control, control || isHasty, false, isHasty, position, position, tap};
    // The old field gives up the focus before the new control hears of its press. Pressing the
    // focused field itself keeps the focus.
    if (InputField* field = InputField::GetFocused(); field && field != control)
        field->LeaveFocus();
    // An empty way asks whether the control wants the drag at once, without the finger first
    // passing the threshold.
    grip.IsDragging = control && control->ClaimDrag({}) == Control::Claim::Wanted;
    Tell(&Control::Press);
}

// Walks outwards from the pressed control. The first that wants the drag gets it, even past an
// inner one that would take it only if no other did; of those, the innermost is kept as the
// fallback.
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
    // The first control is released without a click before the grip changes hands, as Tell speaks
    // to whichever control is held. Without a taker nothing changes, and the next move asks again.
    Tell(&Control::Release, false);
    grip.Held = taker;
    Tell(&Control::Press);
}

void Move()
{
    const Vector2 position = Input::GetPosition();
    if (!grip.Held || position == grip.Last)
        return;
    // Measured from the start, so a slow drag of many small steps also passes the threshold.
    const Vector2 way = position - grip.Start;
    if (!grip.IsDragging && way.Length() > DragBegins * Screen::GetSize().X)
        BeginDrag(way);
    if (grip.IsDragging)
        Tell(&Control::Drag, position - grip.Last);
    grip.Last = position;
}

void End(bool mayClick)
{
    Control* held = grip.Held;
    const bool isTap = Tap::IsOnePlace(grip.Start, Input::GetPosition());
    // A finger that has wandered can still click a control that costs nothing; any other needs
    // press and release in one place.
    const bool isMeant = held && !grip.IsHasty && (isTap || held->Costs == Cost::Nothing);
    const bool clicks = mayClick && isMeant && Picking::ControlAt(Input::GetPosition()) == held;
    const bool isTooEarly = held && grip.IsHasty && grip.Tap.Expects(held->ReadySince());
    if (isTap && !isTooEarly) // else he knows what he wants, and may try again
        grip.Tap.End(clicks && held->MayBeUsed());
    if (held && grip.IsDragging)
        Tap::NoteSwipe();
    // Told even when there is no click, so that a pressed control is let go in every case.
    Tell(&Control::Release, clicks);
    grip.Held = nullptr;
}
}

bool Pointer::BeganOnControl()
{
    return grip.BeganOnControl;
}

const Tap& Pointer::GetTap()
{
    return grip.Tap;
}

// Goes through the same check for haste as a finger, but sends only the release, and nothing at
// all if the tap isn't meant.
void Pointer::PressKey(Control& control)
{
    constexpr Vector2 besideTheScreen{-1e6f, -1e6f};
    const Tap tap = Tap::Begin(besideTheScreen);
    const bool isMeant = tap.MayCost(control);
    tap.End(isMeant);
    if (isMeant)
        control.Release(true);
}

void Pointer::Scroll(float notches)
{
    const Control* control = Picking::ControlAt(Input::GetPosition());
    // The innermost list that accepts the turn takes it; one that returns false passes it on to
    // the lists around it.
    for (const Object* object = control ? &control->GetObject() : nullptr; object; object = object->GetParent())
        if (ScrollView* view = object->Get<ScrollView>(); view && view->MayBeUsed() && view->Scroll(notches))
            return;
}

void Pointer::Step()
{
    Tap::NoteWindow(World::HasFocus());
    switch (Input::GetPhase())
    {
    case TouchPhase::None: grip = {}; break;
    case TouchPhase::Began: Begin(); break;
    case TouchPhase::Moved:
    case TouchPhase::Still: Move(); break;
    case TouchPhase::Ended:
        // The last movement is delivered before the release, so a drag ends where the finger left
        // the screen.
        Move();
        End(true);
        break;
    case TouchPhase::Cancelled: End(false); break;
    }
}
