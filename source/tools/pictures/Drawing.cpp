/*
 * Turns cairo's status codes into exceptions, and gives access to raw pixels.
 */
#include "Drawing.h"

#include <stdexcept>

namespace Pictures
{

Surface MakeSurface(int width, int height)
{
    // Cairo returns an error surface rather than null, so the status has to be asked.
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
    if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(cairo_status_to_string(cairo_surface_status(surface.get())));
    return surface;
}

std::uint32_t* PixelRow(cairo_surface_t* surface, int y)
{
    unsigned char* start = cairo_image_surface_get_data(surface);
    // The stride counts bytes and may include padding, so it is applied before the cast to whole
    // pixels.
    return reinterpret_cast<std::uint32_t*>(start + std::ptrdiff_t{y} * cairo_image_surface_get_stride(surface));
}

void WritePng(cairo_surface_t* surface, const std::filesystem::path& file)
{
    const cairo_status_t status = cairo_surface_write_to_png(surface, file.c_str());
    if (status != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error(file.string() + ": " + cairo_status_to_string(status));
}

}
