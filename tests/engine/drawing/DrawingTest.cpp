/*
 * Builds canvases, texts and sprites in a test world, paints them into a picture of 1080 by 1920
 * pixels and checks the pixels that come out. Tests of the interface use canvases, whose centre
 * falls on pixel 540, 960; those of the plane put a camera before sprites and ask for the colour
 * at a point given in units. The scene is painted anew at each look, so a test can change it
 * between two looks. Rows of the picture count downwards, while positions in the world count
 * upwards.
 */
#include "WorldTest.h"

#include "engine/drawing/Album.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ClipArea.h"
#include "engine/drawing/Color.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/SortingGroup.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Strip.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/Text.h"

namespace
{
class DrawingTest : public WorldTest
{
protected:
    // Colours tell plain images apart in the finished picture.
    static Image& AddImage(Object& parent, Vector2 size, const Color& tint)
    {
        Object& object = Object::Create("Image", &parent);
        object.Add<Rectangle>().SetSize(size);
        auto& image = object.Add<Image>();
        image.Tint = tint;
        return image;
    }
    static Object& AddCanvas(int order)
    {
        Object& object = Object::Create("Canvas");
        object.Add<Canvas>().Order = order;
        return object;
    }
    static std::uint32_t PixelAt(int x, int y)
    {
        const Texture picture = Painter::Shoot(1080, 1920);
        return picture.GetPixels()[y * 1080 + x];
    }
    // Those with more of a primary colour than the black ground has.
    static int CountPixels(const Color& color, Vector2 from, Vector2 to)
    {
        const Texture picture = Painter::Shoot(1080, 1920);
        // A colour with any red is counted by its red, every other one by its blue, so green can't
        // be counted. A pixel counts above half the channel: for red that is 0x7F8000, which a red
        // of 0x80 exceeds and one of 0x7F does not.
        const std::uint32_t channel = color.R > 0 ? 0xFF0000 : 0xFF;
        int count = 0;
        for (int y = static_cast<int>(from.Y); y < static_cast<int>(to.Y); ++y)
            for (int x = static_cast<int>(from.X); x < static_cast<int>(to.X); ++x)
                count += (picture.GetPixels()[y * 1080 + x] & channel) > channel / 2;
        return count;
    }
};

constexpr Color Red{1, 0, 0, 1};
constexpr Color Blue{0, 0, 1, 1};

// One above the other; their common edge runs through the middle of a row of pixels.
class TwoTiles : public Component
{
public:
    void Draw(Drawing& drawing) const override
    {
        // The centre of row 100 is at 100.5. The upper tile ends one float step before it and the
        // lower one begins one step after it, so taken exactly neither covers that centre, and the
        // ground would show through as a line.
        AddTile(drawing, 50, std::nextafter(100.5f, 0.0f));
        AddTile(drawing, std::nextafter(100.5f, 200.0f), 150);
    }

private:
    static void AddTile(Drawing& drawing, float top, float bottom)
    {
        const Vertex corners[] = {{{0, top}, {}}, {{9, top}, {}}, {{9, bottom}, {}}, {{0, bottom}, {}}};
        drawing.AddOutput(nullptr, corners, Red);
    }

    FIELDS()
};
}
REGISTER_COMPONENT(TwoTiles)

TEST_F(DrawingTest, TheCanvasOfHigherOrderIsInFront)
{
    // The front canvas is made first, so the order of creation can't bring about the result. Red
    // reaches from 490 to 590 and blue from 440 to 640: pixel 540 lies in both, 620 only in blue.
    AddImage(AddCanvas(2), {100, 100}, Red);
    AddImage(AddCanvas(1), {200, 200}, Blue);
    Step();
    EXPECT_EQ(PixelAt(540, 960), 0xFFFF0000);
    EXPECT_EQ(PixelAt(620, 960), 0xFF0000FF);
}

TEST_F(DrawingTest, TilesThatReachTheirEdgeByDifferentSumsLeaveNoGap)
{
    AddCanvas(0).Add<TwoTiles>();
    Step();
    EXPECT_EQ(CountPixels(Red, {5, 50}, {6, 150}), 100);
}

TEST_F(DrawingTest, AMaskCutsWhatIsBelowIt)
{
    Object& canvas = AddCanvas(0);
    Object& window = Object::Create("Window", &canvas);
    window.Add<Rectangle>().SetSize({100, 100});
    window.Add<RectangleMask>();
    AddImage(window, {300, 300}, Red);
    Step();
    // The window is 100 wide around 540 and so ends at 590: pixel 589 is the last inside and 590
    // the first outside, though the image alone would reach 690.
    EXPECT_EQ(PixelAt(589, 960), 0xFFFF0000);
    EXPECT_EQ(PixelAt(590, 960), 0xFF000000);
}

