#include "SheetWriter.h"

#include "SheetPacker.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <fstream>
#include <future>
#include <stdexcept>

namespace Pictures
{

namespace
{

// Copies a picture and its outermost pixels into the padding around it, so that smooth
// drawing never mixes in a neighbour.
void CopyPicture(cairo_surface_t* from, cairo_surface_t* sheet, const Place& place)
{
    const int width = cairo_image_surface_get_width(from);
    const int height = cairo_image_surface_get_height(from);
    const int left = std::max(0, place.X - Padding);
    const int top = std::max(0, place.Y - Padding);
    const int right = std::min(cairo_image_surface_get_width(sheet), place.X + width + Padding);
    const int bottom = std::min(cairo_image_surface_get_height(sheet), place.Y + height + Padding);

    for (int y = top; y < bottom; ++y)
    {
        const std::uint32_t* source = PixelRow(from, std::clamp(y - place.Y, 0, height - 1));
        std::uint32_t* target = PixelRow(sheet, y);
        for (int x = left; x < right; ++x)
            target[x] = source[std::clamp(x - place.X, 0, width - 1)];
    }
}

std::string SheetName(std::size_t index)
{
    return "sheet-" + std::to_string(index) + ".pixels";
}

void RemoveOldSheets(const std::filesystem::path& folder)
{
    std::vector<std::filesystem::path> old;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().filename().string().starts_with("sheet-"))
            old.push_back(entry.path());
    for (const auto& file : old)
        std::filesystem::remove(file);
}

nlohmann::json Describe(const Picture& picture, const Place& place)
{
    return {
        {"sheet", place.Sheet},
        {"x", place.X},
        {"y", place.Y},
        {"w", cairo_image_surface_get_width(picture.Pixels.get())},
        {"h", cairo_image_surface_get_height(picture.Pixels.get())},
        {"size", {picture.Width, picture.Height}},
        {"border", picture.Border},
        {"pivot", picture.Pivot},
    };
}

void WriteIndex(const std::vector<Picture>& pictures, const Packing& packing, double scale,
                const std::filesystem::path& file)
{
    nlohmann::json index{{"scale", scale}, {"sheets", nlohmann::json::array()}, {"pictures", nlohmann::json::object()}};
    for (std::size_t sheet = 0; sheet < packing.Sheets.size(); ++sheet)
        index["sheets"].push_back(SheetName(sheet));
    for (std::size_t i = 0; i < pictures.size(); ++i)
        index["pictures"][pictures[i].Name] = Describe(pictures[i], packing.Places[i]);

    std::ofstream stream(file);
    stream << index.dump(1) << '\n';
    stream.close();
    if (!stream)
        throw std::runtime_error(file.string() + ": cannot be written");
}

}

void WriteSheets(const std::vector<Picture>& pictures, double scale, const std::filesystem::path& folder)
{
    const int sheetLimit = static_cast<int>(std::min(LargestTexture, 2048 * scale));
    const Packing packing = PackPictures(pictures, sheetLimit);

    std::filesystem::create_directories(folder);
    std::filesystem::remove(folder / "pictures.json");
    RemoveOldSheets(folder);

    std::vector<Surface> sheets;
    for (const SheetSize& size : packing.Sheets)
        sheets.push_back(MakeSurface(size.Width, size.Height));
    for (std::size_t i = 0; i < pictures.size(); ++i)
        CopyPicture(pictures[i].Pixels.get(), sheets[packing.Places[i].Sheet].get(), packing.Places[i]);

    std::vector<std::future<void>> written;
    for (std::size_t i = 0; i < sheets.size(); ++i)
        written.push_back(
            std::async(std::launch::async, [&, i] { WritePixels(sheets[i].get(), folder / SheetName(i)); }));
    for (std::future<void>& sheet : written)
        sheet.get();

    WriteIndex(pictures, packing, scale, folder / "pictures.json");
}

}
