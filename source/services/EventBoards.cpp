/*
 * Runs event boards on the device: each player's cohort is stored, while his rivals are computed
 * anew from it whenever the board is shown. A request passes through Ask with a function that
 * finds the cohort in boardMemory, changes and stores it if need be, and shows the result. Roll
 * must come first, since Get, Update and Claim refuse a player without a cohort. Claim freezes the
 * time that the rivals' scores depend on, and a later Roll replaces the cohort.
 */
#include "EventBoards.h"

#include "LocalRequest.h"
#include "Residents.h"
#include "StandInMemory.h"
#include "engine/core/Checksum.h"
#include "engine/world/Clock.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace
{
constexpr std::int64_t UsualMeasure = 10;

// One player's run on one board. An empty ClaimTime means that it is still open; StartTime also
// seeds the rivals, so changing it changes all of them.
struct Cohort
{
    std::string Board;
    std::string UserId;
    std::string Username;
    std::string StartTime;
    std::string ClaimTime; // nobody collects any more
    std::int64_t Score = 0;
    std::int64_t Subscore = 0;
    std::int64_t Measure = UsualMeasure; // what the player brought along: the rivals have come as far
    FIELDS(Board, UserId, Username, StartTime, ClaimTime, Score, Subscore, Measure)
};
struct BoardMemory
{
    std::vector<Cohort> Cohorts;
    FIELDS(Cohorts)
};

constexpr int Rivals = 30;
constexpr int MostPlayers = 50;
constexpr double LongestEvent = 7; // days
constexpr double RoundsPerDay = 5; // how often a rival sits down to play

StandIn boardsService("boards");
StandInMemory<BoardMemory> boardMemory(boardsService, "the event boards");
// Kept for this run of the program only. For a board without an entry, LongestEvent alone limits
// how long the rivals play.
std::map<std::string, DateTime> ends; // by board

void Store()
{
    if (boardMemory.Save())
        return;
    // Comes before Refuse, which doesn't return; Need relies on that too.
    boardMemory.Forget();
    LocalRequest::Refuse(13, "The server can't store anything");
}

// From 0 to 1, always the same for the same rival of a cohort.
double Draw(const Cohort& cohort, int rival, std::string_view what)
{
    Checksum sum;
    sum.Add(cohort.Board + cohort.StartTime + std::to_string(rival));
    sum.Add(what);
    std::uint64_t mixed = sum.Get();
    // Spreads small differences over the high bits, which the next line uses: 53 of them, as many
    // as a double holds exactly, divided by 2 to the 53rd, so the result stays below 1.
    mixed = (mixed ^ mixed >> 33) * 0xFF51AFD7ED558CCD; // the sums of neighbours are alike
    return static_cast<double>(mixed >> 11) / static_cast<double>(std::uint64_t{1} << 53);
}

// They collect round by round, a few of them a lot.
BoardRecord MakeRival(const Cohort& cohort, int rival, double days)
{
    // With a measure of 100, draws of 0.5 throughout and 2 days, begin is 0.95 and rounds is
    // floor(10.5) = 10. The score is 100 * (0.95 + 0.6 * 0.25 * 10 / 5) = 125. Squaring the zeal
    // keeps most rivals slow, and since rounds never shrink as days pass, no score falls.
    const double begin = 0.5 + 0.9 * Draw(cohort, rival, "begin");
    const double zeal = Draw(cohort, rival, "zeal");
    const double rounds = std::floor(days * RoundsPerDay + Draw(cohort, rival, "hour"));
    const double score = static_cast<double>(cohort.Measure) * (begin + 0.6 * zeal * zeal * rounds / RoundsPerDay);
    // Drawn with rival 0 for the whole cohort, so the rivals take consecutive numbers and not ones
    // that might coincide.
    const int first = static_cast<int>(1000 * Draw(cohort, 0, "names"));
    return {fmt::format("rival-{}", rival), NameResident(first + rival), std::llround(score)};
}

EventBoard Show(const Cohort& cohort)
{
    // The rivals stop at the claim or at the event's end, whichever is earlier, so a claimed board
    // looks the same later on.
    DateTime now = cohort.ClaimTime.empty() ? Clock::GetUtcNow() : ReadTime(cohort.ClaimTime);
    if (const auto end = ends.find(cohort.Board); end != ends.end())
        now = std::min(now, end->second);
    const double days = std::clamp((now - ReadTime(cohort.StartTime)).TotalSeconds() / 86400, 0.0, LongestEvent);
    EventBoard board{{{cohort.UserId, cohort.Username, cohort.Score}}, MostPlayers};
    for (int rival = 0; rival < Rivals; ++rival)
        board.Records.push_back(MakeRival(cohort, rival, days));
    // The player was put in first and the sort is stable, so he ranks above rivals with the same
    // score.
    std::ranges::stable_sort(board.Records, std::greater{}, &BoardRecord::Score);
    for (std::size_t place = 0; place < board.Records.size(); ++place)
        board.Records[place].Rank = static_cast<std::int64_t>(place) + 1;
    return board;
}

// The pointer leads into the stored list and is good only until that list changes, which is why
// callers look the cohort up again after Store.
Cohort* Find(const std::string& user, const std::string& board)
{
    const auto isMeant = [&](const Cohort& one) { return one.UserId == user && one.Board == board; };
    const auto found = std::ranges::find_if(boardMemory.Recall().Cohorts, isMeant);
    return found == boardMemory.Recall().Cohorts.end() ? nullptr : &*found;
}

Cohort& Need(const std::string& user, const std::string& board)
{
    Cohort* const cohort = Find(user, board);
    if (!cohort)
        LocalRequest::Refuse(EventBoards::NotJoined, "The player must join the board first.");
    return *cohort;
}

Task<EventBoard> Ask(const char* request, std::function<EventBoard()> serve, Cancellation cancellation)
{
    return LocalRequest::Ask(&boardsService, request, std::move(serve), std::move(cancellation));
}
}

