/*
 * Keeps the index of the built pictures and the textures that hold their pixels. Opening a scale
 * reads pictures.json into the leaves, then rebuilds the pages in one of two layouts: a texture
 * for each sheet or one for each picture. Every Picture that Find hands out is a Leaf, whose
 * Texture number leads to its page. Leaves are overwritten in place, so pointers to them outlive a
 * change of scale or layout, but references to textures don't. Album::Tidy counts frames and
 * releases pixels not drawn lately once too many are held.
 */
#include "Picture.h"

#include "engine/core/AssetFolders.h"
#include "Album.h"
#include "Texture.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"

#include <fstream>
#include <unordered_map>

namespace
{
constexpr std::size_t MostMemory = 40 << 20; // for pictures; more only while they are all on the screen
constexpr long SeenLately = 20;              // frames

struct Leaf : Picture
{
    // The index in Book::Pages; both layouts set it anew.
    std::size_t Texture = 0;
    std::vector<PackedRows> Parts; // on its own texture
};

struct Page
{
    std::unique_ptr<Texture> Pixels;
    long LastSeen = 0;
};

// All pictures at one scale. They are never removed, so that pointers to them stay.
struct Book
{
    // An unordered_map doesn't move its entries when it grows, which those pointers rely on.
    std::unordered_map<std::string, Leaf> Leaves;
    std::vector<Page> Pages;
    bool HasSheets = false;
    int Scale = 0;
    long Frame = 0;

    void Open(int scale);
    bool Read(const std::filesystem::path& folder);
    void AddSheets(const std::vector<Vector2>& sizes, const std::shared_ptr<const PixelFile>& file);
    void AddPictures(const std::shared_ptr<const PixelFile>& file);
};

Book& Get()
{
    static Book book;
    // Open sets Scale before it reads, so a failed opening is not repeated at each call.
    if (book.Scale == 0)
        book.Open(1);
    return book;
}

// How pictures.json says it.
struct PackedPicture
{
    int sheet = 0;
    float x = 0;
    float y = 0;
    float w = 0;
    float h = 0;
    Vector2 size;
    Vector2 pivot;
    std::vector<float> border;
    std::vector<std::int64_t> parts; // lengths of the packed rows
    std::int64_t at = 0;             // where the first lies

    FIELDS(sheet, x, y, w, h, size, pivot, border, parts, at)
};
struct PackedBook
{
    std::map<std::string, PackedPicture> pictures;
    std::vector<Vector2> sheets;

