/*
 * Checks the way from SVG files and their settings to packed sheets, using small pictures written
 * into a temporary folder. The fixture makes that folder anew for each test and removes it
 * afterwards, so tests share no files. A test writes its input first, then calls Draw(), which
 * finds and draws the pictures, and looks at the result or hands it on to be packed or written.
 */
#include "Picture.h"
#include "SheetPacker.h"
#include "SheetWriter.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <zstd.h>

#include <cstdlib>
#include <fstream>

namespace
{

class PictureSheets : public testing::Test
{
protected:
    void SetUp() override
    {
        // mkdtemp puts the real name over the six X's, so Folder can be set only after the call.
        std::string name = (std::filesystem::temp_directory_path() / "pictures-XXXXXX").string();
        ASSERT_NE(mkdtemp(name.data()), nullptr);
        Folder = name;
    }

    void TearDown() override { std::filesystem::remove_all(Folder); }

    // An existing file is replaced, and the stream closes at the end of its statement, so the text
    // is there for the next Draw().
    void Write(const std::string& name, const std::string& text) const
    {
        std::filesystem::create_directories((Folder / name).parent_path());
        std::ofstream(Folder / name) << text;
    }

    // The box fills the whole picture, so a test can expect its colour at whichever pixel it
    // picks.
    void WriteBox(const std::string& name, int width, int height, const std::string& colour = "red") const
    {
        const std::string size = " width='" + std::to_string(width) + "' height='" + std::to_string(height) + "'";
        Write(name,
              "<svg xmlns='http://www.w3.org/2000/svg'" + size + "><rect" + size + " fill='" + colour + "'/></svg>");
    }

    std::vector<Pictures::Picture> Draw(double scale = 1) const
    {
        std::vector<Pictures::Picture> pictures = Pictures::FindPictures(Folder);
        Pictures::DrawPictures(pictures, scale);
        return pictures;
    }

    // An empty text means that nothing was thrown.
    std::string ErrorOfDrawing() const
    {
        try
        {
            Draw();
            return "";
        }
        catch (const std::exception& error)
        {
            return error.what();
        }
    }

    std::filesystem::path Folder;
};

TEST_F(PictureSheets, PicturesNeverTouchAndFoldersNeverMix)
{
    // Sides run from 8 to 97 and differ between neighbours: picture 1 is 45 by 61, picture 2 is 82
    // by 24. Every third picture goes to "ui/", the others to "board/".
    for (int i = 0; i < 120; ++i)
        WriteBox((i % 3 ? "board/" : "ui/") + std::to_string(i) + ".svg", 8 + i * 37 % 90, 8 + i * 53 % 90);
    // Wider than Limit, so no sheet within the limit can hold it; the check below lets its sheet
    // alone be larger.
    WriteBox("ui/background.svg", 1001, 20);

    constexpr int Limit = 256;
    const auto pictures = Draw();
    const Pictures::Packing packing = Pictures::PackPictures(pictures, Limit);
    for (std::size_t a = 0; a < pictures.size(); ++a)
    {
        const Pictures::Place& one = packing.Places[a];
        const Pictures::SheetSize& sheet = packing.Sheets[one.Sheet];
        EXPECT_LE(one.X + pictures[a].Width, sheet.Width);
        EXPECT_LE(one.Y + pictures[a].Height, sheet.Height);
        EXPECT_TRUE(pictures[a].Name == "ui/background" || (sheet.Width <= Limit && sheet.Height <= Limit));

        for (std::size_t b = 0; b < a; ++b)
        {
            const Pictures::Place& other = packing.Places[b];
            if (one.Sheet != other.Sheet)
                continue;

            // Each of two neighbours needs Padding on its own side. It is enough that they are
            // this far apart in one direction, so one of the four comparisons must hold.
            constexpr int Gap = 2 * Pictures::Padding;
            const bool apart =
                one.X + pictures[a].Width + Gap <= other.X || other.X + pictures[b].Width + Gap <= one.X ||
                one.Y + pictures[a].Height + Gap <= other.Y || other.Y + pictures[b].Height + Gap <= one.Y;
            EXPECT_TRUE(apart) << pictures[a].Name << " and " << pictures[b].Name;
            EXPECT_EQ(pictures[a].TopFolder(), pictures[b].TopFolder());
        }
    }
}

TEST_F(PictureSheets, WrittenSheetHoldsThePictureItsEdgeAndItsSettings)
{
    WriteBox("board/tile.svg", 10, 6, "#ff8000");
    Write("board/pictures.json", R"({"tile": {"border": [1, 2, 3, 4], "pivot": [0, 1]}})");
    const std::filesystem::path output = Folder / "out";
    // At scale 2 the box of 10 by 6 becomes 20 by 12 pixels. The index gives those as "w" and "h",
    // while "size", "border" and "pivot" stay in the picture's own units.
    Pictures::WriteSheets(Draw(2), 2, output);

    std::ifstream stream(output / "pictures.json");
    const auto index = nlohmann::json::parse(stream);
    const auto& tile = index["pictures"]["board/tile"];
    EXPECT_EQ(tile["size"], nlohmann::json({10, 6}));
    EXPECT_EQ(tile["w"], 20);
    EXPECT_EQ(tile["h"], 12);
    EXPECT_EQ(tile["border"], nlohmann::json({1, 2, 3, 4}));
    EXPECT_EQ(tile["pivot"], nlohmann::json({0, 1}));

    const std::vector<std::size_t> parts = tile["parts"];
    ASSERT_EQ(parts.size(), 1U);
    std::ifstream file(output / "pictures.pixels", std::ios::binary);
    file.seekg(tile["at"].get<std::streamoff>());
    std::string packed(parts.front(), 0);
    file.read(packed.data(), static_cast<std::streamsize>(packed.size()));
    // The sheet is the 20 by 12 pixels with 2 more on every side. Unpacking straight into the
    // surface counts on its rows lying in memory without gaps, at 4 bytes a pixel.
    const Pictures::Surface drawn = Pictures::MakeSurface(24, 16);
    constexpr std::size_t Length = 24 * 16 * 4;
    ASSERT_EQ(ZSTD_decompress(Pictures::PixelRow(drawn.get(), 0), Length, packed.data(), packed.size()), Length);
    // The loops cover the edge as well, which must repeat the box's colour and not stay clear. The
    // first ff is the alpha, before #ff8000.
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 24; ++x)
            ASSERT_EQ(Pictures::PixelRow(drawn.get(), y)[x], 0xffff8000U) << x << ", " << y;
}

