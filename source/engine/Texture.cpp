/*
 * Holds pixels as 32-bit ARGB with the colours already multiplied by alpha. A texture made from a
 * file reads it only when a size or the pixels are first asked for, and again after ReleasePixels;
 * one made by size starts out transparent.
 */
#include "Texture.h"

#include "Log.h"

#include <SDL2/SDL_image.h>

namespace
{
std::uint32_t Multiplied(std::uint32_t pixel)
{
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 255)
        return pixel;
    // Adding 127 rounds to the nearest: a red of 200 at an alpha of 128 gives 25727 / 255, which
    // is 100.
    const auto part = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255 << shift; };
    return alpha << 24 | part(16) | part(8) | part(0);
}

// Never the same for two textures, so that one in the place of a deleted one is not taken for it.
int NextVersion()
{
    static int version = 0;
    return ++version;
}
}

Texture::Texture(int width, int height) : _width(width), _height(height), _pixels(std::size_t(width) * height), _version(NextVersion())
{
}

Texture::Texture(std::filesystem::path file) : _file(std::move(file)), _version(NextVersion())
{
}

int Texture::GetWidth() const
{
    if (_width == 0)
        Read();
    return _width;
}

int Texture::GetHeight() const
{
    if (_height == 0)
        Read();
    return _height;
}

const std::uint32_t* Texture::GetPixels() const
{
    if (_pixels.empty())
        Read();
    return _pixels.data();
}

std::uint32_t* Texture::Edit()
{
    _version = NextVersion();
    return _pixels.data();
}

void Texture::ReleasePixels() const
{
    // Without a file the pixels could not be read again, so they stay. The swap gives the memory
    // back, which clear() would not.
    if (!_file.empty())
        std::vector<std::uint32_t>().swap(_pixels);
}

void Texture::Read() const
{
    SDL_Surface* read = IMG_Load(_file.c_str());
    SDL_Surface* plain = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
    SDL_FreeSurface(read);
    if (!plain)
    {
        Log::Error("The texture {} cannot be read: {}", _file.string(), SDL_GetError());
        // One transparent pixel stands in, so callers get a valid size and pointer, and the
        // getters do not try the file again each time.
        _width = _height = 1;
        _pixels.assign(1, 0);
        return;
    }
    _width = plain->w;
    _height = plain->h;
    _pixels.resize(std::size_t(_width) * _height);
    for (int y = 0; y < _height; ++y)
    {
        // A surface's rows may be padded, so each one starts at a multiple of the pitch, not of
        // the width.
        const auto* row =
            reinterpret_cast<const std::uint32_t*>(static_cast<const std::byte*>(plain->pixels) + y * plain->pitch);
        std::transform(row, row + _width, _pixels.begin() + std::size_t(y) * _width, Multiplied);
    }
    SDL_FreeSurface(plain);
}

bool Texture::Save(const std::filesystem::path& png) const
{
    // Only finished pictures are saved; nothing shines through them, so their colours need no division by alpha.
    void* pixels = const_cast<std::uint32_t*>(GetPixels());
    // GetPixels has to come first, as it may be what fills in the width and height.
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels, _width, _height, 32, _width * 4, SDL_PIXELFORMAT_XRGB8888);
    const bool saved = surface && IMG_SavePNG(surface, png.c_str()) == 0;
    SDL_FreeSurface(surface);
    return saved;
}
