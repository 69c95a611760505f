#include "Drawing.h"

#include <png.h>

#include <algorithm>
#include <array>
#include <iterator>
#include <stdexcept>
#include <vector>

namespace Pictures
{

namespace
{

struct Colour
{
    std::uint8_t Red = 0;
    std::uint8_t Green = 0;
    std::uint8_t Blue = 0;
    std::uint8_t Alpha = 0;
};

Colour Straight(std::uint32_t premultiplied)
{
    const std::uint32_t alpha = premultiplied >> 24;
    if (alpha == 0)
        return {};

    const auto channel = [&](int shift) {
        const std::uint32_t value = (premultiplied >> shift) & 0xff;
        return static_cast<std::uint8_t>(std::min(255U, (value * 255 + alpha / 2) / alpha));
    };
    return {channel(16), channel(8), channel(0), static_cast<std::uint8_t>(alpha)};
}

// Gives each still colourless pixel the mean colour of its coloured neighbours.
void SpreadColours(std::vector<Colour>& pixels, std::vector<bool>& coloured, int width, int height)
{
    const std::vector<bool> before = coloured;
    for (int y = 0; y < height; ++y)
    {
        for (int x = 0; x < width; ++x)
        {
            const int here = y * width + x;
            if (before[here])
                continue;

            std::array<int, 3> sum{};
            int count = 0;
            for (int nearY = std::max(0, y - 1); nearY <= std::min(height - 1, y + 1); ++nearY)
            {
                for (int nearX = std::max(0, x - 1); nearX <= std::min(width - 1, x + 1); ++nearX)
                {
                    const int near = nearY * width + nearX;
                    if (!before[near])
                        continue;
                    sum[0] += pixels[near].Red;
                    sum[1] += pixels[near].Green;
                    sum[2] += pixels[near].Blue;
                    ++count;
                }
            }
            if (count == 0)
                continue;

            const auto mean = [&](int channel) { return static_cast<std::uint8_t>(sum[channel] / count); };
            pixels[here] = {mean(0), mean(1), mean(2), 0};
            coloured[here] = true;
        }
    }
}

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

void WritePng(cairo_surface_t* surface, const std::filesystem::path& file)
{
    cairo_surface_flush(surface);
    const int width = cairo_image_surface_get_width(surface);
    const int height = cairo_image_surface_get_height(surface);

    std::vector<Colour> pixels;
    pixels.reserve(std::size_t(width) * height);
    for (int y = 0; y < height; ++y)
        std::transform(PixelRow(surface, y), PixelRow(surface, y) + width, std::back_inserter(pixels), Straight);

    std::vector<bool> coloured;
    coloured.reserve(pixels.size());
    std::ranges::transform(pixels, std::back_inserter(coloured), [](Colour pixel) { return pixel.Alpha > 0; });
    for (int pass = 0; pass < 2; ++pass)
        SpreadColours(pixels, coloured, width, height);

    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = width;
    image.height = height;
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_write_to_file(&image, file.c_str(), 0, pixels.data(), 0, nullptr))
        throw std::runtime_error(file.string() + ": " + image.message);
}

}
