/*
 * Checks three small helpers: the counting of large pictures in use, the log shown on the screen,
 * and the table with a value for each member of an enum. They share nothing but the test world. In
 * each case the point is what remains: which picture is still held, which lines are left, which
 * values a stored table gives.
 */
#include "WorldTest.h"

#include "engine/core/Json.h"
#include "engine/drawing/Picture.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "game/common/debug/InGameDebugLogger.h"
#include "game/common/pictures/AddressableReferenceManager.h"
#include "game/common/pictures/AddressableUIImage.h"
#include "game/common/utilities/EnumOptions.h"

using Common::AddressableReferenceManager;
using Common::AddressableUIImage;

namespace
{
enum class Colour
{
    Red,
    Green,
    Blue
};
NAMES(Colour, Red, Green, Blue)

class LogOnScreen : public Common::InGameDebugLogger
{
public:
    // The view and the line's template are members of the base class, so a subclass is needed to
    // set them from a test. This must happen before the first message.
    void ShowIn(ScrollView& view, const std::string& line)
    {
        _loggerScrollRect = &view;
        _debugTextPrefab = Asset<Template>(line);
    }
};
}

REGISTER_COMPONENT(LogOnScreen)

class SmallPartsTest : public WorldTest
{
};

TEST_F(SmallPartsTest, ALargePictureStaysWhileAnyoneShowsIt)
{
    const AddressableReferenceManager& table = Object::Create("table").Add<AddressableReferenceManager>();
    AddressableUIImage& one = Object::Create("one").Add<AddressableUIImage>();
    AddressableUIImage& other = Object::Create("other").Add<AddressableUIImage>();
    const Asset<Picture> garden("areas/area_1");
    one.LoadAddressableSpriteSync(garden);
    // Loading the same picture twice must count once for this image. Otherwise a reference would
    // be left when it is destroyed, and area_1 would still be held at the end.
    one.LoadAddressableSpriteSync(garden);
    other.LoadAddressableSpriteSync(garden);

    one.GetObject().Destroy();
    Step();
    EXPECT_TRUE(table.AssetHasReferences("areas/area_1"));
    // When the new picture can't be found, the image keeps the old one.
    other.LoadAddressableSpriteSync(Asset<Picture>("areas/no_such_area"));
    EXPECT_EQ(other.Sprite.GetName(), "areas/area_1");
    // The last image showing area_1 moves on, which gives up the old reference and takes one for
    // area_2.
    other.LoadAddressableSpriteSync(Asset<Picture>("areas/area_2"));
    EXPECT_FALSE(table.AssetHasReferences("areas/area_1"));
    EXPECT_TRUE(table.AssetHasReferences("areas/area_2"));
}

TEST_F(SmallPartsTest, TheLogOnTheScreenKeepsItsNewestLines)
{
    Object& view = Object::Create("view");
    Object& lines = Object::Create("lines", &view);
    view.Add<Rectangle>();
    ScrollView& scroll = view.Add<ScrollView>();
    scroll.Content = &lines.Add<Rectangle>();
    LogOnScreen& log = view.Add<LogOnScreen>();
    log.ShowIn(scroll, "ui/label");
    // Thirty lines are kept, so the first ten of the forty go and the oldest left is number 11. No
    // frame passes in between, so the limit must hold without waiting for one.
    for (int line = 0; line < 40; ++line) // within one frame
        log.PostMessage("hit");
    ASSERT_EQ(lines.GetChildren().size(), 30u);
    EXPECT_EQ(lines.GetChildren().front()->Get<Text>()->Content, "(11) hit");
    EXPECT_EQ(lines.GetChildren().back()->Get<Text>()->Content, "(40) hit");
}

TEST_F(SmallPartsTest, ATableHasOneValueForEachMemberWhateverWasStored)
{
    Common::EnumOptions<Colour, int> table;
    // The stored table has one entry for three members. Its value goes to the first place, which
    // is Red, whatever its key says, and the places without a value get 0.
    ASSERT_TRUE(Json::Read(R"({"_options": [{"Key": "Blue", "Value": 7}]})", table));
    ASSERT_EQ(table.Options().size(), 3u);
    EXPECT_EQ(table.GetOption(Colour::Red), 7); // values keep their places
    EXPECT_EQ(table.GetOption(Colour::Blue), 0);
}
