#pragma once

#include "Control.h"

// A control that does something when it is tapped.
class Button : public Control
{
public:
    Action<> OnClick;
    bool Squeezes = true; // the small give under the finger

    void Click(); // as a finger would, if it may be clicked

    void Press() override;
    void Release(bool inside) override;
    void OnDisabled() override;

private:
    Vector2 _restScale;
    bool _isSqueezed = false;
    RoutineHandle _squeeze;

    Routine ScaleTo(float share, float seconds);
    void LetGo();

    FIELDS_OF(Control, OnClick, Squeezes)
    OPERATIONS(Click)
};