    FIELDS(pictures, sheets)
};

// Pixels around a picture that repeat its edge; one that fills its sheet has none.
int MarginOf(const Picture& picture)
{
    constexpr int margin = 2;
    // A picture at x 0 has no margin, one at x 2 or more has 2 pixels. AddPictures moves pictures
    // to their margin, so asking again gives the same answer.
    return std::min(margin, static_cast<int>(picture.Place.Min.X));
}

void Describe(const PackedPicture& entry, Leaf& picture)
{
    // Read catches this. The check also keeps the division by count below, and Parts.back() in
    // AddPictures, from meeting an empty list.
    if (entry.parts.empty() || entry.border.size() != std::size(picture.Border))
        throw std::runtime_error("a picture lacks its pixels or its border");
    picture.Sheet = entry.sheet;
    picture.Place = {{entry.x, entry.y}, {entry.w, entry.h}};
    picture.Size = entry.size;
    picture.Pivot = entry.pivot;
    std::ranges::copy(entry.border, std::begin(picture.Border));

    const int margin = MarginOf(picture);
    const int width = static_cast<int>(entry.w) + 2 * margin;
    const int height = static_cast<int>(entry.h) + 2 * margin;
    const int count = static_cast<int>(entry.parts.size());
    // Rounded up, so that the last part is the one that comes out shorter: 100 rows in 3 parts are
    // 34, 34 and 32.
    const int most = (height + count - 1) / count;
    std::int64_t place = entry.at;
    picture.Parts.clear();
    for (const std::int64_t length : entry.parts)
    {
        const int y = most * static_cast<int>(picture.Parts.size());
        picture.Parts.push_back({0, y, width, std::min(most, height - y), place, length});
        // Parts lie one behind another in the file, so the index stores just the first place and
        // the lengths.
        place += length;
    }
}

void Book::Open(int scale)
{
    Scale = scale;
    const auto folder = [](int wanted) { return AssetFolders::GetBuilt() / fmt::format("pictures@{}", wanted); };
    // If the wanted scale can't be read, the other one of 1 and 2 is tried. Scale keeps the wanted
    // number even then, so UseScale doesn't open it again.
    if (!Read(folder(scale)) && !Read(folder(scale == 1 ? 2 : 1)))
        Log::Error("There are no built pictures in {}: the target \"pictures\" draws them",
                   AssetFolders::GetBuilt().string());
}

bool Book::Read(const std::filesystem::path& folder)
{
    std::ifstream file(folder / "pictures.json");
    if (!file)
        return false;
    try
    {
        PackedBook index;
        if (!Json::Read(std::string(std::istreambuf_iterator<char>(file), {}), index))
            throw std::runtime_error("no JSON");
        for (const auto& [name, entry] : index.pictures)
        {
            Leaf& picture = Leaves[name];
            picture.Name = name;
            Describe(entry, picture);
        }
        // This destroys the old textures. It comes after the leaves are described, since the new
        // pages are built from their parts.
        Pages.clear();
        const auto pixels = std::make_shared<const PixelFile>(folder / "pictures.pixels");
        if (HasSheets)
            AddSheets(index.sheets, pixels);
        else
            AddPictures(pixels);
    }
    catch (const std::exception& error)
    {
        Log::Error("{} is damaged: {}", (folder / "pictures.json").string(), error.what());
        // Lets Open go on to the other scale.
        return false;
    }
    return true;
}

void Book::AddSheets(const std::vector<Vector2>& sizes, const std::shared_ptr<const PixelFile>& file)
{
    std::vector<std::vector<PackedRows>> parts(sizes.size());
    for (auto& [name, picture] : Leaves)
    {
        picture.Texture = picture.Sheet;
        const int margin = MarginOf(picture);
        // A copy, since the leaf's own parts must stay relative to the picture. On the sheet they
        // start at its place less the margin: x 50 with margin 2 gives 48.
        for (PackedRows part : picture.Parts)
        {
            part.X += static_cast<int>(picture.Place.Min.X) - margin;
            part.Y += static_cast<int>(picture.Place.Min.Y) - margin;
            // A sheet number beyond the list makes at() throw, which Read reports as damage.
            parts.at(picture.Sheet).push_back(part);
        }
    }
    for (std::size_t sheet = 0; sheet < parts.size(); ++sheet)
        Pages.push_back({std::make_unique<Texture>(static_cast<int>(sizes[sheet].X), static_cast<int>(sizes[sheet].Y),
                                                   file, parts[sheet])});
}

void Book::AddPictures(const std::shared_ptr<const PixelFile>& file)
{
    for (auto& [name, picture] : Leaves)
    {
        const auto margin = static_cast<float>(MarginOf(picture));
        const PackedRows& last = picture.Parts.back();
        // The number the page will have once it is added below. The picture then lies just inside
        // its margin instead of at its place on the sheet.
        picture.Texture = Pages.size();
        picture.Place.Min = {margin, margin};
        Pages.push_back({std::make_unique<Texture>(last.Width, last.Y + last.Height, file, picture.Parts)});
    }
}
}

void Album::UseSheets(bool areUsed)
{
    Get().HasSheets = areUsed;
    // Opens the scale again because places and texture numbers differ between the layouts.
    Get().Open(Get().Scale);
}

void Album::Tidy()
{
    Book& book = Get();
    ++book.Frame;
    std::size_t size = 0;
    std::vector<Page*> unseen;
    for (Page& page : book.Pages)
    {
        if (page.Pixels->GetReadSize() == 0)
            continue;
        size += page.Pixels->GetReadSize();
        if (page.Pixels->TakeWasDrawn())
            page.LastSeen = book.Frame;
        else if (book.Frame - page.LastSeen > SeenLately)
            unseen.push_back(&page);
    }
    if (size <= MostMemory)
        return;
    // Those unseen for longest go first, until the rest fits.
    std::ranges::sort(unseen, {}, &Page::LastSeen);
    for (const Page* page : unseen)
    {
        if (size <= MostMemory)
            return;
        size -= page->Pixels->GetReadSize();
        page->Pixels->ReleasePixels();
    }
}

const Picture* Picture::Find(const std::string& name)
{
    const auto& leaves = Get().Leaves;
    const auto found = leaves.find(name);
    return found == leaves.end() ? nullptr : &found->second;
}

bool AssetSource<Picture>::Exists(const std::string& name)
{
    return Picture::Find(name) != nullptr;
}

const Texture& Picture::GetTexture() const
{
    // The cast holds for pictures reached by pointer from Find; a copy of a Picture has lost its
    // Leaf part.
    return *Get().Pages[static_cast<const Leaf*>(this)->Texture].Pixels; // there are no other pictures
}

void Picture::UseScale(int scale)
{
    if (Get().Scale != scale)
        Get().Open(scale);
}
