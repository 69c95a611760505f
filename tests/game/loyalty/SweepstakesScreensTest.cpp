/*
 * Drives the sweepstakes list, details and popup announcements through a registrar that lives in a
 * test world. Each test builds its screen object, then publishes made-up sweepstakes with Use, and
 * the screens react to that signal or to a link. The configuration and the seen marks are static
 * on the registrar, so the screens and the checks read the same state. The clock stands at noon on
 * 17 May 2030, which decides what is upcoming.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/world/Template.h"
#include "game/startup/platform/DeepLinkManager.h"
#include "game/menu/popups/PopupManager.h"
#include "game/loyalty/sweepstakes/SweepstakesDetailsDialogController.h"
#include "game/loyalty/sweepstakes/SweepstakesDisplayPanel.h"
#include "game/loyalty/sweepstakes/SweepstakesListDialogController.h"
#include "game/loyalty/sweepstakes/SweepstakesViewManager.h"

class SweepstakesScreensTest : public WorldTest
{
protected:
    using Registrar = SweepstakesRegistrar;

    SweepstakesScreensTest()
    {
        Log::SetQuiet(true);
        Clock::SetUtc(DateTime::At(2030, 5, 17, 12));
        Object::Create("Sweepstakes").Add<Registrar>();
    }
    ~SweepstakesScreensTest() override
    {
        // Objects go while logging is still quiet, so what they log on their way out does not
        // show.
        World::Clear();
        Log::SetQuiet(false);
    }
    static SweepstakesData Make(const std::string& id, bool isActive = true, const std::string& start = "")
    {
        SweepstakesData one;
        one.id = id;
        one.active = isActive;
        one.start_time = start;
        return one;
    }
    // Replaces the whole configuration and then fires the refresh signal. The data must be in
    // place first, because listeners read it when they are called.
    static void Use(std::vector<SweepstakesData> all)
    {
        Registrar::CurrentSweepstakesConfig.emplace();
        Registrar::CurrentSweepstakesConfig->sweepstakes = std::move(all);
        Registrar::Refreshed()();
    }
    static std::vector<std::string> GetPanels()
    {
        std::vector<std::string> names;
        for (const SweepstakesDisplayPanel* panel : World::All<SweepstakesDisplayPanel>(true))
            names.push_back(panel->GetObject().Name);
        // Sorted by name, so the expected lists do not depend on the order in which the world
        // returns panels.
        std::ranges::sort(names);
        return names;
    }
};

TEST_F(SweepstakesScreensTest, ListsThemByWhatTheyAre)
{
    auto& list = *Object::Create(*Template::Find("sweepstakes/list")).Get<SweepstakesListDialogController>();
    // Against the fixed clock, a and d are active, b starts two weeks later and c is switched off:
    // two active panels, one upcoming, one inactive. Numbering starts at 0 in each group.
    Use({Make("a"), Make("b", true, "2030-06-01"), Make("c", false), Make("d")});
    EXPECT_TRUE(GetPanels().empty()); // it doesn't show yet
    list.OpenDialog();
    EXPECT_EQ(GetPanels(), (std::vector<std::string>{"SweepstakesPanel_Active_0", "SweepstakesPanel_Active_1",
                                                     "SweepstakesPanel_Inactive_0", "SweepstakesPanel_Upcoming_0"}));
    // Opening the list was enough to mark all of them as seen.
    EXPECT_EQ(Registrar::GetNumNewSweepstakes(), 0);
    Use({Make("a"), Make("c", false)});
    Step();
    EXPECT_EQ(GetPanels(), (std::vector<std::string>{"SweepstakesPanel_Active_0", "SweepstakesPanel_Inactive_0"}));
}

TEST_F(SweepstakesScreensTest, FollowsLinks)
{
    auto& list = *Object::Create(*Template::Find("sweepstakes/list")).Get<SweepstakesListDialogController>();
    Use({Make("abc")});
    // The parameter name must match as a whole: xsweepstake merely ends in the right word. An
    // empty id is refused too.
    EXPECT_FALSE(list.TryFollowDeepLink("velmora://play?xsweepstake=abc"));
    EXPECT_FALSE(list.TryFollowDeepLink("velmora://play?sweepstake=&x=2"));
    EXPECT_FALSE(list.IsDialogShowing());
    // An id that fits no sweepstake, however long, still opens the list.
    EXPECT_TRUE(list.TryFollowDeepLink("velmora://play?sweepstake=" + std::string(100000, 'a')));
    EXPECT_TRUE(list.IsDialogShowing());
    DeepLinkManager::Instance()->FollowDeepLink("velmora://play?foo=1&sweepstake=abc&x=2");
    // A known id leads on to the details, and the list gives way to them.
    EXPECT_FALSE(list.IsDialogShowing());
    const auto* const details = World::First<SweepstakesDetailsDialogController>();
    ASSERT_TRUE(details);
    EXPECT_TRUE(details->IsDialogShowing());
}

TEST_F(SweepstakesScreensTest, AnnouncesEachOnce)
{
    auto& views = Object::Create("Popups").Add<SweepstakesViewManager>();
    Registrar::SetSweepstakesSeen({"seen"});
    Use({Make("seen"), Make("new"), Make("newer")});
    EXPECT_TRUE(Registrar::GetSweepstakesPopupShown("seen"));
    EXPECT_TRUE(views.ShouldShowDialog());
    views.RegisterListAsShown();
    EXPECT_FALSE(views.ShouldShowDialog());
    // Publishing the same ids again must not bring the popup back.
    Use({Make("seen"), Make("new"), Make("newer")});
    EXPECT_FALSE(views.ShouldShowDialog());
}
