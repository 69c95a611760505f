/*
 * Checks which queued popups the menu shows, in what order and when. The fixture writes a small
 * content folder with an order, a dictionary and two templates, and builds the popup manager and a
 * home page from it. Each popup appends its name to Shown instead of opening a dialog, so a plain
 * string tells the order. Visit plays one return from a level to the menu: it changes scenes,
 * queues popups, declares the events done and steps until the queue has had its time.
 */
#include "engine/core/AssetFolders.h"
#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/world/Template.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/ui/pages/ClaimsMenu.h"
#include "game/menu/popups/PopupManager.h"
#include "services/RemoteConfig.h"
#include "services/StandIn.h"

namespace
{
// While it exists it reports a stage, and that keeps the queue from showing anything.
struct Journey : Component, Common::ClaimsMenu
{
    bool HasStage() const override { return true; }
};
REGISTER_COMPONENT(Journey)

// A resting home page, and popups named A to G.
class PopupQueueTest : public WorldTest
{
protected:
    TemporaryFolder Content;
    // Read before the constructor's body points the content at the temporary folder; afterwards
    // the old path could no longer be asked for.
    const std::filesystem::path ContentBefore = AssetFolders::GetContent();
    Common::LoadingManager& Scenes;
    std::string Shown;

    PopupQueueTest() : Scenes(Object::Create("Scenes").Add<Common::LoadingManager>())
    {
        AssetFolders::Set(Content.GetPath(), AssetFolders::GetBuilt());
        std::filesystem::create_directory_symlink(ContentBefore / "tables", Content.GetPath() / "tables");
        // Unordered is in the dictionary but not in the order below, so it can be queued and yet
        // has no place in the list.
        Content.Write("settings/Letters.json", R"({ "_popupDialogDictionary": [
            {"DialogName": "A"}, {"DialogName": "B"}, {"DialogName": "C"}, {"DialogName": "D"}, {"DialogName": "E"},
            {"DialogName": "F"}, {"DialogName": "G"}, {"DialogName": "Unordered"}] })");
        // A visit stops before a cutoff: the first before C, the next before F, the one after that
        // not at all. A cutoff that would leave fewer than two popups is passed over.
        Content.Write("settings/Order.json", R"({ "PopupKeysInOrder": ["A", "B", "C", "D", "E", "F", "G"],
            "PopupCutoffs": ["C", "F"], "MinPopupsForCutoff": 2 })");
        Content.Write("templates/popups.json", R"({ "Components": {
            "PopupManager": { "_defaultOrderingData": "Order", "_nonEventDialogDictionary": "Letters" } } })");
        Content.Write("templates/menu.json", R"({
            "Components": { "Canvas": {}, "MainMenuInputController": { "_mainMenuScrollView": "Pages" } },
            "Children": [{ "Name": "Pages", "Components": { "Rectangle": {}, "HorizontalPageSwipingScrollRect": {
                "Content": "Pages/Home", "_pages": ["Pages/Home"], "_startingPage": "Pages/Home" } },
              "Children": [{ "Name": "Home", "Components": {
                "Rectangle": {}, "Canvas": {}, "CanvasGroup": {}, "BasePageController": {} } }] }] })");
        Object::Create(*Template::Find("popups"));
        Object::Create(*Template::Find("menu"));
        Clock::SetUtc(DateTime::At(2030, 5, 17, 12));
    }
    ~PopupQueueTest() override
    {
        // The objects go first, then the templates read from the temporary folder, so that the
        // next test doesn't get them once the old content is back.
        World::Clear();
        Template::ForgetAll();
        AssetFolders::Set(ContentBefore, AssetFolders::GetBuilt());
    }

    static Common::PopupManager& Popups() { return *Common::PopupManager::Instance; }
    void Queue(const std::string& name, bool canForceOpen = false, bool canOpen = true)
    {
        // The name is captured by value, as the callback runs frames later, when the caller's
        // string may be gone.
        Popups().AddPopupToQueue(
            name, [canOpen] { return canOpen; }, [this, name] { Shown += name; }, false, canForceOpen, false);
    }
    std::string Visit(const std::string& queued)
    {
        // Leaving for a level and coming back is what makes this a new visit; the frame in between
        // lets the change be noticed.
        Scenes.SetActiveScene("Match3");
        Step();
        Scenes.SetActiveScene("MainMenuScene");
        Shown.clear();
        for (const char name : queued)
            Queue({name});
        Popups().DoneAddingEventPopups();
        Popups().ShowQueuedPopups();
        Step(90);
        return Shown;
    }
};
}

TEST_F(PopupQueueTest, EachVisitOfADayGoesFurtherDownTheList)
{
    EXPECT_EQ(Visit("ABCDEFG"), "AB");
    EXPECT_EQ(Visit("ABCDEFG"), "ABCDE");
    EXPECT_EQ(Visit("GFEDCBA"), "ABCDEFG");
    // The first visits were on the 17th at 12:00, so their day ends on the 18th at 7:00. At
    // exactly that time the list starts from its first cutoff again.
    Clock::SetUtc(DateTime::At(2030, 5, 18, 7));
    EXPECT_EQ(Visit("ABCDEFG"), "AB");
}

