#pragma once

#include "Graphic.h"
#include "engine/core/Vector.h"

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
    Color Outline{0, 0, 0, 1};
    float OutlineWidth = 0; // without one there is no outline
    bool HasShadow = false;

    void SetContent(std::string content) { Content = std::move(content); }
    Vector2 Measure(float width = 0) const; // wrapped to a width when there is one

    void OnCreated() override;
    void Draw(Drawing& drawing) const override;

private:
    mutable float _drawnScale = 0; // of the last frame: letters are made anew only for a scale that stays
    mutable float _letterScale = 0;

    float FittingSize(Vector2 room) const;

    FIELDS_OF(Graphic, Content, Table, Entry, FontSize, MinimumSize, IsBold, Alignment, Wraps, Outline, OutlineWidth,
              HasShadow)
};
NAMES(Text::Align, Left, Center, Right)
