/*
 * Turns marked-up text into letters with places. Read walks the UTF-8 bytes, takes tags as changes
 * of a running style and stamps that style on each letter; Make then lets a pen run over the
 * letters, breaks the lines and moves each finished one by its alignment. ToPlain prepares foreign
 * text for this: it rewrites what Read could take for a tag.
 */
#include "TextLayout.h"

#include "Font.h"

#include <charconv>

namespace
{
constexpr char32_t Unreadable = U'\uFFFD';
constexpr std::string_view PlainBracket = "<lt>";

// Takes one letter off the front.
char32_t TakeLetter(std::string_view& text)
{
    const auto first = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (first < 0x80)
        return first;
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    // The first byte keeps its low 5, 4 or 3 bits when 1, 2 or 3 bytes follow. In hexadecimal, E2
    // 82 AC becomes 2, then 82, then 20AC.
    char32_t letter = first & (0x3F >> more);
    for (int i = 0; i < more; ++i)
    {
        // The byte that does not fit stays in the text and starts the next letter.
        if (text.empty() || (text.front() & 0xC0) != 0x80)
            return Unreadable;
        letter = letter << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    return letter;
}

std::optional<Color> ColorOf(std::string_view digits)
{
    unsigned value = 0;
    if (digits.size() != 6 || std::from_chars(digits.data(), digits.data() + 6, value, 16).ptr != digits.data() + 6)
        return std::nullopt;
    return Color{(value >> 16 & 255) / 255.0f, (value >> 8 & 255) / 255.0f, (value & 255) / 255.0f, 1};
}

// Follows a tag at the front of the text; false when there is none.
bool TakeTag(std::string_view& text, bool isBold, TextLayout::Letter& style, int& links)
{
    // Tags do not nest: a closing one returns to the style the text began with, not to the one
    // before.
    constexpr std::string_view colorTag = "<color=#";
    const auto take = [&](std::string_view tag)
    {
        const bool isThere = text.starts_with(tag);
        if (isThere)
            text.remove_prefix(tag.size());
        return isThere;
    };
    if (take("<b>"))
        style.IsBold = true;
    else if (take("</b>"))
        style.IsBold = isBold;
    else if (take("</color>"))
        style.Tint.reset();
    else if (take("<link>"))
        style.Link = links++;
    else if (take("</link>"))
        style.Link = -1;
    else if (text.starts_with(colorTag) && text.find('>') == colorTag.size() + 6)
    {
        // With digits that cannot be read the tag still goes, and the letters have no colour of
        // their own.
        style.Tint = ColorOf(text.substr(colorTag.size(), 6));
        text.remove_prefix(colorTag.size() + 7);
    }
    else
        return false;
    return true;
}

std::vector<TextLayout::Letter> Read(std::string_view text, bool isBold)
{
    std::vector<TextLayout::Letter> letters;
    TextLayout::Letter style{.IsBold = isBold};
    int links = 0;
    while (!text.empty())
    {
        if (text.front() == '<' && TakeTag(text, isBold, style, links))
            continue;
        // TakeLetter takes the bracket itself; the other three characters are dropped after it.
        const bool isEscaped = text.starts_with(PlainBracket);
        style.Code = TakeLetter(text);
        if (isEscaped)
            text.remove_prefix(PlainBracket.size() - 1);
        letters.push_back(style);
    }
    return letters;
}
}

std::string TextLayout::ToPlain(std::string_view text)
{
    // The cast below matters: where char is signed, the bytes of letters beyond ASCII are negative
    // and would become spaces.
    std::string plain;
    for (const char letter : text)
        if (letter == '<')
            plain += PlainBracket;
        else
            plain += static_cast<unsigned char>(letter) < ' ' ? ' ' : letter;
    return plain;
}

TextLayout TextLayout::Make(std::string_view text, bool isBold, float width, float align)
{
    TextLayout layout{Read(text, isBold), {}};
    auto& letters = layout.Letters;
    Font& font = Font::Get(isBold);
    float top = 0;

    const auto endLine = [&](std::size_t first, std::size_t end, float length)
    {
        for (std::size_t i = first; i < end; ++i)
            letters[i].Pen += {-length * align, top + font.GetAscent()};
        layout.Size.X = std::max(layout.Size.X, length);
        top += font.GetLineHeight();
    };

    std::size_t lineStart = 0;
    std::size_t lastSpace = 0; // of this line; its start when there is none
    float pen = 0;
    for (std::size_t i = 0; i < letters.size(); ++i)
    {
        Letter& letter = letters[i];
        letter.Pen = {pen, 0};
        if (letter.Code == U'\n')
        {
            endLine(lineStart, i, pen);
            lineStart = lastSpace = i + 1;
            pen = 0;
            continue;
        }
        if (letter.Code == U' ')
            lastSpace = i;
        const char32_t next = i + 1 < letters.size() ? letters[i + 1].Code : 0;
        pen += Font::Get(letter.IsBold).GetAdvance(letter.Code, next);

        // A space may stand beyond the width, and the small allowance absorbs rounding. A word
        // with no space before it on its line is not broken and runs over.
        const bool isTooLong = width > 0 && pen > width + 1e-4f && letter.Code != U' ';
        if (isTooLong && lastSpace > lineStart)
        {
            // The line ends where its last space begins, so that space adds no length.
            endLine(lineStart, lastSpace, letters[lastSpace].Pen.X);
            i = lastSpace; // the line goes on with the word that did not fit
            lineStart = lastSpace = i + 1;
            pen = 0;
        }
    }
    // The last line has no break after it. Empty text comes here too and is one line high.
    endLine(lineStart, letters.size(), pen);
    layout.Size.Y = top;
    std::erase_if(letters, [](const Letter& letter) { return letter.Code == U'\n'; }); // else a box stands for it
    return layout;
}
