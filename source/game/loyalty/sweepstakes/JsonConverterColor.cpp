/*
 * Turns colours written in hexadecimal digits into parts from 0 to 1, and back.
 */
#include "JsonConverterColor.h"

#include <cmath>

Color JsonConverterColor::Read(const std::string& text)
{
    constexpr Color None{0, 0, 0, 0};
    const std::size_t digits = text.empty() ? 0 : text.size() - 1;
    const bool isShort = digits == 3 || digits == 4;
    // The length is checked first, which keeps text[0] away from empty text; after the check of
    // the digits, std::stoi can't fail.
    if ((!isShort && digits != 6 && digits != 8) || text[0] != '#' ||
        !std::all_of(text.begin() + 1, text.end(), [](unsigned char letter) { return std::isxdigit(letter); }))
        return None;

    const auto part = [&](std::size_t index)
    {
        const std::size_t width = isShort ? 1 : 2;
        // Without alpha digits the colour is opaque: in "#FF8800" part 3 would begin at 7, which
        // is the size.
        if (1 + index * width >= text.size())
            return 1.0f;
        // One digit goes up to 15 and two up to 255, so "8" and "88" both give about 0.533.
        const float highest = isShort ? 15 : 255;
        return static_cast<float>(std::stoi(text.substr(1 + index * width, width), nullptr, 16)) / highest;
    };
    return {part(0), part(1), part(2), part(3)};
}

std::string JsonConverterColor::Write(const Color& color)
{
    // Clamped first, as a part above 1 would need more than two digits.
    const auto byte = [](float part) { return std::lround(std::clamp(part, 0.0f, 1.0f) * 255); };
    return fmt::format("#{:02X}{:02X}{:02X}", byte(color.R), byte(color.G), byte(color.B));
}