void EventBoards::EndAt(const std::string& board, DateTime end)
{
    ends[board] = end;
}

Task<EventBoard> EventBoards::Roll(std::string board, Cancellation cancellation) const
{
    const auto serve = [board, user = _userId, name = _username]
    {
        // Joining again while the board is open changes nothing, so the score and the start stay.
        const Cohort* const present = Find(user, board);
        if (present && present->ClaimTime.empty())
            return Show(*present);
        // Without a cohort the pointer is null, and nothing is erased.
        std::erase_if(boardMemory.Recall().Cohorts, [&](const Cohort& one) { return &one == present; });
        boardMemory.Recall().Cohorts.push_back({board, user, name, Clock::GetUtcNow().ToText()});
        Store();
        return Show(*Find(user, board));
    };
    return Ask("Roll", serve, std::move(cancellation));
}

Task<EventBoard> EventBoards::Get(std::string board, Cancellation cancellation) const
{
    const auto serve = [board, user = _userId] { return Show(Need(user, board)); };
    return Ask("Get", serve, std::move(cancellation));
}

Task<EventBoard> EventBoards::Update(std::string board, std::int64_t score, std::int64_t subscore,
                                     Cancellation cancellation) const
{
    const auto serve = [=, user = _userId, name = _username]
    {
        Cohort& cohort = Need(user, board);
        // Stands before the check for a claim, so a claimed board can still be looked at. A
        // subscore that comes with a score of 0 is not added.
        if (score == 0)
            return Show(cohort);
        if (!cohort.ClaimTime.empty())
            LocalRequest::Refuse(NotActive, "The board is not active.");
        cohort.Username = name;
        // The first score sets the rivals' level and has to be compared before it is added. A
        // first 250 makes them begin between 125 and 350; a first 4 leaves the measure at 10.
        if (cohort.Score == 0)
            cohort.Measure = std::max(score, cohort.Measure);
        cohort.Score += score;
        cohort.Subscore += subscore;
        Store();
        return Show(Need(user, board));
    };
    return Ask("Update", serve, std::move(cancellation));
}

Task<EventBoard> EventBoards::Claim(std::string board, Cancellation cancellation) const
{
    const auto serve = [board, user = _userId]
    {
        Cohort& cohort = Need(user, board);
        // Only the first claim sets the time; a later one would let the rivals play on.
        if (cohort.ClaimTime.empty())
        {
            cohort.ClaimTime = Clock::GetUtcNow().ToText();
            Store();
        }
        return Show(Need(user, board));
    };
    return Ask("Claim", serve, std::move(cancellation));
}