TEST_F(PopupQueueTest, AVisitWithFewPopupsGoesBeyondItsCutoff)
{
    // Stopping before C would show nothing, which is less than the two required, so this first
    // visit goes on to the cutoff at F.
    EXPECT_EQ(Visit("CD"), "CD");
}

TEST_F(PopupQueueTest, PopupsWaitForEventsOpenDialogsAndTheirOwnConsent)
{
    Scenes.SetActiveScene("MainMenuScene");
    Popups().ShowQueuedPopups();
    Queue("A");
    Queue("B", true, false);
    Queue("C", true);
    Queue("Unordered", true);
    Queue("Unknown", true);
    EXPECT_FALSE(Popups().HasQueuedPopup("Unknown"));
    Popups().MarkPopupOpened();
    Step(90);
    EXPECT_EQ(Shown, "");
    Popups().MarkPopupClosed("");
    Step(5);
    EXPECT_EQ(Shown, "C"); // A is still kept back by the events, B didn't want to any more
    Popups().DoneAddingEventPopups();
    Step(5);
    EXPECT_EQ(Shown, "CA");
    EXPECT_TRUE(Popups().HasQueuedPopup("Unordered"));
}

// An event waits until its reward was seen, so no order may keep one back.
TEST_F(PopupQueueTest, ARewardAlwaysHasItsTurnOnceTheMenuIsFree)
{
    Object& traveller = Object::Create("Traveller");
    traveller.Add<Journey>();
    EXPECT_EQ(Visit("ABCDEFG"), "");
    // G lies beyond both cutoffs and Unordered has no place in the order, but as rewards both
    // still get their turn, after A and B.
    for (const char* name : {"G", "Unordered"})
        Popups().AddRewardPopupToQueue(
            name, [] { return true; }, [this](const auto&) { Shown += "!"; },
            std::make_shared<const Common::EventRewards>(), false, false);
    traveller.Destroy();
    Step(10);
    EXPECT_EQ(Shown, "AB!!");
}

TEST_F(PopupQueueTest, TheOrderFromAfarCountsOnlyWhenItCanBeUsed)
{
    // The cases build on each other within one day. The first order has no cutoffs, so F and B
    // both show, and the broken text after it changes nothing. The visits under that order use up
    // no cutoff of the game's own, which therefore begins with AB in the third case.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"PopupKeysInOrder": ["F", "B"], "PopupCutoffs": [], "DayRolloverTime": "noon"})", "FB"},
        {R"({"PopupKeysInOrder": ["F)", "FB"}, // the last good one stays
        // The game's own, a little further on each visit.
        {R"({"PopupKeysInOrder": 7})", "AB"},
        {R"({})", "ABCDE"},
        {R"({"PopupKeysInOrder": ["F", "B"], "UseRemote": false})", "ABCDEFG"},
    };
    Object::Create("Reader").Add<Common::PopupOrderingDataRemoteConfig>();
    for (const auto& [order, shown] : cases)
    {
        Scenes.SetActiveScene("Match3");
        StandIn::Tell("config", {"answer", "POPUP_ORDERING_DATA", order});
        RemoteConfig::Fetch();
        Step(30);
        EXPECT_EQ(Visit("ABCDEFG"), shown) << order;
    }
    // The answer would otherwise stay set for whatever asks the config service next.
    StandIn::Tell("config", {"ok"});
}

TEST(PopupOrderingData, ADayBeginsAtTheNextRolloverThatHasNotPassed)
{
    const struct
    {
        const char* Rollover;
        DateTime Now, Next;
    } cases[] = {
        {"7:00 AM", DateTime::At(2030, 5, 17, 6, 59), DateTime::At(2030, 5, 17, 7)},
        {"7:00 AM", DateTime::At(2030, 5, 17, 7), DateTime::At(2030, 5, 17, 7)},
        {"7:00 AM", DateTime::At(2030, 5, 31, 7, 1), DateTime::At(2030, 6, 1, 7)},
        {"12:00 AM", DateTime::At(2030, 5, 17, 9), DateTime::At(2030, 5, 18)},
        {"12:30 PM", DateTime::At(2030, 5, 17, 9), DateTime::At(2030, 5, 17, 12, 30)},
        {"25 o'clock", DateTime::At(2030, 5, 17, 6), DateTime::At(2030, 5, 17, 7)},
        {"7:00 AM and a bit", DateTime::At(2030, 5, 17, 6), DateTime::At(2030, 5, 17, 7)},
    };
    for (const auto& [rollover, now, next] : cases)
    {
        Common::PopupOrderingData order;
        order.DayRolloverTime = rollover;
        EXPECT_EQ(order.GetNextDayRolloverTimeFormatted(now).ToText(), next.ToText()) << rollover;
    }
}
