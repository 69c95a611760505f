#pragma once

#include "Control.h"
#include "Rectangle.h"

// Shows a part of a larger content, which a finger moves inside the content's parent. A sideways drag inside a vertical
// one goes to the next scroll view above it. Override the drag steps to do something else with them.
class ScrollView : public Control
{
public:
    Ref<Rectangle> Content;
    bool IsHorizontal = false;
    bool IsVertical = true;
    bool HasInertia = true;
    Action<> Moved;

    Vector2 GetNormalizedPosition() const; // 0..1, (0, 1) is the top left
    void SetNormalizedPosition(Vector2 position);
    void StopMoving();
    bool IsRunning() const; // too fast to aim at what it carries
    static ScrollView* FindMoving(const Object& carried);
    bool Scroll(float notches); // upwards, by the mouse wheel; false when nothing is hidden above or below
    Vector2 Velocity;           // canvas units a second

    // Positions and movements in canvas units, from the centre of the screen.
    virtual void BeginDrag(Vector2 position);
    virtual void ContinueDrag(Vector2 position, Vector2 movement);
    virtual void EndDrag(Vector2 position, Vector2 lastMovement);

    void Press() override;
    void Drag(Vector2 screenMovement) override;
    void Release(bool inside) override;
    Claim ClaimDrag(Vector2 way) const override;
    void OnDisabled() override;
    void LateUpdate() override;

protected:
    FIELDS_OF(Control, Content, IsHorizontal, IsVertical, HasInertia, Moved)

private:
    bool _isDragged = false;
    Vector2 _lastMovement;

    Vector2 FingerOnCanvas() const;
    Box GetView() const; // both as the content's parent sees them
    Box GetContent() const;
    bool MoveContent(Vector2 way); // false at its end
};
