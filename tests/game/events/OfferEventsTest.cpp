/*
 * Tests events that sell something: sales, treasures that are taken step by step, and initial
 * offers that run from the player's first visit. A test writes one event named "Offer", starts and
 * visits it, buys products and compares the coins with the sum from before. Buy reports a purchase
 * straight to the EventManager; one test goes through the store with delayed approvals instead.
 * Much of it is about purchases that are confirmed when the run is over or the offer has changed:
 * they have to be paid, and paid once.
 */
#include "EventsTest.h"

#include "game/events/kinds/IAPSaleEventOrganizer.h"
#include "game/events/kinds/IAPTreasureEventOrganizer.h"
#include "game/shop/purchases/IAPManager.h"

#include <regex>

using namespace Common;

namespace
{
class OfferEventsTest : public EventsTest
{
protected:
    // The offer runs from 1 to 11 January, which later waits are measured against. A comma stands
    // before the fields, so there must be at least one.
    void WriteOffer(const std::string& kind, const std::string& fields)
    {
        Files.WriteText("Offer", "{ \"_eventDataType\": \"" + kind +
                                     "\", \"_startTimeUTC\": \"01/01/2030 12:00 AM\", \"_endTimeUTC\": "
                                     "\"11/01/2030 12:00 AM\", " +
                                     fields + " }");
    }
    // The offer must exist when this is called. If it is of another kind, the cast to a reference
    // throws std::bad_cast and the test fails.
    template <class Organizer>
    static Organizer& Get()
    {
        return dynamic_cast<Organizer&>(*Events().GetEventOrganizerFromAll("Offer"));
    }
    static void Buy(const std::string& product)
    {
        // This skips the store and reports the purchase as successful. The 240 frames afterwards
        // leave time for the reward to reach the player.
        Events().SaveIAPResults("Offer", true, product);
        Step(240);
    }
    static int Coins() { return Player().GetNumCoins(); }

