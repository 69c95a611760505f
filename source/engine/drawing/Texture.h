#pragma once

#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <string>

// Pixels to draw with: 0xAARRGGBB, colours already multiplied by their alpha.
class Texture
{
public:
    Texture(int width, int height);
    explicit Texture(std::filesystem::path file); // read when it is first drawn
    // From a PNG or JPEG file's bytes; none when they are no picture, or one of unreasonable size.
    static std::shared_ptr<Texture> Decode(const std::string& bytes);

    int GetWidth() const;
    int GetHeight() const;
    const std::uint32_t* GetPixels() const;
    bool IsRead() const { return static_cast<bool>(_pixels); }
    std::uint32_t* Edit(); // counts as a change
    int GetVersion() const { return _version; }

    // A graphics card has its own copy by now; whoever asks again has the file read again.
    void ReleasePixels() const;
    bool Save(const std::filesystem::path& png) const;

private:
    struct Free
    {
        void operator()(void* memory) const { std::free(memory); }
    };
    using Pixels = std::unique_ptr<std::uint32_t[], Free>;

    std::filesystem::path _file;
    mutable int _width = 0;
    mutable int _height = 0;
    mutable Pixels _pixels;
    int _version;

    static Pixels Reserve(std::size_t count);
    void Read() const;
};
