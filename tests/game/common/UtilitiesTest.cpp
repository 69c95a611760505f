/*
 * Checks the general helpers for lists, text, enums and files, and then those that need a world:
 * flights to a target, picking with a finger, and counted copies of a template. The plain helpers
 * are tested without a fixture, as they only turn arguments into results. The others run on
 * UtilitiesTest and step frames, because movement, input and destruction take effect only as
 * frames pass.
 */
#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/core/JsonTree.h"
#include "engine/interface/Input.h"
#include "engine/world/BoxCollider.h"
#include "game/common/animation/FlyToUISimple.h"
#include "game/common/modes/InputFrameworkUtils.h"
#include "game/common/pictures/ComponentReference.h"
#include "game/common/utilities/EnumExtensions.h"
#include "game/common/utilities/ListExtensions.h"
#include "game/common/utilities/ObjectExtensions.h"

namespace
{
// The values have gaps, so that a number such as 2 can be tried which belongs to no member.
enum class Fruit
{
    Apple = 1,
    Pear = 4
};
NAMES(Fruit, Apple, Pear)

using Numbers = std::vector<int>;

class UtilitiesTest : public WorldTest
{
};
}

TEST(Utilities, ListsKeepTheirOrderAndAreComparedWithoutIt)
{
    // The items go to the front, between two others, beside equal ones and to the end.
    for (const auto& [item, sorted] : {std::pair<int, Numbers>{0, {0, 1, 3, 3, 5}},
                                       {4, {1, 3, 3, 4, 5}},
                                       {3, {1, 3, 3, 3, 5}},
                                       {6, {1, 3, 3, 5, 6}}})
    {
        Numbers list{1, 3, 3, 5};
        ListExtensions::AddSorted(list, item);
        EXPECT_EQ(list, sorted) << item;
    }

    Numbers one{1, 2, 2};
    Numbers other{2, 1, 2};
    // The comparison takes equal items out of both lists and finds them equal if nothing is left.
    // It uses up its arguments: {1, 2} and {2, 3} lose their 2 and stay behind as {1} and {3}.
    // Whoever needs the lists afterwards must pass copies.
    EXPECT_TRUE(Utilities::CompareLists(one, other));
    EXPECT_TRUE(one.empty() && other.empty());
    one = {1, 2};
    other = {2, 3};
    EXPECT_FALSE(Utilities::CompareLists(one, other));
    EXPECT_EQ(one, Numbers{1});
    EXPECT_EQ(other, Numbers{3});
}

