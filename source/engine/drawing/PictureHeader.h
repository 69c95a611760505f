#pragma once

#include <optional>
#include <string_view>

// What a picture file says of itself, read without decoding it.
struct PictureHeader
{
    enum class Format
    {
        Png,
        Jpeg
    };
    Format How = Format::Png;
    int Width = 0;
    int Height = 0;

    // None for any other file, and for one that is made to be decoded for ever.
    static std::optional<PictureHeader> Read(std::string_view file);
};
