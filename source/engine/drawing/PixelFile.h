#pragma once

#include <cstdint>
#include <filesystem>

// Some rows of a picture, packed by themselves, so that what is not seen need not be read.
struct PackedRows
{
    int X = 0; // where they belong on their texture
    int Y = 0;
    int Width = 0;
    int Height = 0;
    std::int64_t Place = 0; // in the file
    std::int64_t Length = 0;
};

// The packed pixels of all pictures at one scale. Several threads may read at once.
class PixelFile
{
public:
    explicit PixelFile(const std::filesystem::path& file);
    ~PixelFile();
    PixelFile(const PixelFile&) = delete;
    PixelFile& operator=(const PixelFile&) = delete;

    // Into a texture of that width; the rows stay as they are when the file is damaged.
    void Read(const PackedRows& rows, std::uint32_t* texture, int textureWidth) const;

private:
    std::filesystem::path _path;
    int _file;
};
