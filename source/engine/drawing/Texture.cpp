/*
 * Holds pixels that come from one of three sources: drawn or decoded in memory, read from a file
 * part by part when needed, or made from the coverage of letters. CollectUnread lists the parts
 * that some rows need and Unread::Read fills them in; GetPixels does both for the whole picture.
 * ReleasePixels drops what can be made again, without touching the version, so copies made
 * elsewhere stay valid.
 */
#include "Texture.h"

#include "PictureHeader.h"

#include <SDL2/SDL_image.h>

namespace
{
// Never the same for two textures, so that one in the place of a deleted one is not taken for it.
int NextVersion()
{
    // The first one is 1, which leaves 0 for no texture at all.
    static int version = 0;
    return ++version;
}
}

Texture::Texture(int width, int height) : _width(width), _height(height), _pixels(Reserve()), _version(NextVersion()) {}

Texture::Texture(int width, int height, std::shared_ptr<const PixelFile> file, std::vector<PackedRows> parts)
    : _width(width), _height(height), _file(std::move(file)), _parts(std::move(parts)), _isRead(_parts.size()),
      _version(NextVersion())
{
}

Texture::Texture(int width, int height, std::vector<std::uint8_t> coverage)
    : _width(width), _height(height), _coverage(std::move(coverage)), _version(NextVersion())
{
}

std::unique_ptr<Texture> Texture::ForLetters(int width, int height)
{
    return std::unique_ptr<Texture>(new Texture(width, height, std::vector<std::uint8_t>(std::size_t(width) * height)));
}

std::shared_ptr<Texture> Texture::Decode(const std::string& bytes)
{
    constexpr int mostPixels = 4'000'000;
    constexpr int longestSide = 4096;
    // The header is judged before decoding, so an oversized picture is turned down before its
    // pixels take memory. 2000 by 2000 still passes, 4096 by 1000 does not.
    const auto header = PictureHeader::Read(bytes);
    if (!header || std::max(header->Width, header->Height) > longestSide || header->Width * header->Height > mostPixels)
        return nullptr;

    using Source = std::unique_ptr<SDL_RWops, decltype(&SDL_FreeRW)>;
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    // Reads straight from the caller's bytes, without a copy of them.
    const Source source(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), &SDL_FreeRW);
    const auto load = header->How == PictureHeader::Format::Png ? &IMG_LoadPNG_RW : &IMG_LoadJPG_RW;
    const Surface read(source ? load(source.get()) : nullptr, &SDL_FreeSurface);
    if (!read || read->w != header->Width || read->h != header->Height)
        return nullptr;
    const Surface surface(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_ARGB8888, 0), &SDL_FreeSurface);
    if (!surface)
        return nullptr;
    auto texture = std::make_shared<Texture>(surface->w, surface->h);
    // Rows of the surface may be padded while those of the texture are not, hence a pitch for
    // each.
    SDL_PremultiplyAlpha(surface->w, surface->h, SDL_PIXELFORMAT_ARGB8888, surface->pixels, surface->pitch,
                         SDL_PIXELFORMAT_ARGB8888, texture->Edit(),
                         surface->w * static_cast<int>(sizeof(std::uint32_t)));
    return texture;
}

const std::uint32_t* Texture::GetPixels() const
{
    std::vector<Unread> unread;
    CollectUnread(0, _height, unread);
    for (const Unread& part : unread)
        part.Read();
    if (!_coverage.empty())
    {
        // Made again at each call, as the coverage may have changed: 0x80 becomes 0x80808080,
        // white at half strength with its colours already multiplied.
        _pixels = Reserve();
        std::ranges::transform(_coverage, _pixels.get(), [](std::uint8_t covered) { return covered * 0x01010101u; });
    }
    return _pixels.get();
}

std::uint32_t* Texture::Edit()
{
    // Counted when the pointer is handed out, so a later round of changes needs a new call.
    _version = NextVersion();
    return _pixels.get();
}

std::uint8_t* Texture::EditCoverage()
{
    _version = NextVersion();
    return _coverage.data();
}

void Texture::CollectUnread(int firstRow, int endRow, std::vector<Unread>& unread) const
{
    _wasDrawn = true;
    if (!_pixels && _coverage.empty())
        _pixels = Reserve();
    for (std::size_t i = 0; i < _parts.size(); ++i)
    {
        const PackedRows& part = _parts[i];
        if (_isRead[i] || part.Y >= endRow || part.Y + part.Height <= firstRow)
            continue;
        // Marked before it is read, so the next caller does not get it again; whoever got it must
        // call Read before using the pixels.
        _isRead[i] = true;
        _readSize += std::size_t(part.Width) * part.Height * sizeof(std::uint32_t);
        unread.push_back({this, &part});
    }
}

void Texture::Unread::Read() const
{
    Of->_file->Read(*Part, Of->_pixels.get(), Of->_width);
}

void Texture::ReleasePixels() const
{
    // Pixels that were drawn or decoded have no source to come back from, so they stay.
    if (!_file && _coverage.empty())
        return;
    _pixels.reset();
    _isRead.assign(_parts.size(), false);
    _readSize = 0;
}

Texture::Pixels Texture::Reserve() const
{
    // At least one pixel, so an empty texture has memory too. The deleter carries the size, which
    // Pages::Free asks for.
    const std::size_t size = std::max<std::size_t>(1, std::size_t(_width) * _height) * sizeof(std::uint32_t);
    return Pixels(static_cast<std::uint32_t*>(Pages::Take(size)), Free{size});
}

bool Texture::Save(const std::filesystem::path& png) const
{
    // Only finished pictures are saved; nothing shines through them, so their colours need no division by alpha.
    void* pixels = const_cast<std::uint32_t*>(GetPixels());
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels, _width, _height, 32, _width * 4, SDL_PIXELFORMAT_XRGB8888);
    const bool saved = surface && IMG_SavePNG(surface, png.c_str()) == 0;
    // The surface merely borrows the pixels, so freeing it leaves them to the texture.
    SDL_FreeSurface(surface);
    return saved;
}
