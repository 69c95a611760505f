/*
 * Finds the format and size of a PNG or JPEG file from its bytes. PNG is tried first, then JPEG,
 * and anything else gives none. Reading past the end gives zeros, so a file cut short can yield a
 * size of 0.
 */
#include "PictureHeader.h"

using namespace std::string_view_literals;

namespace
{
int ReadByte(std::string_view file, std::size_t at)
{
    // Without the cast, bytes from 0x80 up could come out negative.
    return at < file.size() ? static_cast<unsigned char>(file[at]) : 0;
}
int ReadShort(std::string_view file, std::size_t at)
{
    return ReadByte(file, at) << 8 | ReadByte(file, at + 1);
}

std::optional<PictureHeader> ReadPng(std::string_view file)
{
    // The suffix sv keeps the zero bytes inside the literal. These 16 bytes are followed by width
    // and height, four bytes each with the highest first.
    if (!file.starts_with("\x89PNG\r\n\x1a\n\0\0\0\rIHDR"sv))
        return {};
    // Sides of 65536 or more are refused: 70000 has 1 in its upper half.
    const int tooLarge = ReadShort(file, 16) | ReadShort(file, 20); // the upper halves
    if (tooLarge != 0)
        return {};
    return PictureHeader{PictureHeader::Format::Png, ReadShort(file, 18), ReadShort(file, 22)};
}

// Each pass over a picture that sharpens step by step costs as much as the whole, and takes a few bytes to ask for.
bool HasReasonablyManyPasses(std::string_view file)
{
    constexpr int most = 100;
    int passes = 0;
    for (std::size_t at = 0; (at = file.find("\xff\xda"sv, at)) != file.npos; at += 2)
        ++passes;
    return passes <= most;
}

std::optional<PictureHeader> ReadJpeg(std::string_view file)
{
    if (!file.starts_with("\xff\xd8"sv) || !HasReasonablyManyPasses(file))
        return {};
    for (std::size_t at = 2; ReadByte(file, at) == 0xff;)
    {
        // Kinds c0 to cf start a frame, which holds the size, apart from the three excluded here.
        const int kind = ReadByte(file, at + 1);
        const bool isTable = kind == 0xc4 || kind == 0xc8 || kind == 0xcc;
        if (kind >= 0xc0 && kind <= 0xcf && !isTable)
            return PictureHeader{PictureHeader::Format::Jpeg, ReadShort(file, at + 7), ReadShort(file, at + 5)};
        const bool isFiller = kind == 0xff;
        const bool hasLength = kind >= 0xc0 && (kind < 0xd0 || kind > 0xd9);
        if (!isFiller && !hasLength)
            return {};
        // The length counts its own two bytes but not the marker's: 16 moves on by 18. A filler
        // byte moves on by 1, so the loop advances each time and ends.
        at += isFiller ? 1 : 2 + ReadShort(file, at + 2);
    }
    return {};
}
}

std::optional<PictureHeader> PictureHeader::Read(std::string_view file)
{
    const auto header = ReadPng(file);
    return header ? header : ReadJpeg(file);
}
