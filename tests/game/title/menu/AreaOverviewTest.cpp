/*
 * Opens the area map from its real templates and checks which areas its slices show when it is
 * opened, scrolled and closed. OpenAt stores the current area as a preference and then opens the
 * dialog, and ReadSlices reads the names back from the slices in the world. The expected names are
 * cut from one list of the whole journey, which runs from the lowest area to the highest.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/RawImage.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/title/areas/AreaAhead.h"
#include "game/title/areas/AreaInfoPanelView.h"
#include "game/title/areas/AreaOverview.h"
#include "game/title/areas/AreaOverviewDialogController.h"
#include "game/title/areas/AreaOverviewSlice.h"

namespace
{
class AreaOverviewTest : public WorldTest
{
protected:
    AreaOverviewTest()
    {
        Preferences::DeleteAll();
        Object::Create(*Template::Find("boot/progression"));
        Object::Create(*Template::Find("areas/map"));
        Step();
    }

    static AreaOverviewDialogController& Map() { return *AreaOverviewDialogController::Instance; }
    static void OpenAt(int area)
    {
        // Stored before the dialog opens, since this preference is the only way the test tells the
        // map where the player is.
        Preferences::SetInteger(Common::StatDescriptions::CURRENT_AREA_INDEX, area);
        Map().OpenDialog();
        Step();
    }
    // Few slices for many areas, as on a longer journey.
    static void UseSlices(std::size_t count)
    {
        // Shortens the private slice list and hides the slices cut off, so that ReadSlices does
        // not count them. To be called before the map is opened.
        const Field* field = FieldsOf<AreaOverview>().Find("_areaOverviewSlices");
        auto& slices = *static_cast<std::vector<Ref<AreaOverviewSlice>>*>(field->In(Map().Get<AreaOverview>()));
        for (std::size_t i = count; i < slices.size(); ++i)
            slices[i]->GetObject().SetActive(false);
        slices.resize(count);
    }
    // The names from the lowest slice to the highest.
    static std::vector<std::string> ReadSlices()
    {
        // The map sorts by height. Two slices at the same height would share one entry, so an
        // overlap shows up as a missing name.
        std::map<float, std::string> byHeight;
        for (const AreaOverviewSlice* slice : World::All<AreaOverviewSlice>())
            byHeight[slice->GetObject().GetRectangle()->GetAnchoredPosition().Y] =
                slice->GetObject().FindChild("Ribbon/Name")->Get<Text>()->Content;
        std::vector<std::string> names;
        for (const auto& [height, name] : byHeight)
            names.push_back(name);
        return names;
    }
};

const std::vector<std::string> Journey{"Lantern Harbour", "Moonlit Garden", "Starfall Peak",
                                       "Cloud Market",    "Pearl Lagoon",   "Amberleaf Wood"};

std::vector<std::string> PartOfJourney(int first, int count)
{
    // The range must lie within the six names; first 1 and count 5 just reach the end.
    return {Journey.begin() + first, Journey.begin() + first + count};
}
}

TEST_F(AreaOverviewTest, ShowsTheAreasReachedWithTheCurrentOneOnTop)
{
    // Area 2 shows three names, 0 to 2. Area 5 would need six but five are shown, so the lowest
    // drops out. Index 99 lies past the end and gives the same picture as the last area.
    const std::pair<int, std::vector<std::string>> cases[] = {
        {0, PartOfJourney(0, 1)}, {2, PartOfJourney(0, 3)}, {5, PartOfJourney(1, 5)}, {99, PartOfJourney(1, 5)}};
    for (const auto& [area, names] : cases)
    {
        OpenAt(area);
        EXPECT_EQ(ReadSlices(), names) << area;
        for (const AreaOverviewSlice* slice : World::All<AreaOverviewSlice>())
            EXPECT_TRUE(slice->Get<RawImage>()->Source) << area;
        Map().CloseDialog();
    }
}

TEST_F(AreaOverviewTest, HoweverFarItIsThrownEachSliceShowsItsArea)
{
    UseSlices(2);
    OpenAt(5);
    ScrollView& view = *World::First<ScrollView>();
    // Two slices over six areas leave 0 to 4 as the lower one's area, and height 1 is the top. The
    // expected numbers equal the height times 4, rounded: 0.45 gives 1.8 and so 2, 0.1 gives 0.4
    // and so 0. The order jumps from end to end on purpose.
    const std::pair<float, int> steps[] = {{1.0f, 4}, {0.0f, 0}, {0.5f, 2}, {0.45f, 2}, {0.999f, 4}, {0.1f, 0}};
    for (const auto& [height, first] : steps)
    {
        view.SetNormalizedPosition({0, height});
        EXPECT_EQ(ReadSlices(), PartOfJourney(first, 2)) << height;
    }
}

TEST_F(AreaOverviewTest, ClosesTheStoryBeforeTheMap)
{
    OpenAt(1);
    World::First<AreaOverviewSlice>()->OpenInfoPanel();
    EXPECT_TRUE(World::First<AreaInfoPanelView>());
    // The first close takes only the story panel, and the map needs a second one.
    Map().CloseDialog();
    Step();
    EXPECT_FALSE(World::First<AreaInfoPanelView>());
    EXPECT_TRUE(Map().IsDialogShowing());
    Map().CloseDialog();
    EXPECT_FALSE(Map().IsDialogShowing());
}
