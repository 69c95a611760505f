#pragma once

#include "Color.h"
#include "engine/core/Vector.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Where the letters of a text stand, all lengths as shares of the font size. Knows <b>, <color=#rrggbb>, <link>, and
// <lt> for a single <.
struct TextLayout
{
    struct Letter
    {
        char32_t Code = 0;
        bool IsBold = false;
        std::optional<Color> Tint;
        int Link = -1; // counted from 0 in the order of the text
        Vector2 Pen;   // on the base line: from the line's aligned edge, and down from the first line's top
    };
    std::vector<Letter> Letters;
    Vector2 Size;

    // Lines break at spaces when there is a width; they stand left of, around or right of 0 by `align` from 0 to 1.
    static TextLayout Make(std::string_view text, bool isBold, float width = 0, float align = 0);
    // For words that a stranger chose: they show as they are, in one line.
    static std::string ToPlain(std::string_view text);
};
