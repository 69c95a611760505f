/*
 * Checks the rules behind sweepstakes without their screens: counting entries, accepting an email,
 * status and date texts, and what is remembered between sessions. The fixture puts a registrar
 * into an empty world at noon on 17 May 2030 and hands it data through static members, while
 * results are read back from the preferences. The last three tests need no world and try the
 * colour and date helpers alone.
 */
#include "WorldTest.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"
#include "game/common/time/DateTimeFormatExtensions.h"
#include "game/loyalty/JsonConverterColor.h"
#include "game/loyalty/SweepstakesRegistrar.h"

class SweepstakesTest : public WorldTest
{
protected:
    using Registrar = SweepstakesRegistrar;
    using Status = SweepstakesData::Status;

    SweepstakesTest()
    {
        Clock::SetUtc(DateTime::At(2030, 5, 17, 12));
        Object::Create("Sweepstakes").Add<Registrar>();
    }
    static SweepstakesData Make(const std::string& id, const std::string& start = "", const std::string& end = "")
    {
        SweepstakesData one;
        one.active = true;
        one.id = id;
        one.start_time = start;
        one.end_time = end;
        return one;
    }
    // Sets the data without firing a refresh, so the tests see what the registrar works out when
    // it is asked.
    static void Use(std::vector<SweepstakesData> all)
    {
        Registrar::CurrentSweepstakesConfig.emplace();
        Registrar::CurrentSweepstakesConfig->sweepstakes = std::move(all);
    }
    static int GetEntries(const std::string& id)
    {
        return Preferences::GetInteger(Registrar::ENTRIES_COUNTER_TOKEN_PREFIX + id);
    }
};

TEST_F(SweepstakesTest, CountsWinsTowardsEntries)
{
    // The first three run now and differ in how many wins make an entry. The fourth has not
    // started, and the fifth gets switched off below.
    std::vector<SweepstakesData> all{Make("one"), Make("three"), Make("none"), Make("later", "2030-06-01"),
                                     Make("over")};
    all[0].plays_per_submit = 1;
    all[1].plays_per_submit = 3;
    all[2].plays_per_submit = -5;
    all[3].plays_per_submit = 1;
    all[4].active = false;
    Use(all);
    // Must count for nothing. If it did, "one" would end at 8 in place of 7.
    Registrar::SendAllSweepstakesEntries(); // before anybody has registered
    ASSERT_TRUE(Registrar::RegisterEmail("Ann <ann@example.com>"));
    for (int win = 0; win < 7; ++win)
        Registrar::SendAllSweepstakesEntries();
    EXPECT_EQ(GetEntries("one"), 7);
    // Seven wins at three per entry give two entries, and the one win left over waits under its
    // own key.
    EXPECT_EQ(GetEntries("three"), 2);
    EXPECT_EQ(Preferences::GetInteger("SWTETC_three"), 1);
    // A negative number of plays per entry works like one: each win is an entry.
    EXPECT_EQ(GetEntries("none"), 7);
    EXPECT_EQ(GetEntries("later"), 0);
    EXPECT_EQ(GetEntries("over"), 0);
    // With one win per entry nothing is ever left over, so no remainder is stored.
    EXPECT_FALSE(Preferences::Has("SWTETC_one"));
}

TEST_F(SweepstakesTest, TakesOnlyAddresses)
{
    // Covers a missing part on either side, a space in the domain, two at signs, a dot right
    // before the at sign, and angle brackets of which only one is there.
    for (const char* wrong : {"", "ann", "@example.com", "ann@", "ann@ex ample.com", "a@b@c", "ann.@example.com",
                              "Ann <ann@example.com", "Ann ann@example.com>"})
        EXPECT_FALSE(Registrar::RegisterEmail(wrong)) << wrong;
    EXPECT_FALSE(Registrar::IsRegistered());
    for (const char* right : {"ann@example.com", "a.b+c@sub.example.org", "Ann Wren <ann@example.com>"})
        EXPECT_TRUE(Registrar::RegisterEmail(right)) << right;
    // Each accepted address replaces the one before, and the text is kept whole, display name
    // included.
    EXPECT_EQ(Preferences::GetText("SWTERG"), "Ann Wren <ann@example.com>");
    Registrar::InvalidateRegistration();
    EXPECT_FALSE(Registrar::IsRegistered());
}

