#include "Picture.h"

#include "engine/core/AssetFolders.h"
#include "Texture.h"
#include "engine/core/JsonTree.h"
#include "engine/core/Log.h"

#include <fstream>
#include <unordered_map>

namespace
{
// All pictures at one scale. They are never removed, so that pointers to them stay.
struct Album
{
    std::unordered_map<std::string, Picture> Pictures;
    std::vector<std::unique_ptr<Texture>> Sheets;
    int Scale = 0;

    void Open(int scale);
    bool Read(const std::filesystem::path& folder);
};

Album& Get()
{
    static Album album;
    if (album.Scale == 0)
        album.Open(1);
    return album;
}

Vector2 PairOf(const Json::Tree& tree)
{
    return {tree.at(0), tree.at(1)};
}

void Describe(const Json::Tree& entry, Picture& picture)
{
    picture.Sheet = entry.at("sheet");
    picture.Place = {{entry.at("x"), entry.at("y")}, {entry.at("w"), entry.at("h")}};
    picture.Size = PairOf(entry.at("size"));
    picture.Pivot = PairOf(entry.at("pivot"));
    for (int side = 0; side < 4; ++side)
        picture.Border[side] = entry.at("border").at(side);
}

void Album::Open(int scale)
{
    Scale = scale;
    const auto folder = [](int wanted) { return AssetFolders::GetBuilt() / fmt::format("pictures@{}", wanted); };
    if (!Read(folder(scale)) && !Read(folder(scale == 1 ? 2 : 1)))
        Log::Error("There are no built pictures in {}", AssetFolders::GetBuilt().string());
}

bool Album::Read(const std::filesystem::path& folder)
{
    std::ifstream file(folder / "pictures.json");
    if (!file)
        return false;
    try
    {
        const Json::Tree index = Json::Tree::parse(file);
        for (const auto& [name, entry] : index.at("pictures").items())
        {
            Picture& picture = Pictures[name];
            picture.Name = name;
            Describe(entry, picture);
        }
        Sheets.clear();
        for (const auto& sheet : index.at("sheets"))
            Sheets.push_back(std::make_unique<Texture>(folder / sheet.get<std::string>()));
    }
    catch (const std::exception& error)
    {
        Log::Error("{} is damaged: {}", (folder / "pictures.json").string(), error.what());
        return false;
    }
    return true;
}
}

const Picture* Picture::Find(const std::string& name)
{
    const auto& pictures = Get().Pictures;
    const auto found = pictures.find(name);
    return found == pictures.end() ? nullptr : &found->second;
}

bool AssetSource<Picture>::Exists(const std::string& name)
{
    return Picture::Find(name) != nullptr;
}

const Texture& Picture::GetTexture() const
{
    return *Get().Sheets[Sheet];
}

void Picture::UseScale(int scale)
{
    if (Get().Scale != scale)
        Get().Open(scale);
}