TEST_F(DrawingTest, ATextWrapsAtSpacesAndGrowsDownwards)
{
    Object& object = Object::Create("Label", &AddCanvas(0));
    object.Add<Rectangle>();
    auto& text = object.Add<Text>();
    text.Content = "two words";
    const Vector2 line = text.Measure();
    const Vector2 wrapped = text.Measure(line.X * 0.7f);
    EXPECT_LT(wrapped.X, line.X * 0.7f);
    EXPECT_FLOAT_EQ(wrapped.Y, line.Y * 2);
}

TEST_F(DrawingTest, ALineBreakLeavesNoMark)
{
    Object& object = Object::Create("Label", &AddCanvas(0));
    object.Add<Rectangle>().SetSize({600, 200});
    auto& text = object.Add<Text>();
    text.Tint = Red;
    text.FontSize = 50;
    text.Content = "\n";
    Step();
    EXPECT_EQ(CountPixels(Red, {0, 0}, {1080, 1920}), 0);
}

TEST_F(DrawingTest, ALongTextShrinksIntoItsRectangle)
{
    Object& object = Object::Create("Label", &AddCanvas(0));
    // This covers 440 to 640 across and 930 to 990 down. The columns below 430 stay 10 pixels
    // clear of it, so any red found there has left the rectangle.
    object.Add<Rectangle>().SetSize({200, 60});
    auto& text = object.Add<Text>();
    text.Tint = Red;
    text.Wraps = false;
    text.FontSize = 50;
    text.Content = "Many words in a small place";
    Step();
    EXPECT_GT(CountPixels(Red, {0, 0}, {430, 1920}), 0); // it runs out of its rectangle
    text.MinimumSize = 8;
    Step();
    EXPECT_EQ(CountPixels(Red, {0, 0}, {430, 1920}), 0);
    // Without this, a text that had vanished altogether would pass as one that fits.
    EXPECT_GT(CountPixels(Red, {440, 900}, {640, 1020}), 0);
}

TEST_F(DrawingTest, AStretchedPictureKeepsItsCorners)
{
    Image& small = AddImage(AddCanvas(0), {300, 200}, Color{});
    small.SetSprite("ui/panel");
    Step();
    // The point lies 30 pixels in from the upper left corner on both axes: 420, 890 for the small
    // panel and 270, 590 for the large one. If the corners were stretched along with the middle,
    // it would show another part of the picture.
    const std::uint32_t corner = PixelAt(540 - 150 + 30, 960 - 100 + 30);
    small.GetObject().GetRectangle()->SetSize({600, 800});
    Step();
    EXPECT_EQ(PixelAt(540 - 300 + 30, 960 - 400 + 30), corner);
}

// In the plane, seen so that a unit is 128 pixels: round pieces, told apart by their colour.
class PlaneTest : public DrawingTest
{
protected:
    PlaneTest() { AddCamera(0); }

    static Camera& AddCamera(int depth)
    {
        auto& camera = Object::Create("Camera").Add<Camera>();
        // This is half the height in view: 15 units fill 1920 pixels, which makes 128 a unit.
        camera.Size = 7.5f;
        camera.Depth = depth;
        camera.Background = Color{0, 0, 0, 1};
        return camera;
    }
    static SpriteRenderer& AddPiece(const std::string& color, int order, Object* parent = nullptr)
    {
        auto& piece = Object::Create(color, parent).Add<SpriteRenderer>();
        piece.SetSprite("board/piece_" + color);
        piece.Order = order;
        return piece;
    }
    static std::string ColorAt(Vector2 point)
    {
        // The minus turns the upward axis of the plane into rows that count downwards: {1, 0.5} is
        // read at pixel 668, 896.
        const std::uint32_t pixel =
            PixelAt(540 + static_cast<int>(point.X * 128), 960 - static_cast<int>(point.Y * 128));
        const auto red = pixel >> 16 & 0xFF;
        const auto blue = pixel & 0xFF;
        return red + blue < 40 ? "none" : red > blue ? "red" : "blue";
    }
};

TEST_F(PlaneTest, ACameraMaySortByAnotherWayThanDepth)
{
    // Both pieces have order 0, so something else must decide. By depth red is nearer at -1; along
    // the y axis it is farther at 0.1. That shift is only about 13 pixels, so both still cover the
    // centre.
    SpriteRenderer& red = AddPiece("red", 0);
    red.GetObject().SetDepth(-1);
    red.GetObject().SetPosition({0, 0.1f});
    AddPiece("blue", 0);
    EXPECT_EQ(ColorAt({0, 0}), "red");
    Camera::GetMain()->SortsAlong = {0, 1, 0};
    EXPECT_EQ(ColorAt({0, 0}), "blue");
}

