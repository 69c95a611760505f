/*
 * Tests the event leaderboards through the leaderboard service of a connected hub, once with each
 * backend. The helpers wait for an answer and reduce it to what the tests compare: the player's
 * own row and the sum of all scores. As rivals gain while time passes, a sum that grows shows a
 * running event, and one that stays shows a result that is settled.
 */
#include "CloudTest.h"

#include "services/EventBoards.h"

namespace
{
class EventBoardsTest : public CloudTest
{
protected:
    using Answer = Common::ILeaderboardService::EventBoardAnswer;

    Common::ILeaderboardService& Boards() { return *Hub().LeaderboardService; }
    Answer Get(const Task<Answer>& task)
    {
        Await(task);
        return task.GetResult();
    }
    Answer Post(std::int64_t score, bool joins = true)
    {
        return Get(Boards().UpdateEventLeaderboardAsync("gems", score, 0, {}, joins));
    }
    static int SumOf(const Answer& board)
    {
        int sum = 0;
        for (const Common::LeaderboardInfo& row : board->Entries)
            sum += row.GetScoreAsNumber();
        return sum;
    }
    // The board must hold a row of the signed-in player, as the iterator is dereferenced
    // unchecked; so ask only for boards he has joined.
    const Common::LeaderboardInfo& FindOwn(const Answer& board)
    {
        return *std::ranges::find(board->Entries, Hub().GetUserId(), &Common::LeaderboardInfo::UserId);
    }
};
}

ON_EACH_SERVER(EventBoardsTest);

TEST_P(EventBoardsTest, RivalsGainWhileTheEventRunsAndAResultStays)
{
    Start();
    EXPECT_FALSE(Get(Boards().GetEventLeaderboardAsync("gems", {}))); // nobody is signed in yet
    Connect();
    // Without joining, a score gets no board; the same score with joins set, just below, gets one.
    EXPECT_FALSE(Post(100, false));
    const Answer first = Post(100);
    ASSERT_TRUE(first);
    EXPECT_EQ(first->CohortSize, 31);
    EXPECT_EQ(first->Entries.size(), 31u);
    EXPECT_EQ(FindOwn(first).Score, "100");
    EXPECT_GT(FindOwn(first).GetRankAsNumber(), 3);
    // Scores add up: 100 and then 15 make 115.
    EXPECT_EQ(FindOwn(Post(15)).Score, "115");

    // Moved ahead of Start, since TakeUp carries the present time over to the new world; the two
    // days thus pass while the game isn't running.
    Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromDays(2));
    Start(); // the boards remember
    Connect();
    const Answer later = Get(Boards().GetEventLeaderboardAsync("gems", {}));
    ASSERT_TRUE(later);
    // The player himself has added only 15 since the first board, so the rivals must have gained
    // more than 185 of this.
    EXPECT_GT(SumOf(later), SumOf(first) + 200);
    for (std::size_t place = 0; place < later->Entries.size(); ++place)
        EXPECT_EQ(later->Entries[place].GetRankAsNumber(), static_cast<int>(place) + 1);

    StandIn::Tell("boards", {"answer", "Claim", "lost"});
    EXPECT_FALSE(Get(Boards().ClaimEventLeaderboardAsync("gems", {})));
    StandIn::Tell("boards", {"answer", "Claim", "ok"});
    Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromDays(2));
    const Answer result = Get(Boards().ClaimEventLeaderboardAsync("gems", {}));
    ASSERT_TRUE(result);
    // Two more days have gone by since the claim whose answer was lost. An equal sum shows that
    // the rivals have gained nothing in them.
    EXPECT_EQ(SumOf(result), SumOf(later));

    const Answer next = Get(Boards().RollEventLeaderboardAsync("gems", {}));
    ASSERT_TRUE(next);
    EXPECT_EQ(FindOwn(next).Score, "0");
}

// Whoever looks late finds himself where he stood.
TEST_P(EventBoardsTest, NobodyCollectsOnceTheEventHasEnded)
{
    Start();
    Connect();
    ASSERT_TRUE(Get(Boards().UpdateEventLeaderboardAsync("moons", 20, 0, {}, true)));
    EventBoards::EndAt("moons", Clock::GetUtcNow() + TimeSpan::FromDays(1));
    // Each look is a day later than the one before: the first falls on the end of the event, the
    // second a day after it.
    const auto look = [this]
    {
        Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromDays(1));
        return SumOf(Get(Boards().GetEventLeaderboardAsync("moons", {})));
    };
    const int inTheEnd = look();
    EXPECT_EQ(look(), inTheEnd);
}
