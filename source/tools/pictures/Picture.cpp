/*
 * Turns a folder of SVG files into a sorted list of pictures, and later into pixels. Finding comes
 * in three steps: collect the files, apply the settings, which may append further pictures, then
 * sort. Drawing fills in size and pixels of each entry in parallel, and the list must not change
 * meanwhile.
 */
#include "Picture.h"

#include "Cores.h"

#include <librsvg/rsvg.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <stdexcept>

namespace Pictures
{

namespace
{

struct ObjectDeleter
{
    void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
};

[[noreturn]] void Fail(const std::filesystem::path& file, GError* error)
{
    // The message is copied before the error that owns it is freed. Some failures come without an
    // error object.
    const std::string message = error ? error->message : "cannot be read";
    g_clear_error(&error);
    throw std::runtime_error(file.string() + ": " + message);
}

// Applies one settings file. Names in it are relative to its own folder, so each gets the folder's
// prefix before the search. Mistakes are thrown again with the file's path in front.
void ReadSettings(const std::filesystem::path& file, const std::string& folderName, std::vector<Picture>& pictures)
{
    try
    {
        std::ifstream stream(file);
        // The last two arguments make parse throw on bad input and skip comments in the JSON.
        const auto settings = nlohmann::json::parse(stream, nullptr, true, true);
        for (const auto& [name, values] : settings.items())
        {
            if (values.contains("of"))
            {
                const std::string whole = folderName + values.at("of").get<std::string>();
                const auto original = std::ranges::find(pictures, whole, &Picture::Name);
                if (original == pictures.end())
                    throw std::runtime_error("there is no picture " + whole);
                // Copied before emplace_back, which may move the vector's storage and leave the
                // iterator dangling. Only the file is taken over: border, pivot, view and scale of
                // the new picture start at their defaults.
                const std::filesystem::path file = original->File;
                Picture& part = pictures.emplace_back();
                part.Name = folderName + name;
                part.File = file;
            }
            const auto picture = std::ranges::find(pictures, folderName + name, &Picture::Name);
            if (picture == pictures.end())
                throw std::runtime_error("there is no picture " + name + ".svg");

            for (const auto& [key, value] : values.items())
            {
                // A list of the wrong length matches no branch and ends in the error below, as an
                // unknown key does: a border of three numbers is "a wrong border".
                if (key == "border" && value.size() == picture->Border.size())
                    value.get_to(picture->Border);
                else if (key == "pivot" && value.size() == picture->Pivot.size())
                    value.get_to(picture->Pivot);
                else if (key == "view" && value.size() == picture->View.size())
                    value.get_to(picture->View);
                else if (key == "scale")
                    value.get_to(picture->Scale);
                else if (key != "of")
                    throw std::runtime_error(name + " has a wrong " + key);
            }
        }
    }
    catch (const std::exception& error)
    {
        throw std::runtime_error(file.string() + ": " + error.what());
    }
}

void DrawPicture(Picture& picture, double scale)
{
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, ObjectDeleter> svg(rsvg_handle_new_from_file(picture.File.c_str(), &error));
    if (!svg)
        Fail(picture.File, error);
    if (!rsvg_handle_get_intrinsic_size_in_pixels(svg.get(), &picture.Width, &picture.Height) || picture.Width <= 0 ||
        picture.Height <= 0)
        throw std::runtime_error(picture.File.string() + ": needs a width and height in pixels");
    // The picture's own scale changes its design size, so the view below is measured in pixels
    // after that scaling.
    picture.Width *= picture.Scale;
    picture.Height *= picture.Scale;

    RsvgRectangle area{0, 0, picture.Width, picture.Height};
    if (const auto& [left, top, width, height] = picture.View; width > 0 && height > 0)
    {
        // The whole picture is shifted so that the view starts at the origin, and the smaller
        // surface cuts off the rest. The view [0, 700, 1300, 640] moves it up by 700 and leaves
        // 1300 x 640.
        area.x = -left;
        area.y = -top;
        picture.Width = width;
        picture.Height = height;
    }

    // The longer side stays within the largest texture: 8192 x 2048 at scale 1 is drawn at 0.5, as
    // 4096 x 1024. Width and Height keep the design size.
    scale = std::min(scale, LargestTexture / std::max(picture.Width, picture.Height));
    const int width = static_cast<int>(std::ceil(picture.Width * scale));
    const int height = static_cast<int>(std::ceil(picture.Height * scale));
    picture.Pixels = MakeSurface(width, height);
    const Context context(cairo_create(picture.Pixels.get()));
    // The sides were rounded up to whole pixels, so each axis gets its own factor: a width of 10.5
    // at scale 1 becomes 11 pixels, stretched by 11 / 10.5 to fill the last one.
    cairo_scale(context.get(), width / picture.Width, height / picture.Height);
    if (!rsvg_handle_render_document(svg.get(), context.get(), &area, &error))
        Fail(picture.File, error);
    // Cairo requires a flush before pixels are read directly from memory.
    cairo_surface_flush(picture.Pixels.get());
}

}

std::string Picture::TopFolder() const
{
    const std::size_t slash = Name.find('/');
    // "board/piece_red" gives "board"; a picture directly in the picture folder gives an empty
    // name.
    return slash == std::string::npos ? "" : Name.substr(0, slash);
}

std::vector<Picture> FindPictures(const std::filesystem::path& folder)
{
    std::vector<Picture> pictures;
    std::vector<std::filesystem::path> settings;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    {
        const std::filesystem::path& file = entry.path();
        if (file.extension() == ".svg")
        {
            Picture& picture = pictures.emplace_back();
            picture.Name = file.lexically_relative(folder).replace_extension().generic_string();
            picture.File = file;
        }
        else if (file.filename() == "pictures.json")
            settings.push_back(file);
    }

    // Settings wait until all files are listed, as the iterator's order is unspecified and a
    // settings file may come before its pictures.
    for (const auto& file : settings)
    {
        const std::string parent = file.parent_path().lexically_relative(folder).generic_string();
        // Settings at the top have the relative path ".", which must not become part of a name.
        ReadSettings(file, parent == "." ? "" : parent + "/", pictures);
    }
    std::ranges::sort(pictures, {}, &Picture::Name);
    return pictures;
}

void DrawPictures(std::vector<Picture>& pictures, double scale)
{
    // Each job writes only to its own element, so the workers need no lock.
    ForEachOnAllCores(pictures.size(), [&](std::size_t index) { DrawPicture(pictures[index], scale); });
}

}
