#include "Picture.h"

#include "engine/core/AssetFolders.h"
#include "Album.h"
#include "Texture.h"
#include "engine/core/JsonTree.h"
#include "engine/core/Log.h"

#include <fstream>
#include <unordered_map>

namespace
{
constexpr std::size_t MostMemory = 40 << 20; // for pictures; more only while they are all on the screen
constexpr long SeenLately = 60;              // frames

struct Leaf : Picture
{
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
    std::unordered_map<std::string, Leaf> Leaves;
    std::vector<Page> Pages;
    bool HasSheets = false;
    int Scale = 0;
    long Frame = 0;

    void Open(int scale);
    bool Read(const std::filesystem::path& folder);
    void AddSheets(const Json::Tree& sizes, const std::shared_ptr<const PixelFile>& file);
    void AddPictures(const std::shared_ptr<const PixelFile>& file);
};

Book& Get()
{
    static Book book;
    if (book.Scale == 0)
        book.Open(1);
    return book;
}

Vector2 PairOf(const Json::Tree& tree)
{
    return {tree.at(0), tree.at(1)};
}

// Pixels around a picture that repeat its edge; one that fills its sheet has none.
int MarginOf(const Picture& picture)
{
    constexpr int margin = 2;
    return std::min(margin, static_cast<int>(picture.Place.Min.X));
}

void Describe(const Json::Tree& entry, Leaf& picture)
{
    picture.Sheet = entry.at("sheet");
    picture.Place = {{entry.at("x"), entry.at("y")}, {entry.at("w"), entry.at("h")}};
    picture.Size = PairOf(entry.at("size"));
    picture.Pivot = PairOf(entry.at("pivot"));
    for (int side = 0; side < 4; ++side)
        picture.Border[side] = entry.at("border").at(side);

    const int margin = MarginOf(picture);
    const int width = entry.at("w").get<int>() + 2 * margin;
    const int height = entry.at("h").get<int>() + 2 * margin;
    const std::vector<std::int64_t> lengths = entry.at("parts");
    const int most = (height + static_cast<int>(lengths.size()) - 1) / static_cast<int>(lengths.size());
    std::int64_t place = entry.at("at");
    picture.Parts.clear();
    for (const std::int64_t length : lengths)
    {
        const int y = most * static_cast<int>(picture.Parts.size());
        picture.Parts.push_back({0, y, width, std::min(most, height - y), place, length});
        place += length;
    }
}

void Book::Open(int scale)
{
    Scale = scale;
    const auto folder = [](int wanted) { return AssetFolders::GetBuilt() / fmt::format("pictures@{}", wanted); };
    if (!Read(folder(scale)) && !Read(folder(scale == 1 ? 2 : 1)))
        Log::Error("There are no built pictures in {}", AssetFolders::GetBuilt().string());
}

bool Book::Read(const std::filesystem::path& folder)
{
    std::ifstream file(folder / "pictures.json");
    if (!file)
        return false;
    try
    {
        const Json::Tree index = Json::Tree::parse(file);
        for (const auto& [name, entry] : index.at("pictures").items())
        {
            Leaf& picture = Leaves[name];
            picture.Name = name;
            Describe(entry, picture);
        }
        Pages.clear();
        const auto pixels = std::make_shared<const PixelFile>(folder / "pictures.pixels");
        if (HasSheets)
            AddSheets(index.at("sheets"), pixels);
        else
            AddPictures(pixels);
    }
    catch (const std::exception& error)
    {
        Log::Error("{} is damaged: {}", (folder / "pictures.json").string(), error.what());
        return false;
    }
    return true;
}

void Book::AddSheets(const Json::Tree& sizes, const std::shared_ptr<const PixelFile>& file)
{
    std::vector<std::vector<PackedRows>> parts(sizes.size());
    for (auto& [name, picture] : Leaves)
    {
        picture.Texture = picture.Sheet;
        const int margin = MarginOf(picture);
        for (PackedRows part : picture.Parts)
        {
            part.X += static_cast<int>(picture.Place.Min.X) - margin;
            part.Y += static_cast<int>(picture.Place.Min.Y) - margin;
            parts.at(picture.Sheet).push_back(part);
        }
    }
    for (std::size_t sheet = 0; sheet < parts.size(); ++sheet)
        Pages.push_back({std::make_unique<Texture>(sizes[sheet].at(0), sizes[sheet].at(1), file, parts[sheet])});
}

void Book::AddPictures(const std::shared_ptr<const PixelFile>& file)
{
    for (auto& [name, picture] : Leaves)
    {
        const auto margin = static_cast<float>(MarginOf(picture));
        const PackedRows& last = picture.Parts.back();
        picture.Texture = Pages.size();
        picture.Place.Min = {margin, margin};
        Pages.push_back({std::make_unique<Texture>(last.Width, last.Y + last.Height, file, picture.Parts)});
    }
}
}

void Album::UseSheets(bool areUsed)
{
    Get().HasSheets = areUsed;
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
    return *Get().Pages[static_cast<const Leaf*>(this)->Texture].Pixels; // there are no other pictures
}

void Picture::UseScale(int scale)
{
    if (Get().Scale != scale)
        Get().Open(scale);
}
