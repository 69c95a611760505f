#include "Texture.h"

#include <SDL2/SDL_image.h>
#include <sys/mman.h>

namespace
{
// Never the same for two textures, so that one in the place of a deleted one is not taken for it.
int NextVersion()
{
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

const std::uint32_t* Texture::GetPixels() const
{
    std::vector<Unread> unread;
    CollectUnread(0, _height, unread);
    for (const Unread& part : unread)
        part.Read();
    return _pixels.get();
}

std::uint32_t* Texture::Edit()
{
    _version = NextVersion();
    return _pixels.get();
}

void Texture::CollectUnread(int firstRow, int endRow, std::vector<Unread>& unread) const
{
    _wasDrawn = true;
    if (!_pixels)
        _pixels = Reserve();
    for (std::size_t i = 0; i < _parts.size(); ++i)
    {
        const PackedRows& part = _parts[i];
        if (_isRead[i] || part.Y >= endRow || part.Y + part.Height <= firstRow)
            continue;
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
    if (!_file)
        return;
    _pixels.reset();
    _isRead.assign(_parts.size(), false);
    _readSize = 0;
}

Texture::Pixels Texture::Reserve() const
{
    const std::size_t length = std::max<std::size_t>(1, std::size_t(_width) * _height) * sizeof(std::uint32_t);
    void* memory = mmap(nullptr, length, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED)
        throw std::bad_alloc();
    return Pixels(static_cast<std::uint32_t*>(memory), Unmap{length});
}

void Texture::Unmap::operator()(std::uint32_t* pixels) const
{
    munmap(pixels, Length);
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
