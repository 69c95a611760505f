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

    // Lifts and turns each letter, by where its middle is along the text.
    struct Extent
    {
        float Left = 0;
        float Width = 0;
    };
    struct LetterMove
    {
        float Lift = 0;
        float Turn = 0; // in radians
    };
    std::function<LetterMove(float middle, const Extent& text)> MoveLetter;

    void SetContent(std::string content) { Content = std::move(content); }
    Vector2 Measure(float width = 0) const; // wrapped to a width when there is one

    int FindLinkAt(Vector2 worldPoint) const; // which <link> of the text, from 0; -1 for none

    void OnCreated() override;
    void Draw(Drawing& drawing) const override;

private:
    mutable float _drawnScale = 0; // of the last frame: letters are made anew only for a scale that stays
    mutable float _letterScale = 0;

    struct Placed;
    float FittingSize(Vector2 room) const;
    Placed PlaceLetters(const Box& box) const;

    FIELDS_OF(Graphic, Content, Table, Entry, FontSize, MinimumSize, IsBold, Alignment, Wraps, Outline, OutlineWidth,
              HasShadow)
};
NAMES(Text::Align, Left, Center, Right)
