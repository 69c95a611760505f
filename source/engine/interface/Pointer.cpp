#include "Pointer.h"

#include "Control.h"
#include "Input.h"
#include "InputField.h"
#include "Picking.h"
#include "engine/core/Guard.h"
#include "engine/drawing/Screen.h"
#include "engine/world/Phases.h"
#include "engine/world/World.h"

namespace
{
constexpr float DragBegins = 0.015f; // share of the screen's width that a tap may tremble

struct State
{
    Ref<Control> Held;
    bool BeganOnControl = false;
    bool IsDragging = false;
    Vector2 Start;
    Vector2 Last;
};
State state;
AT_START(Phases::AddReset([] { state = {}; }));

// A listener's error is its own.
template <class... Parameters>
void Tell(void (Control::*what)(Parameters...), std::type_identity_t<Parameters>... arguments)
{
    Control* control = state.Held;
    if (!control || !control->MayBeUsed())
        return;
    World::Start();
    Guard([&] { (control->*what)(arguments...); }, [&] { return control->GetObject().GetPath() + ": a click"; });
}

void Begin()
{
    Control* control = Picking::ControlAt(Input::GetPosition());
    state = {control, control != nullptr, false, Input::GetPosition(), Input::GetPosition()};
    if (InputField* field = InputField::GetFocused(); field && field != control)
        field->LeaveFocus();
    state.IsDragging = control && control->ClaimDrag({}) == Control::Claim::Wanted;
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
    Control* taker = FindDragTaker(*state.Held, way);
    if (!taker)
        return;
    state.IsDragging = true;
    if (taker == state.Held)
        return;
    Tell(&Control::Release, false);
    state.Held = taker;
    Tell(&Control::Press);
}

void Move()
{
    const Vector2 position = Input::GetPosition();
    if (!state.Held || position == state.Last)
        return;
    const Vector2 way = position - state.Start;
    if (!state.IsDragging && way.Length() > DragBegins * Screen::GetSize().X)
        BeginDrag(way);
    if (state.IsDragging)
        Tell(&Control::Drag, position - state.Last);
    state.Last = position;
}

void End(bool mayClick)
{
    const Control* held = state.Held;
    Tell(&Control::Release, held && mayClick && Picking::ControlAt(Input::GetPosition()) == held);
    state.Held = nullptr;
}
}

bool Pointer::BeganOnControl()
{
    return state.BeganOnControl;
}

void Pointer::Step()
{
    switch (Input::GetPhase())
    {
    case TouchPhase::None: state = {}; break;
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