TEST_F(PlaneTest, AGroupIsSortedAsOne)
{
    Object& behind = Object::Create("Behind");
    behind.Add<SortingGroup>().Order = 1;
    AddPiece("red", 100, &behind);
    Object& front = Object::Create("Front");
    front.Add<SortingGroup>().Order = 2;
    AddPiece("blue", 0, &front);
    AddPiece("red", -1, &front);
    EXPECT_EQ(ColorAt({0, 0}), "blue");

    front.Get<SortingGroup>()->SetEnabled(false);
    EXPECT_EQ(ColorAt({0, 0}), "red") << "the one of order 1 is now before those of 0 and -1";
}

TEST_F(PlaneTest, ASpriteShowsOnlyInsideItsClipArea)
{
    auto& area = Object::Create("Area").Add<ClipArea>();
    area.Size = {1, 4};
    // The area reaches from 0 to 1 across, the piece from -2 to 2. Blue lies behind the piece at
    // -1 and can be seen only because red is cut off at 0.
    area.Offset = {0.5f, 0};
    SpriteRenderer& piece = AddPiece("red", 0);
    piece.Size = {4, 4};
    piece.Clip = &area;
    AddPiece("blue", -1).GetObject().SetPosition({-1, 0});
    EXPECT_EQ(ColorAt({0.02f, 0}), "red");
    EXPECT_EQ(ColorAt({0.98f, 0}), "red");
    EXPECT_EQ(ColorAt({1.02f, 0}), "none");
    EXPECT_EQ(ColorAt({-1, 0}), "blue") << "others are not clipped";
}

TEST_F(PlaneTest, ALaterCameraDrawsItsLayersOverTheOthers)
{
    Camera& overlay = AddCamera(1);
    overlay.Clears = false;
    overlay.Mask = Layers::Mask("Tutorial");
    // Moved by -2, this camera shows the middle of the world at 2 in the picture. Blue therefore
    // appears twice, at 0 by the first camera and at 2 by this one, there over a red piece whose
    // order of 100 doesn't help it against a later camera.
    overlay.GetObject().SetPosition({-2, 0});
    AddPiece("red", 100).GetObject().SetPosition({2, 0});
    SpriteRenderer& shown = AddPiece("blue", 0);
    shown.GetObject().Layer = *Layers::Find("Tutorial");
    EXPECT_EQ(ColorAt({2, 0}), "blue");
    EXPECT_EQ(ColorAt({0, 0}), "blue") << "the first camera sees all layers";

    overlay.Clears = true;
    EXPECT_EQ(ColorAt({0, 0}), "none");
}

TEST_F(PlaneTest, AStripRepeatsItsPicture)
{
    auto& strip = Object::Create("Aim").Add<Strip>();
    strip.Sprite = Asset<Picture>("board/piece_red");
    // Corners come in pairs, upper then lower, each with its place and its point in the picture.
    // Three units of length run three times through the picture's width, so the copies have their
    // centres at -0.5, 0.5 and 1.5.
    strip.Corners = {{{-1, 0.5f}, {0, 0}}, {{-1, -0.5f}, {0, 1}}, {{2, 0.5f}, {3, 0}}, {{2, -0.5f}, {3, 1}}};
    for (const float center : {-0.5f, 0.5f, 1.5f})
        EXPECT_EQ(ColorAt({center, 0}), "red");
    for (const float seam : {-1.02f, 0.0f, 1.0f, 2.02f})
        EXPECT_EQ(ColorAt({seam, 0.46f}), "none") << seam;
}

TEST_F(DrawingTest, PicturesLookTheSameOnSheetsAloneAndReadAgain)
{
    Object& canvas = AddCanvas(0);
    std::vector<const Picture*> pictures;
    const std::pair<const char*, Vector2> places[] = {
        {"areas/area_1", {900, 2600}}, {"ui/panel", {700, 500}}, {"board/piece_red", {128, 128}}};
    for (const auto& [name, size] : places)
    {
        Image& image = AddImage(canvas, size, {});
        image.Sprite = Asset<Picture>(name);
        pictures.push_back(image.Sprite.Get());
    }
    const auto shoot = []
    {
        const Texture picture = Painter::Shoot(1080, 1920);
        return std::vector(picture.GetPixels(), picture.GetPixels() + 1080 * 1920);
    };
    const auto alone = shoot();
    // An empty shot would equal every other empty one. More than 100 colours show that the
    // pictures are there, and so that the comparisons below mean something.
    EXPECT_GT(std::set(alone.begin(), alone.end()).size(), 100u);
    for (const Picture* picture : pictures)
        picture->GetTexture().ReleasePixels();
    EXPECT_TRUE(shoot() == alone);
    Album::UseSheets(true);
    EXPECT_TRUE(shoot() == alone);
    Album::UseSheets(false);
    EXPECT_TRUE(shoot() == alone);
}
