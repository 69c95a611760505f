/*
 * Compresses the pixels of all pictures on all cores and writes them one after another into a
 * single file, with a JSON index beside it. PackPictures finds the places first; Pack adds the
 * edges and cuts each picture into parts, and Describe records where they start and how long they
 * are. The old index is removed before any pixels are written and the new one comes last, so that
 * no index ever lies beside half-written pixels.
 */
#include "SheetWriter.h"

#include "Cores.h"
#include "SheetPacker.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <zstd.h>

namespace Pictures
{

namespace
{

constexpr int CompressionLevel = 7;       // beyond it, files hardly shrink and the build waits
constexpr int PixelsOfAPart = 128 * 1024; // large pictures are read by all cores, and only as far as they are seen

// The rows of a picture, packed in parts of one height; only the last may be lower.
using Parts = std::vector<std::vector<char>>;

// With the padding around it filled by its own edge, so that smooth drawing never mixes in a neighbour.
Surface AddPadding(cairo_surface_t* picture, int padding)
{
    const int width = cairo_image_surface_get_width(picture);
    const int height = cairo_image_surface_get_height(picture);
    Surface padded = MakeSurface(width + 2 * padding, height + 2 * padding);
    for (int y = 0; y < height + 2 * padding; ++y)
    {
        // With a padding of 2, the target rows 0 to 2 all come from row 0 of the picture; the
        // columns work alike.
        const std::uint32_t* source = PixelRow(picture, std::clamp(y - padding, 0, height - 1));
        std::uint32_t* target = PixelRow(padded.get(), y);
        for (int x = 0; x < width + 2 * padding; ++x)
            target[x] = source[std::clamp(x - padding, 0, width - 1)];
    }
    return padded;
}

Parts Pack(const Picture& picture, const Place& place)
{
    // A picture with a sheet to itself has X 0 and gets no padding; for a shared one X is at least
    // Padding.
    const Surface padded = AddPadding(picture.Pixels.get(), std::min(place.X, Padding));
    const int width = cairo_image_surface_get_width(padded.get());
    const int height = cairo_image_surface_get_height(padded.get());
    // 1000 x 1000 pixels give 7 parts. Small pictures would give 0, hence the 1, and no part can
    // have less than a row.
    const int wanted = std::clamp(width * height / PixelsOfAPart, 1, height);
    // Rounded up, so that no rows are left over: 1000 rows in 7 parts make six of 143 and one of
    // 142.
    const int most = (height + wanted - 1) / wanted;
    Parts parts;
    for (int y = 0; y < height; y += most)
    {
        // cairo pads no row of such pixels.
        const std::size_t length = std::size_t(width) * std::min(most, height - y) * sizeof(std::uint32_t);
        // Room for the worst case, so that compressing can't run out of it; the rest is cut off
        // below.
        std::vector<char>& part = parts.emplace_back(ZSTD_compressBound(length));
        const std::size_t packed =
            ZSTD_compress(part.data(), part.size(), PixelRow(padded.get(), y), length, CompressionLevel);
        // zstd reports a failure in the same number that otherwise is the length.
        if (ZSTD_isError(packed))
            throw std::runtime_error(picture.Name + ": " + ZSTD_getErrorName(packed));
        part.resize(packed);
    }
    return parts;
}

// Place and size are those of the picture alone, while the packed pixels include its padding. A
// part begins at "at" plus the lengths of the parts before it.
nlohmann::json Describe(const Picture& picture, const Place& place, std::streamoff start, const Parts& parts)
{
    std::vector<std::size_t> lengths;
    std::ranges::transform(parts, std::back_inserter(lengths), &std::vector<char>::size);
    return {
        {"sheet", place.Sheet},
        {"x", place.X},
        {"y", place.Y},
        {"w", cairo_image_surface_get_width(picture.Pixels.get())},
        {"h", cairo_image_surface_get_height(picture.Pixels.get())},
        {"size", {picture.Width, picture.Height}},
        {"border", picture.Border},
        {"pivot", picture.Pivot},
        {"at", start},
        {"parts", lengths},
    };
}

void Check(std::ofstream& stream, const std::filesystem::path& file)
{
    // Closing writes what is still buffered, so a full disk may show only now. Earlier failures
    // have stayed in the stream's state.
    stream.close();
    if (!stream)
        throw std::runtime_error(file.string() + ": cannot be written");
}

}

void WriteSheets(const std::vector<Picture>& pictures, double scale, const std::filesystem::path& folder)
{
    // A scale of 0.5 gives sheets of up to 1024.
    const int sheetLimit = static_cast<int>(std::min(LargestTexture, 2048 * scale));
    const Packing packing = PackPictures(pictures, sheetLimit);

    const std::filesystem::path indexFile = folder / "pictures.json";
    const std::filesystem::path pixelFile = folder / "pictures.pixels";
    std::filesystem::create_directories(folder);
    std::filesystem::remove(indexFile);

    // Sized beforehand, so that each core fills only its own element and needs no lock.
    std::vector<Parts> packed(pictures.size());
    ForEachOnAllCores(pictures.size(), [&](std::size_t i) { packed[i] = Pack(pictures[i], packing.Places[i]); });

    nlohmann::json index{{"scale", scale}, {"sheets", nlohmann::json::array()}, {"pictures", nlohmann::json::object()}};
    for (const SheetSize& sheet : packing.Sheets)
        index["sheets"].push_back({sheet.Width, sheet.Height});
    std::ofstream pixels(pixelFile, std::ios::binary);
    for (std::size_t i = 0; i < pictures.size(); ++i)
    {
        // The position is asked for before the parts are written, so it is where the first one
        // starts.
        index["pictures"][pictures[i].Name] = Describe(pictures[i], packing.Places[i], pixels.tellp(), packed[i]);
        for (const std::vector<char>& part : packed[i])
            pixels.write(part.data(), static_cast<std::streamsize>(part.size()));
    }
    Check(pixels, pixelFile);

    std::ofstream stream(indexFile);
    stream << index.dump(1) << '\n';
    Check(stream, indexFile);
}

}