TEST_F(SweepstakesTest, KnowsWhatRunsNow)
{
    SweepstakesData endless = Make("endless");
    // Without dates it counts as started and not ended, and this text stands in for the end date.
    endless.end_date_info = "As long as there are prizes";
    SweepstakesData off = Make("off", "", "2030-03-11T00:00:00Z");
    off.active = false;
    // The clock decides: a starts twelve hours from now, b is between its dates, and c is over
    // although it is still marked active. Dates come with or without a time or a Z.
    const std::tuple<SweepstakesData, Status, std::string> cases[] = {
        {Make("a", "2030-05-18T00:00:00"), Status::Upcoming, "Starts May 18th, 2030"},
        {Make("b", "2030-05-01", "2030-06-22"), Status::Active, "Ends June 22nd, 2030"},
        {Make("c", "", "2030-05-01"), Status::Ended, "Ended May 1st, 2030"},
        {endless, Status::Active, "As long as there are prizes"},
        {off, Status::Ended, "Ended March 11th, 2030"}};
    for (const auto& [one, status, info] : cases)
    {
        EXPECT_EQ(one.GetStatus(), status) << one.id;
        EXPECT_EQ(one.TimeInfo(), info);
    }
}

TEST_F(SweepstakesTest, RemembersWhatWasSeen)
{
    // Nothing has been published yet, so there is no list at all, which differs from an empty one.
    EXPECT_FALSE(Registrar::GetActiveSweepstakesIds());
    Use({Make("a"), Make("b")});
    EXPECT_EQ(Registrar::GetNumNewSweepstakes(), 2);
    Registrar::SetSweepstakesSeen({"a"});
    // An empty list adds nothing and must not wipe the mark on "a".
    Registrar::SetSweepstakesSeen({});
    Registrar::SetSweepstakesPopupShown("b");
    // Drops the copy in memory, so what LoadData brings back can come only from the preferences.
    Registrar::Data.reset();
    Registrar::LoadData();
    // Only "b" is new. Having shown its popup does not make it seen.
    EXPECT_EQ(Registrar::GetNumNewSweepstakes(), 1);
    EXPECT_TRUE(Registrar::GetSweepstakesPopupShown("b"));
    Preferences::SetText(Registrar::SWEEPSTAKES_DATA, "{damaged");
    Registrar::LoadData();
    // Text that cannot be parsed counts as nothing seen, so both are new again.
    EXPECT_EQ(Registrar::GetNumNewSweepstakes(), 2);
}

TEST(WebColor, IsReadAndWritten)
{
    EXPECT_EQ(JsonConverterColor::Read("#FF0000"), (Color{1, 0, 0, 1}));
    // Short form with alpha: each digit is doubled, so f becomes FF, which is 1. In the long form
    // alpha also comes last.
    EXPECT_EQ(JsonConverterColor::Read("#0f08").G, 1);
    EXPECT_EQ(JsonConverterColor::Read("#00FF0000").A, 0);
    for (const char* wrong : {"", "#", "red", "#12", "#GGGGGG"})
        EXPECT_EQ(JsonConverterColor::Read(wrong), (Color{0, 0, 0, 0})) << wrong;
    // Half of 255 is 127.5, which is rounded up to 128, or 80 in hex. Alpha is not written.
    EXPECT_EQ(JsonConverterColor::Write({1, 0.5f, 0, 0.3f}), "#FF8000");
}

TEST(IsoDate, IsNeverTooLongToLookAt)
{
    const DateTime noon = DateTime::At(2030, 5, 17, 12);
    // The time is taken as written: the offset does not move it to 10:00, and the fraction does
    // not count.
    EXPECT_EQ(DateTimeFormatExtensions::FromIso("2030-05-17T12:00:00.1234567+02:00"), noon);
    EXPECT_FALSE(DateTimeFormatExtensions::FromIso("2030-05-17T12:00:00." + std::string(100000, '1')));
}

TEST(OrdinalSuffix, FollowsTheDay)
{
    // 11, 12 and 13 take "th" although they end in 1, 2 and 3, while 21 to 23 follow their last
    // digit.
    const std::map<int, std::string> cases{{1, "st"},  {2, "nd"},  {3, "rd"},  {4, "th"},  {11, "th"}, {12, "th"},
                                           {13, "th"}, {21, "st"}, {22, "nd"}, {23, "rd"}, {31, "st"}};
    for (const auto& [day, suffix] : cases)
        EXPECT_EQ(DateTimeFormatExtensions::GetOrdinalSuffix(day), suffix) << day;
}
