/*
 * Checks which messages are scheduled for a player who is away, and in what order, by running one
 * case after another in the same world. Each case puts the clock back, writes the event files it
 * needs, starts the events, visits the menu and has the messages scheduled anew. The titles are
 * compared as a whole list, so a missing, doubled or misplaced message fails the case.
 */
#include "EventsTest.h"

#include "game/startup/ApplicationRuntime.h"
#include "services/Notifications.h"

TEST_F(EventsTest, AnAbsentPlayerHearsOfEventsAndIsInvitedOnceADay)
{
    Object::Create("ApplicationRuntime").Add<ApplicationRuntime>();
    Step(300); // it has started all services
    const std::string ending = "Come and Play!";
    const std::string party = "Come have a splash!";
    const std::string invitation = "The music is on!";
    const auto writeGems = [&](const char* end) { Files.Write("Gems", fmt::format(R"("_endTimeUTC": "{}")", end)); };
    const auto writeParty = [&](const char* start)
    { Files.Write("SummerPoolParty", fmt::format(R"("_startTimeUTC": "{}")", start)); };
    struct Case
    {
        const char* End;
        const char* PartyStart;
        std::vector<std::string> Titles;
    };
    // The day comes first in these dates: seen from noon on 2 January, "02/01/2030 5:00 PM" is
    // five hours away and "03/01/2030 9:00 PM" is 33. An empty text means that the event isn't
    // written at all.
    for (const auto& [end, partyStart, titles] : {
             Case{"", "", {invitation}}, Case{"02/01/2030 5:00 PM", "", {ending}}, // and no second message soon after
             Case{"03/01/2030 9:00 PM", "", {ending, invitation}}, Case{"", "02/01/2030 2:00 PM", {party, invitation}},
             Case{"02/01/2030 5:00 PM", "02/01/2030 4:10 PM", {ending}}, // the party begins with the first message
         })
    {
        Clock::SetUtc(DateTime::At(2030, 1, 2, 12));
        Files.Names.clear();
        Preferences::Delete("Gems");
        if (*end)
            writeGems(end);
        if (*partyStart)
            writeParty(partyStart);
        Start();
        Visit();
        Notifications::CancelAll();
        ApplicationRuntime::ScheduleLocalPush();
        std::vector<std::string> scheduled;
        for (const auto& notification : Notifications::GetScheduled())
            scheduled.push_back(notification.Title);
        EXPECT_EQ(scheduled, titles) << end << ", " << partyStart;
    }
}
