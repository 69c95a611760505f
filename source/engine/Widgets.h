#pragma once

#include "Canvas.h"
#include "Color.h"
#include "Picture.h"

// What stands on a canvas. Each needs a Rectangle on its object.

class Graphic : public Component
{
public:
    Color Tint;
    bool StopsClicks = true; // a click on it does not reach what is behind

protected:
    FIELDS(Tint, StopsClicks)
};

// A picture filling its rectangle; one with borders is stretched by them.
class Image : public Graphic
{
public:
    enum class Fill
    {
        Full,
        Horizontal, // from the left
        Vertical,   // from the bottom
        Radial      // clockwise from the top
    };
    Asset<Picture> Sprite;
    Fill How = Fill::Full;
    float Amount = 1; // of the fill
    bool KeepsAspect = false;

    void SetSprite(const std::string& name) { Sprite = Asset<Picture>(name); }

private:
    FIELDS_OF(Graphic, Sprite, How, Amount, KeepsAspect)
};
NAMES(Image::Fill, Full, Horizontal, Vertical, Radial)

class Text : public Graphic
{
public:
    enum class Align
    {
        Left,
        Center,
        Right
    };
    std::string Content;
    std::string Table; // with Entry: a localised text, which then replaces Content
    std::string Entry;
    float FontSize = 48;
    float MinimumSize = 0; // above 0: shrinks to fit its rectangle, down to this
    bool IsBold = true;
    Align Alignment = Align::Center;
    bool Wraps = true;
    Color Outline{0, 0, 0, 0};
    float OutlineWidth = 0;
    bool HasShadow = false;

    void SetContent(std::string content) { Content = std::move(content); }
    Vector2 Measure(float width = 0) const; // wrapped to a width when there is one

    void OnCreated() override;

private:
    FIELDS_OF(Graphic, Content, Table, Entry, FontSize, MinimumSize, IsBold, Alignment, Wraps, Outline, OutlineWidth,
              HasShadow)
};
NAMES(Text::Align, Left, Center, Right)

// Anything that a press can begin on; while it does, the board is not meant.
class Control : public Component
{
public:
    bool IsInteractable = true;
    virtual void Press() {}
    virtual void Drag(Vector2 /*screenMovement*/) {}
    virtual void Release(bool /*inside*/) {}

protected:
    FIELDS(IsInteractable)
};

class Button : public Control
{
public:
    Action<> OnClick;
    bool Squeezes = true; // the small give under the finger

    void Click(); // as a finger would, if it may be clicked

    void Press() override;
    void Release(bool inside) override;

private:
    FIELDS_OF(Control, OnClick, Squeezes)
    OPERATIONS(Click)
};

class Toggle : public Control
{
public:
    bool IsOn = false;
    Ref<Object> OnPart;  // shown while on
    Ref<Object> OffPart; // shown while off
    Action<bool> Changed; // also when code sets another value

    void Set(bool on);
    void SetSilently(bool on);

    void OnCreated() override;
    void Release(bool inside) override;

private:
    FIELDS_OF(Control, IsOn, OnPart, OffPart, Changed)
};

class Slider : public Control
{
public:
    float Value = 0;
    float Maximum = 1;
    Ref<Image> FillImage; // its amount follows the value
    Ref<Rectangle> Knob;
    Action<float> Changed;

    void Set(float value);

    void OnCreated() override;
    void Press() override;
    void Drag(Vector2 screenMovement) override;

private:
    FIELDS_OF(Control, Value, Maximum, FillImage, Knob, Changed)
};

class InputField : public Control
{
public:
    std::string Content;
    int MaximumLength = 0; // 0 for none
    Ref<Text> Label;
    Action<std::string> Edited;  // each change
    Action<std::string> Entered; // with the Return key, or when it loses the focus
    std::function<bool(const std::string& text, char32_t letter)> Accepts;

    void Set(std::string content);
    void Focus();
    bool HasFocus() const;

    void Press() override;
    void Update() override;

private:
    FIELDS_OF(Control, Content, MaximumLength, Label, Edited, Entered)
};

// Shows a part of a larger content, which a finger moves. A sideways drag inside a vertical one goes to the next scroll
// view above it. Override the drag steps to do something else with them.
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
    Vector2 Velocity;

    virtual void BeginDrag(Vector2 position);
    virtual void ContinueDrag(Vector2 position, Vector2 movement); // both in canvas units
    virtual void EndDrag(Vector2 position, Vector2 lastMovement);

    void Press() override;
    void Drag(Vector2 screenMovement) override;
    void Release(bool inside) override;
    void LateUpdate() override;

protected:
    FIELDS_OF(Control, Content, IsHorizontal, IsVertical, HasInertia, Moved)
};

// Clips everything below it to its rectangle.
class RectangleMask : public Component
{
private:
    FIELDS()
};

// Places its active children in a row, column or grid.
class LayoutGroup : public Component
{
public:
    enum class Direction
    {
        Row,
        Column,
        Grid
    };
    Direction Way = Direction::Row;
    float Spacing = 0;
    float Left = 0, Right = 0, Top = 0, Bottom = 0; // padding, may be negative
    Vector2 Align{0.5f, 0.5f};  // of the whole in the rectangle
    bool StretchesAcross = false; // children get its width (column) or height (row)
    bool SharesLength = false;    // children share its length by their flexible shares
    bool FitsItself = false;      // it takes on the size that its children need
    Vector2 CellSize{100, 100};   // grid

    void Place(); // now; otherwise before anyone looks
    void Invalidate();

    void OnEnabled() override;
    void LateUpdate() override;

private:
    FIELDS(Way, Spacing, Left, Right, Top, Bottom, Align, StretchesAcross, SharesLength, FitsItself, CellSize)
};
NAMES(LayoutGroup::Direction, Row, Column, Grid)

// What a layout group asks of a child.
class LayoutElement : public Component
{
public:
    Vector2 Preferred{-1, -1}; // below 0: its own size
    Vector2 Flexible{0, 0};
    bool IsIgnored = false;

private:
    FIELDS(Preferred, Flexible, IsIgnored)
};
