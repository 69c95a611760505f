#pragma once

#include <cairo.h>

#include <cstdint>
#include <filesystem>
#include <memory>

namespace Pictures
{

struct SurfaceDeleter
{
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
};

struct ContextDeleter
{
    void operator()(cairo_t* context) const { cairo_destroy(context); }
};

using Surface = std::unique_ptr<cairo_surface_t, SurfaceDeleter>;
using Context = std::unique_ptr<cairo_t, ContextDeleter>;

// The longest side that every graphics card takes. Larger backgrounds are drawn less finely.
constexpr double LargestTexture = 4096;

// A fully transparent drawing of this many pixels.
Surface MakeSurface(int width, int height);

// One row of pixels, premultiplied ARGB.
std::uint32_t* PixelRow(cairo_surface_t* surface, int y);

void WritePng(cairo_surface_t* surface, const std::filesystem::path& file);

}
