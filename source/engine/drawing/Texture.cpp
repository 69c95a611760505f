#include "Texture.h"

#include "engine/core/Log.h"

#include <SDL2/SDL_image.h>
#include <fstream>
#include <sys/mman.h>
#include <zstd.h>

namespace
{
constexpr std::int32_t LargestSide = 16384;
constexpr std::streamsize HeaderLength = 8;

// Never the same for two textures, so that one in the place of a deleted one is not taken for it.
int NextVersion()
{
    static int version = 0;
    return ++version;
}
}

Texture::Texture(int width, int height)
    : _width(width), _height(height), _pixels(Reserve(std::size_t(width) * height)), _version(NextVersion())
{
    std::fill_n(_pixels.get(), std::size_t(width) * height, 0);
}

Texture::Texture(std::filesystem::path file) : _file(std::move(file)), _version(NextVersion()) {}

std::shared_ptr<Texture> Texture::Decode(const std::string& bytes)
{
    constexpr int LargestPicture = 4096;
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    SDL_RWops* const source = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    const Surface read(source ? IMG_Load_RW(source, 1) : nullptr, &SDL_FreeSurface);
    if (!read || read->w <= 0 || read->h <= 0 || std::max(read->w, read->h) > LargestPicture)
        return nullptr;
    const Surface surface(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_ARGB8888, 0), &SDL_FreeSurface);
    if (!surface)
        return nullptr;
    auto texture = std::make_shared<Texture>(surface->w, surface->h);
    SDL_PremultiplyAlpha(surface->w, surface->h, SDL_PIXELFORMAT_ARGB8888, surface->pixels, surface->pitch,
                         SDL_PIXELFORMAT_ARGB8888, texture->Edit(),
                         surface->w * static_cast<int>(sizeof(std::uint32_t)));
    return texture;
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
    if (!_pixels)
        Read();
    return _pixels.get();
}

std::uint32_t* Texture::Edit()
{
    _version = NextVersion();
    return _pixels.get();
}

void Texture::ReleasePixels() const
{
    if (!_file.empty())
        _pixels.reset();
}

// In large memory pages where possible: a sheet is filled at once, and each page costs the system a little work.
Texture::Pixels Texture::Reserve(std::size_t count)
{
    constexpr std::size_t LargePage = 2 << 20;
    std::size_t length = count * sizeof(std::uint32_t);
    const bool isLarge = length >= LargePage;
    if (isLarge)
        length = (length + LargePage - 1) / LargePage * LargePage;
    void* memory = isLarge ? std::aligned_alloc(LargePage, length) : std::malloc(length);
    if (!memory)
        throw std::bad_alloc();
    if (isLarge)
        madvise(memory, length, MADV_HUGEPAGE);
    return Pixels(static_cast<std::uint32_t*>(memory));
}

// Width and height, then the compressed pixels.
void Texture::Read() const
{
    std::ifstream file(_file, std::ios::binary | std::ios::ate);
    std::string packed(std::max<std::streamoff>(file.tellg(), HeaderLength) - HeaderLength, 0);
    std::int32_t size[2]{};
    file.seekg(0);
    file.read(reinterpret_cast<char*>(size), HeaderLength);
    file.read(packed.data(), static_cast<std::streamsize>(packed.size()));

    if (file && std::ranges::all_of(size, [](int side) { return side > 0 && side <= LargestSide; }))
    {
        const std::size_t count = std::size_t(size[0]) * size[1];
        const std::size_t length = count * sizeof(std::uint32_t);
        _pixels = Reserve(count);
        std::tie(_width, _height) = std::tie(size[0], size[1]);
        if (ZSTD_decompress(_pixels.get(), length, packed.data(), packed.size()) == length)
            return;
    }
    Log::Error("The texture {} cannot be read", _file.string());
    _width = _height = 1;
    _pixels = Reserve(1);
    _pixels[0] = 0;
}

bool Texture::Save(const std::filesystem::path& png) const
{
    // Only finished pictures are saved; nothing shines through them, so their colours need no division by alpha.
    void* pixels = const_cast<std::uint32_t*>(GetPixels());
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels, _width, _height, 32, _width * 4, SDL_PIXELFORMAT_XRGB8888);
    const bool saved = surface && IMG_SavePNG(surface, png.c_str()) == 0;
    SDL_FreeSurface(surface);
    return saved;
}