    // The three amounts can't be mistaken for each other in a sum: 1110 means that each step was
    // paid once, 2010 that the third was paid twice and the free one once.
    static inline const std::string Steps = R"("_eventSteps": [
        { "ProductID": "first", "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 100 }] },
        { "ProductID": "FREE", "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 10 }] },
        { "ProductID": "third", "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 1000 }] }])";
};

TEST_F(OfferEventsTest, ASaleShowsItselfOnceForEachInterval)
{
    WriteOffer("IAPSaleEventDataScriptableObject",
               R"("_popupIntervals": ["1.00:00:00", "3.00:00:00"], "_numStepsForCompletion": 2, )" + Steps);
    Start();
    Visit();
    // The waits add up to 0, 2, 2.5, 3.1 and 5.1 days after the first visit. The interval of one
    // day is over at 2 and that of three days at 3.1, counted from the beginning and not from the
    // last showing. After that none is left, so 5.1 shows nothing.
    const struct
    {
        double Wait;
        bool Shows;
    } visits[] = {{0, false}, {2, true}, {0.5, false}, {0.6, true}, {2, false}};
    for (const auto& visit : visits)
    {
        Wait(visit.Wait);
        EXPECT_EQ(visit.Shows, Get<IAPSaleEventOrganizer>().ShouldShowPopup()) << visit.Wait;
        Visit();
    }
}

// The player looks in between two fairs, when the record of the next is made.
TEST_F(OfferEventsTest, EachRunOfASaleShowsItselfAtItsOwnTimes)
{
    WriteOffer("IAPSaleEventDataScriptableObject",
               R"("_repeatCooldown": "4.00:00:00", "_repeatAmount": -1, "_popupIntervals": ["2.00:00:00"], )" + Steps);
    Start();
    Visit();
    // This leads to 14 January. With the cooldown of four days the next run begins on the 15th, so
    // this visit falls between the two.
    Wait(12); // it ended two days ago
    Start();
    Visit();
    Wait(2.1);
    Start();
    Visit();
    ASSERT_EQ(State::Running, Get<IAPSaleEventOrganizer>().CurrentState());
    // It is 16 January, 2.1 days after the visit in between. If the interval of two days counted
    // from that visit, the sale would show itself now; the run itself is only 1.6 days old.
    EXPECT_FALSE(Get<IAPSaleEventOrganizer>().ShouldShowPopup()) << "it has just shown itself";
    Wait(2.1);
    EXPECT_TRUE(Get<IAPSaleEventOrganizer>().ShouldShowPopup());
}

TEST_F(OfferEventsTest, ASalePaysEachPurchaseAndEndsWhenEnoughIsBought)
{
    WriteOffer("IAPSaleEventDataScriptableObject", "\"_numStepsForCompletion\": 2, " + Steps);
    Start();
    Visit();
    const int coins = Coins();
    Buy("third");
    EXPECT_EQ(coins + 1000, Coins());
    Buy("third"); // on another device, which didn't know: it is paid for all the same
    // A product that the sale doesn't have brings nothing, so the sum stays at two payments of
    // 1000.
    Buy("unknown");
    EXPECT_EQ(coins + 2000, Coins());
    // Two purchases of the same product are one completed step of the two that are needed.
    EXPECT_EQ(State::Running, Get<IAPSaleEventOrganizer>().CurrentState());
    Start(); // a new day, the same sale
    Visit();
    EXPECT_TRUE(Get<IAPSaleEventOrganizer>().IsStepCompleted(2));
    // This takes the free step: 10 coins more, and the second step, which completes the sale.
    Get<IAPSaleEventOrganizer>().UpdateEventProgress_Manual();
    Step(240);
    EXPECT_EQ(coins + 2010, Coins());
    EXPECT_EQ(State::Completed, Get<IAPSaleEventOrganizer>().CurrentState());
    EXPECT_TRUE(IsMenuOpen());
}

TEST_F(OfferEventsTest, WhatASaleNoLongerSellsDoesntCompleteIt)
{
    WriteOffer("IAPSaleEventDataScriptableObject", "\"_numStepsForCompletion\": 2, " + Steps);
    Start();
    Visit();
    Buy("third");
    Files.Names.clear();
    // The new offer lacks "third", which the player has bought. If that purchase still counted,
    // the free step would make two and end the sale. It goes on until "first" is bought as well.
    WriteOffer("IAPSaleEventDataScriptableObject", R"("_numStepsForCompletion": 2, "_eventSteps": [
        { "ProductID": "first", "_stepRewards": [{ "RewardQuantity": 100 }] },
        { "ProductID": "FREE", "_stepRewards": [{ "RewardQuantity": 10 }] }])");
    Start();
    Visit();
    Get<IAPSaleEventOrganizer>().UpdateEventProgress_Manual();
    Step(240);
    EXPECT_EQ(State::Running, Get<IAPSaleEventOrganizer>().CurrentState());
    Buy("first");
    EXPECT_EQ(State::Completed, Get<IAPSaleEventOrganizer>().CurrentState());
}

TEST_F(OfferEventsTest, ATreasureIsTakenStepByStepAndWhatIsApprovedLatePaysItsOwn)
{
    WriteOffer("IAPTreasureEventDataScriptableObject", Steps);
    Start();
    Visit();
    const int before = Coins();
    // The treasure stands at its first step, and this pays for its last. The reward is handed out,
    // but the current step must not move.
    Buy("third"); // asked for in the last one
    EXPECT_EQ(before + 1000, Coins());
    EXPECT_EQ(0, Get<IAPTreasureEventOrganizer>().GetCurrentEventStepIndex());
    const int coins = Coins();
    Buy("first");
    EXPECT_EQ(coins + 100, Coins());
    EXPECT_EQ(1, Get<IAPTreasureEventOrganizer>().GetCurrentEventStepIndex());
    Get<IAPTreasureEventOrganizer>().UpdateEventProgress_Manual();
    Step(240);
    EXPECT_EQ(coins + 110, Coins());
    Start();
    Visit();
    // Now it is the third step's turn. The same product is paid again and completes the treasure,
    // with 100, 10 and 1000 coins since the second count.
    Buy("third");
    EXPECT_EQ(coins + 1110, Coins());
    EXPECT_EQ(State::Completed, Get<IAPTreasureEventOrganizer>().CurrentState());
}

TEST_F(OfferEventsTest, AnInitialOfferLastsItsTimeFromItsStartAndNeverReturns)
{
    WriteOffer("IAPInitialOfferEventDataScriptableObject", "\"_eventDuration\": \"1.00:00:00\", " + Steps);
    Start();
    Wait(20); // its calendar is long over
    Visit();
    // The offer begins with the visit on 22 January, eleven days after the end in its file. The
    // end may differ by 10 seconds from start plus one day because the visit itself takes time.
    const DateTime start = Clock::GetUtcNow();
    ASSERT_EQ(State::Running, Get<IAPInitialOfferEventOrganizer>().CurrentState());
    EXPECT_NEAR((start + TimeSpan::FromDays(1) - Get<IAPInitialOfferEventOrganizer>().EndTime()).Seconds(), 0, 10);
    Wait(1.1);
    Visit();
    Start();
    Visit();
    const BaseEventOrganizer* again = Events().GetEventOrganizerFromAll("Offer");
    // The message is built only if the check fails, and then the pointer isn't null, so reading
    // the state in it does no harm.
    EXPECT_TRUE(!again || again->CurrentState() == State::Inactive) << NameOf(again->CurrentState());
}

TEST_F(OfferEventsTest, AnInitialOfferThatWasInterruptedAtItsStartDoesNotReturnEither)
{
    WriteOffer("IAPInitialOfferEventDataScriptableObject", Steps);
    Start();
    // The offer is started directly and the game begins again before any visit. The start must
    // have been recorded by then, or the offer would begin once more at the later visits.
    Get<IAPInitialOfferEventOrganizer>().StartQueuedEvent();
    ASSERT_EQ(State::Running, Get<IAPInitialOfferEventOrganizer>().CurrentState());
    Start();
    Wait(1.1);
    Visit();
    Start();
    Visit();
    const BaseEventOrganizer* again = Events().GetEventOrganizerFromAll("Offer");
    EXPECT_TRUE(!again || again->CurrentState() == State::Inactive) << NameOf(again->CurrentState());
}

// A parent may agree to a purchase days later.
TEST_F(OfferEventsTest, WhatIsPaidForAfterItsRunIsHandedOut)
{
    const std::string repeated = R"("_repeatCooldown": "1.00:00:00", "_repeatAmount": -1, )";
    const std::string freeFirst = R"("_eventSteps": [{ "_stepRewards": [{ "RewardQuantity": 10 }] },
        { "ProductID": "third", "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 1000 }] }])";
    // Kinds with one run and kinds that repeat after a day. For the repeating ones a second run,
    // from 12 to 22 January, is already under way when the purchase arrives on the 13th.
    const std::pair<const char*, std::string> offers[] = {
        {"IAPSaleEventDataScriptableObject", Steps},
        {"IAPSaleEventDataScriptableObject", repeated + Steps},
        {"IAPInitialOfferEventDataScriptableObject", Steps},
        {"IAPTreasureEventDataScriptableObject", Steps},
        {"IAPTreasureEventDataScriptableObject", repeated + freeFirst},
    };
    for (const auto& [kind, fields] : offers)
    {
        SCOPED_TRACE(kind + fields);
        Clock::SetUtc(DateTime::At(2030, 1, 2, 12));
        // All rounds use the same event name, so its record and the counted runs must go, or the
        // next offer would continue the last one.
        Preferences::Delete("Offer");
        EventRunCountSaveData::DeleteData();
        Files.Names.clear();
        WriteOffer(kind, fields);
        Start();
        Visit();
        Wait(11);
        Start();
        Visit();
        const int coins = Coins();
        Buy("third");
        EXPECT_EQ(coins + 1000, Coins());
        Start();
        Visit();
        // After another start the sum is the same, so the late order isn't paid a second time.
        EXPECT_EQ(coins + 1000, Coins());
        const BaseEventOrganizer* next = Events().GetEventOrganizer("Offer");
        // The order belongs to the past run. If a new run is there, it must still be at its first
        // step.
        EXPECT_TRUE(!next || next->GetCurrentEventStepIndex() == 0);
    }
}

// Somebody agrees to an order when the studio has changed the offer. Earlier versions didn't note what was ordered: then what
// is known of the offer counts.
TEST_F(OfferEventsTest, WhatWasOrderedComesWhateverHasBecomeOfTheOffer)
{
    const auto step = [](const std::string& product, int coins)
    { return fmt::format(R"({{"ProductID": "{}", "_stepRewards": [{{"RewardQuantity": {}}}]}})", product, coins); };
    const auto steps = [](const std::string& first, const std::string& second)
    { return "\"_eventSteps\": [" + first + ", " + second + "]"; };
    const std::string map = "event_trail_map";
    const std::string gift = step("FREE", 50);
    // The order was made for 9000 coins in the first step. The changes lower its worth to 5500,
    // sell another product there, move it behind the gift, drop it, or put the event to sleep.
    const std::pair<std::string, bool> changes[] = {
        // and whether the trail's first step counts as bought
        {steps(step(map, 5500), gift), true},
        {steps(step("event_trail_chest", 5500), gift), true},
        {steps(gift, step(map, 5500)), false},
        {steps(gift, step("event_trail_chest", 5500)), false},
        {"\"_isDormant\": true, " + steps(step(map, 5500), gift), false},
    };
    const std::pair<std::string, std::string> kinds[] = {{"IAPSaleEventDataScriptableObject", "LanternFair"},
                                                         {"IAPTreasureEventDataScriptableObject", "TreasureTrail"}};
    Object::Create(*Template::Find("boot/purchases"));
    IAPManager& store = *IAPManager::Instance;
    store.Initialize();
    Step(120);
    StandIn::Tell("store", {"answer", "payment", "defer"});
    for (const auto& [kind, look] : kinds)
        for (const auto& [change, isStepBought] : changes)
            for (const bool isNoted : {true, false})
            {
                SCOPED_TRACE(kind + change + (isNoted ? "" : " (not noted)"));
                Preferences::Delete("Offer");
                Files.Names.clear();
                WriteOffer(kind,
                           fmt::format(R"("_iapID": "TreasureTrail", "_eventIconKey": "{0}", "_eventDialogKey": "{0}",
                                                "_numStepsForCompletion": 2, )",
                                       look) +
                               steps(step(map, 9000), gift));
                // The change of the last round would otherwise still apply when the order is made.
                StandIn::Tell("config", {"answer", "MyEvent", "{}"});
                Start();
                Visit();
                StandIn::Tell("store", {"answer", "approval", "later"});
                ASSERT_TRUE(store.PurchaseProduct(map, {}, {}, {}));
                Step(60);
                const std::string orders = Preferences::GetText("AWAITED_ORDERS");
                if (!isNoted)
                    Preferences::SetText("AWAITED_ORDERS",
                                         std::regex_replace(orders, std::regex(R"(,"Goods":\[[^\]]*\])"), ""));
                const int coins = Coins();
                StandIn::Tell("config", {"answer", "MyEvent", R"({"_eventID": "Offer", )" + change + "}"});
                Start();
                Visit();
                StandIn::Tell("store", {"answer", "approval", "yes"});
                Step(240);
                // A noted order is worth what was promised, 9000. Without the note the old offer
                // or the changed one may decide, so anything from 5500 upwards will do.
                if (isNoted)
                    EXPECT_EQ(Coins() - coins, 9000);
                else
                    EXPECT_GE(Coins() - coins, 5500);
                const auto* trail = dynamic_cast<IAPTreasureEventOrganizer*>(Events().GetEventOrganizer("Offer"));
                // For a sale the cast gives null and both sides are false, so this checks only the
                // treasure. A first step that now sells something else still counts as bought,
                // while one that has become the gift doesn't.
                EXPECT_EQ(trail && trail->IsStepCompleted(0), trail && isStepBought);
            }
}

TEST_F(OfferEventsTest, OnlyWhatIsFreeMayBringNothing)
{
    const std::string look = R"("_eventIconKey": "TreasureTrail", "_eventDialogKey": "TreasureTrail")";
    WriteOffer("IAPTreasureEventDataScriptableObject", R"("_iapID": "TreasureTrail", )" + look + ", " + Steps);
    // The second step has no rewards. If it costs money, the changed offer is refused and the
    // three steps of the file stay; if it is free, the two new steps are taken.
    for (const std::string product : {"event_trail_map", "FREE"})
    {
        StandIn::Tell("config", {"answer", "MyEvent", R"({"_eventID": "Offer", "_eventSteps": [
            {"ProductID": "event_trail_map", "_stepRewards": [{}]},
            {"ProductID": ")" + product + R"(", "_stepRewards": []}]})"});
        Start();
        EXPECT_EQ(Get<BaseEventOrganizer>().BaseEventData().BaseEventSteps().Count(), product == "FREE" ? 2 : 3);
    }
}

// It was paid during a level, and the studio shortens the event before the player is back.
TEST_F(OfferEventsTest, WhatWasPaidIsShownAlsoWhenItsStepIsGone)
{
    WriteOffer("IAPTreasureEventDataScriptableObject",
               Steps + R"(, "_eventIconKey": "TreasureTrail", "_eventDialogKey": "TreasureTrail")");
    Start();
    Visit();
    Buy("first");
    Get<IAPTreasureEventOrganizer>().UpdateEventProgress_Manual();
    Step(240);
    Leave();
    // Two steps are done, so this pays for the third while the events are paused. The offer then
    // shrinks to one step, and the rewards to be shown can't be looked up by their step any more.
    Buy("third");
    StandIn::Tell("config", {"answer", "MyEvent", R"({"_eventID": "Offer", "_eventSteps": [{"_stepRewards": [{}]}]})"});
    RemoteConfig::Fetch();
    Step(30);
    Events().SetUpRunningEvents();
    ASSERT_EQ(1, Get<IAPTreasureEventOrganizer>().BaseEventData().BaseEventSteps().Count());
    const std::vector<EventRewardParameter> shown = Get<IAPTreasureEventOrganizer>().GetRewardsForPresentation();
    ASSERT_EQ(1, shown.size());
    EXPECT_EQ(1000, shown[0].RewardQuantity);
}

TEST_F(OfferEventsTest, DatesThatCannotBeReadHarmNobody)
{
    WriteOffer("IAPSaleEventDataScriptableObject", "\"_popupIntervals\": [\"soon\"], " + Steps);
    Start();
    Visit();
    std::string record = Preferences::GetText("Offer");
    const std::string date = Get<IAPSaleEventOrganizer>().IAPSaleEventInstance().IAPSaleEventProgress().LastPopupDate;
    // The 12 characters skipped are the end of the key, its quote, the colon and the opening
    // quote, so just the date is replaced. The loop stops when no such key is followed by the old
    // date.
    for (std::size_t at = 0; (at = record.find("PopupDate\":\"" + date)) != std::string::npos;)
        record.replace(at + 12, date.size(), "yesterday");
    Preferences::SetText("Offer", record);
    // Neither the interval "soon" nor the date "yesterday" can be read. The sale must run on
    // regardless, and the menu must stay usable.
    Start();
    Visit();
    EXPECT_TRUE(IsMenuOpen());
    EXPECT_EQ(State::Running, Get<IAPSaleEventOrganizer>().CurrentState());
}
}