TEST(Utilities, TextAndNumbers)
{
    using Rows = std::vector<std::vector<std::string>>;
    // A blank line is a row with one empty cell, and so is what follows the last line break, which
    // makes four rows in all.
    EXPECT_EQ(Utilities::ParseCSVFile("a;b\n\n;c\n", ';'), (Rows{{"a", "b"}, {""}, {"", "c"}, {""}}));
    EXPECT_EQ(Utilities::ConvertToJsonString({{"say \"hi\"", {1, true}}}), R"({"say \"hi\"":[1,true]})");
    // The second argument escapes the quotes once more, so that the result can stand inside
    // another JSON text.
    EXPECT_EQ(Utilities::ConvertToJsonString({{"a", "b"}}, true), R"({\"a\":\"b\"})");
    EXPECT_EQ(Utilities::CalculateMD5Hash("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Utilities::GCD(12, 18), 6);
    EXPECT_EQ(Utilities::GCD(0, 5), 1);

    // Case is ignored only when asked for; without the second argument "pear" is refused below. A
    // number is accepted if a member has that value, so "4" is Pear.
    EXPECT_EQ(EnumExtensions::TryParseEnum<Fruit>("pear", true), Fruit::Pear);
    EXPECT_EQ(EnumExtensions::TryParseEnum<Fruit>("4"), Fruit::Pear);
    for (const char* text : {"pear", "2", "", "4x"})
        EXPECT_FALSE(EnumExtensions::TryParseEnum<Fruit>(text)) << text;
    EXPECT_FALSE(EnumExtensions::GetName(static_cast<Fruit>(2)));
}

TEST(Utilities, FilesAreFoundNearFirst)
{
    TemporaryFolder folder;
    folder.Write("a/deep.json", "");
    folder.Write("a/b/level.json", "");
    folder.Write("level.txt", "");
    const std::string root = folder.GetPath();
    // The name is given without its extension but must otherwise match whole: "lev" finds nothing.
    EXPECT_EQ(Utilities::FindFile("level", root), root + "/level.txt");
    EXPECT_EQ(Utilities::FindFile("deep", root), root + "/a/deep.json");
    EXPECT_FALSE(Utilities::FindFile("lev", root));
    // The files come folder by folder, so a/deep.json stands before a/b/level.json, which lies one
    // level further down.
    EXPECT_EQ(Utilities::GetFilesRecursively(root, "*.json"),
              (std::vector<std::string>{root + "/a/deep.json", root + "/a/b/level.json"}));
    // A folder that doesn't exist gives an empty list.
    EXPECT_TRUE(Utilities::GetFilesRecursively(root + "/none", "*").empty());
}

TEST_F(UtilitiesTest, AFlightTakesItsTimeAndTellsOnce)
{
    Object& target = Object::Create("target");
    FlyToUISimple& flyer = Object::Create("flyer").Add<FlyToUISimple>();
    int arrivals = 0;
    // Both objects start at the same place, so the arrival is told within Init, before any frame.
    flyer.Init(target, [&] { ++arrivals; });
    EXPECT_EQ(arrivals, 1); // it is there already

    target.SetPosition({5, 0}); // half a second away
    flyer.Init(target, [&] { ++arrivals; });
    Step(15);
    // Both ends of the flight lie at a height of 0, so being below -4 on the way shows that the
    // path is curved.
    EXPECT_LT(flyer.GetObject().GetPosition().Y, -4);
    EXPECT_EQ(arrivals, 1);
    Step(30);
    EXPECT_EQ(flyer.GetObject().GetPosition(), target.GetPosition());
    // Frames went by after the landing as well, and still this flight added only one arrival.
    EXPECT_EQ(arrivals, 2);
}

TEST_F(UtilitiesTest, AFingerPicksTheNearestThing)
{
    const Camera& camera = Object::Create("camera").Add<Camera>();
    const BoxCollider& far = Object::Create("far").Add<BoxCollider>();
    const BoxCollider& near = Object::Create("near").Add<BoxCollider>();
    // Both boxes lie under the same point of the screen and differ only in depth. A reach of 10
    // meets both, a reach of 2 only the one at depth 1.
    far.GetObject().SetDepth(5);
    near.GetObject().SetDepth(1);
    Input::Press(camera.WorldToScreen({}));
    Step();
    EXPECT_EQ(InputFrameworkUtils::GetPickTopmostObject<BoxCollider>(camera, Layers::All, 10), &near);
    EXPECT_EQ(InputFrameworkUtils::GetPickObjects<Collider>(camera, Layers::All, 10)->size(), 2u);
    EXPECT_EQ(InputFrameworkUtils::GetPickObjects<Collider>(camera, Layers::All, 2)->size(), 1u);
    // Nothing under the finger has a Camera, and then there is no list at all instead of an empty
    // one.
    EXPECT_FALSE(InputFrameworkUtils::GetPickObjects<Camera>(camera, Layers::All, 10));
    // The finger is lifted and the frames let that take effect, so that the press isn't left over
    // for a later test.
    Input::Release({});
    Step(2);
}

TEST_F(UtilitiesTest, CopiesOfAReferenceAreCounted)
{
    Common::ComponentReference<Rectangle> labels("ui/label");
    // The Ref turns false once its object is gone, which happens in the frame after Release.
    const Ref<Rectangle> label = labels.InstantiateAsync({3, 4}, 90);
    ASSERT_TRUE(label);
    EXPECT_EQ(label->GetObject().GetPosition(), (Vector2{3, 4}));
    EXPECT_EQ(labels.CountReferences(), 1);
    labels.Release(label);
    Step();
    EXPECT_FALSE(label);
    // Giving back a copy that no longer exists is logged, and the count stays at 0 instead of
    // falling below.
    labels.Release(label);
    EXPECT_EQ(labels.CountReferences(), 0);
    EXPECT_EQ(CountLogged("a handle that was not valid"), 1);
    // The template has no Camera, so no reference comes back.
    EXPECT_FALSE(Common::ComponentReference<Camera>("ui/label").InstantiateAsync());
}
