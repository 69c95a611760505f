#pragma once

#include "Texture.h"
#include "engine/core/Vector.h"

#include <compare>
#include <unordered_map>

// A letter's picture at one pixel size. Its colour is white; drawing tints it.
struct Glyph
{
    const Texture* Page = nullptr; // none for a space
    Box Source;
    Vector2 Corner; // upper left, from the pen on the base line, Y downwards
};

// What is drawn around a letter, in quarters of a pixel.
struct LetterStyle
{
    int Size = 0;
    int Outline = 0;
    int Blur = 0;

    auto operator<=>(const LetterStyle&) const = default;
};

// One weight of the game's typeface. Lengths are shares of the font size, so that lines break alike at any window size;
// pictures of letters are made for the very pixels they are shown on.
class Font
{
public:
    static Font& Get(bool isBold);

    float GetLineHeight() const { return _lineHeight; }
    float GetAscent() const { return _ascent; }
    float GetAdvance(char32_t letter, char32_t next); // kerned
    const Glyph& GetGlyph(char32_t letter, const LetterStyle& style);

    // Between two pictures: forgets all letters once sizes from long ago fill too much memory.
    static void Tidy();

    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

private:
    struct FT_FaceRec_* _face = nullptr;
    float _lineHeight = 1.25f;
    float _ascent = 1;
    std::unordered_map<std::uint64_t, float> _advances;
    std::map<std::pair<char32_t, LetterStyle>, Glyph> _glyphs;

    explicit Font(const char* file);
    Glyph Make(char32_t letter, const LetterStyle& style);
};
