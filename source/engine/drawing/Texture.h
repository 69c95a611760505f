#pragma once

#include "PixelFile.h"
#include "engine/core/Pages.h"

#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// Pixels to draw with: 0xAARRGGBB, colours already multiplied by their alpha.
class Texture
{
public:
    Texture(int width, int height);
    // Read from a file when it is drawn.
    Texture(int width, int height, std::shared_ptr<const PixelFile> file, std::vector<PackedRows> parts);
    // For letters, which are white: only how much of each pixel they cover, at first nothing.
    static std::unique_ptr<Texture> ForLetters(int width, int height);
    // From the bytes of a PNG or JPEG file that came from anywhere; none when they are no picture, or an unreasonable one.
    static std::shared_ptr<Texture> Decode(const std::string& bytes);

    int GetWidth() const { return _width; }
    int GetHeight() const { return _height; }
    const std::uint32_t* GetPixels() const;
    std::uint32_t* Edit(); // counts as a change
    const std::uint8_t* GetCoverage() const { return _coverage.empty() ? nullptr : _coverage.data(); }
    std::uint8_t* EditCoverage(); // counts as a change
    int GetVersion() const { return _version; }

    // Whoever draws only some rows has only those read, by as many threads as he has.
    struct Unread
    {
        const Texture* Of;
        const PackedRows* Part;
        void Read() const;
    };
    void CollectUnread(int firstRow, int endRow, std::vector<Unread>& unread) const; // he promises to read them
    const std::uint32_t* GetReadPixels() const { return _pixels.get(); }
    std::size_t GetReadSize() const { return _readSize; }                 // in bytes; 0 for one that comes from no file
    bool TakeWasDrawn() const { return std::exchange(_wasDrawn, false); } // since this was last asked

    // Memory for what is seldom drawn; whoever asks again has them made again.
    void ReleasePixels() const;
    bool Save(const std::filesystem::path& png) const;

private:
    struct Free
    {
        std::size_t Size;
        void operator()(std::uint32_t* pixels) const { Pages::Free(pixels, Size); }
    };
    using Pixels = std::unique_ptr<std::uint32_t[], Free>;

    int _width;
    int _height;
    std::shared_ptr<const PixelFile> _file;
    std::vector<PackedRows> _parts;
    mutable std::vector<bool> _isRead; // by part
    mutable std::size_t _readSize = 0;
    mutable bool _wasDrawn = false;
    mutable Pixels _pixels;
    std::vector<std::uint8_t> _coverage;
    int _version;

    Texture(int width, int height, std::vector<std::uint8_t> coverage);
    Pixels Reserve() const; // all clear
};