TEST_F(PictureSheets, APartOfALargePictureStandsAlone)
{
    Write("areas/road.svg",
          "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='20'>"
          "<rect width='20' height='20' fill='red'/><rect x='4' y='10' width='6' height='5' fill='blue'/></svg>");
    // The view is left, top, width and height, and matches the blue box exactly. At scale 2 it is
    // 12 by 10 pixels, so blue in the first pixel and in the last, row 9 and column 11, shows that
    // the cut is in place.
    Write("areas/pictures.json", R"({"inn": {"of": "road", "view": [4, 10, 6, 5]}})");
    const auto pictures = Draw(2);
    ASSERT_EQ(pictures.size(), 2U);
    const Pictures::Picture& inn = pictures.front();
    EXPECT_EQ(inn.Name, "areas/inn");
    EXPECT_EQ(inn.Width, 6);
    EXPECT_EQ(cairo_image_surface_get_height(inn.Pixels.get()), 10);
    EXPECT_EQ(Pictures::PixelRow(inn.Pixels.get(), 0)[0], 0xff0000ffU);
    EXPECT_EQ(Pictures::PixelRow(inn.Pixels.get(), 9)[11], 0xff0000ffU);
}

TEST_F(PictureSheets, APictureIsAlsoDrawnInAnotherSize)
{
    WriteBox("ui/icon_chest.svg", 10, 6);
    // The two scales multiply: 3 here and 2 in Draw() make 10 by 6 into 60 by 36 pixels, whose
    // last is at row 35, column 59. Width and Height take only the 3.
    Write("ui/pictures.json", R"({"chest": {"of": "icon_chest", "scale": 3}})");
    const auto pictures = Draw(2);
    ASSERT_EQ(pictures.size(), 2U);
    const Pictures::Picture& chest = pictures.front();
    EXPECT_EQ(chest.Name, "ui/chest");
    EXPECT_EQ(chest.Width, 30);
    EXPECT_EQ(chest.Height, 18);
    EXPECT_EQ(Pictures::PixelRow(chest.Pixels.get(), 35)[59], 0xffff0000U);
    EXPECT_EQ(pictures.back().Width, 10);
}

TEST_F(PictureSheets, MistakeNamesItsFile)
{
    WriteBox("board/good.svg", 4, 4);
    EXPECT_EQ(ErrorOfDrawing(), "");

    // This file stays for the rest of the test, so the loop below also asks that mistakes in the
    // settings are reported despite a broken picture.
    Write("board/broken.svg", "<svg");
    EXPECT_NE(ErrorOfDrawing().find("board/broken.svg"), std::string::npos);

    // In turn: settings for a picture that isn't there, a border without its four numbers, a
    // misspelt key for a picture and for a part, and broken JSON.
    for (const std::string settings :
         {R"({"missing": {}})", R"({"good": {"border": [1]}})", R"({"good": {"bordr": [1, 1, 1, 1]}})",
          R"({"part": {"of": "good", "veiw": [0, 0, 2, 2]}})", "{"})
    {
        Write("board/pictures.json", settings);
        EXPECT_NE(ErrorOfDrawing().find("board/pictures.json"), std::string::npos) << settings;
    }
}

}
