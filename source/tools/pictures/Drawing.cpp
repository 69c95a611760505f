#include "Drawing.h"

#include <zstd.h>

#include <array>
#include <fstream>
#include <stdexcept>
#include <vector>

namespace Pictures
{

namespace
{

constexpr int CompressionLevel = 7; // beyond it, files hardly shrink and the build waits

}

Surface MakeSurface(int width, int height)
{
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
    if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(cairo_status_to_string(cairo_surface_status(surface.get())));
    return surface;
}

std::uint32_t* PixelRow(cairo_surface_t* surface, int y)
{
    unsigned char* start = cairo_image_surface_get_data(surface);
    return reinterpret_cast<std::uint32_t*>(start + std::ptrdiff_t{y} * cairo_image_surface_get_stride(surface));
}

void WritePixels(cairo_surface_t* surface, const std::filesystem::path& file)
{
    cairo_surface_flush(surface);
    const std::array<std::int32_t, 2> size{cairo_image_surface_get_width(surface),
                                           cairo_image_surface_get_height(surface)};
    const std::size_t length =
        std::size_t(size[0]) * size[1] * sizeof(std::uint32_t); // cairo pads no row of such pixels
    std::vector<char> packed(ZSTD_compressBound(length));
    const std::size_t packedLength =
        ZSTD_compress(packed.data(), packed.size(), PixelRow(surface, 0), length, CompressionLevel);
    if (ZSTD_isError(packedLength))
        throw std::runtime_error(file.string() + ": " + ZSTD_getErrorName(packedLength));

    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(size.data()), sizeof(size));
    stream.write(packed.data(), static_cast<std::streamsize>(packedLength));
    stream.close();
    if (!stream)
        throw std::runtime_error(file.string() + ": cannot be written");
}

void WritePng(cairo_surface_t* surface, const std::filesystem::path& file)
{
    const cairo_status_t status = cairo_surface_write_to_png(surface, file.c_str());
    if (status != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
}

}
