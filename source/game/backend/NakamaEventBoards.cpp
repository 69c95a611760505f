// The boards of events, on which a group of players collects against each other.

#include "MetaGameManager.h"
#include "NakamaHandler.h"
#include "NakamaLeaderboardManager.h"
#include "NakamaLogger.h"

#include <algorithm>

namespace QuorvNakama
{
namespace
{

// Tells UpdateEventLeaderboardAsync whether a refused score is worth a second attempt after a
// roll. Either of the two codes is enough, and so is the word in the message: "Must JOIN first"
// becomes "must join first" and matches whatever the code was.
bool IsCuredByJoining(const ServerRefusal& refusal)
{
    std::string message = refusal.what();
    // The letter is taken as unsigned char because std::tolower is undefined for negative values,
    // which a plain char can hold for bytes beyond ASCII.
    std::ranges::transform(message, message.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return refusal.GrpcCode == EventBoards::NotActive || refusal.GrpcCode == EventBoards::NotJoined ||
           message.find("join") != std::string::npos;
}
}

Common::FullLeaderboardData NakamaLeaderboardManager::ToData(const EventBoard& board)
{
    // The count is that of the records that came with the answer, not of the places on the board:
    // 3 records on a board for 50 give 3 entries, the count 3 and the limit 50.
    Common::FullLeaderboardData data{{}, std::ssize(board.Records), board.MostPlayers};
    std::ranges::transform(board.Records, std::back_inserter(data.Entries), &ToRow);
    return data;
}

bool NakamaLeaderboardManager::IsReadyForEvents() const
{
    // The order matters: the instance is tested before its MetaGameSystem is read, and the methods
    // below dereference both once this has been true.
    return IsReadyForPlayer() && MetaGameManager::Instance && MetaGameManager::Instance->MetaGameSystem;
}

// The common path of roll, get and claim, which differ in the member function they pass and in the
// text for the log. A board that can't be asked for and a request that failed both end in the
// default answer, so the caller sees no exception from the request itself.
Task<Common::ILeaderboardService::EventBoardAnswer> NakamaLeaderboardManager::AskEventBoard(EventRequest request,
                                                                                            const char* failure,
                                                                                            std::string id,
                                                                                            Cancellation cancellation)
{
    if (!IsReadyForEvents())
        co_return EventBoardAnswer{};
    co_await _hub->HandleRefreshExpirationAsync();
    // A copy of its own, kept in the coroutine while the request is under way, so that the call
    // doesn't lean on the manager's object across the wait.
    const EventBoards boards = *MetaGameManager::Instance->MetaGameSystem;
    EventBoardAnswer answer;
    try
    {
        const EventBoard board = co_await (boards.*request)(id, cancellation);
        answer = ToData(board);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::LeaderboardManager, failure, error);
    }
    co_return answer;
}

Task<Common::ILeaderboardService::EventBoardAnswer>
NakamaLeaderboardManager::RollEventLeaderboardAsync(std::string id, Cancellation cancellation)
{
    return AskEventBoard(&EventBoards::Roll, "Could not Roll Leaderboard Records. ", std::move(id),
                         std::move(cancellation));
}

Task<Common::ILeaderboardService::EventBoardAnswer>
NakamaLeaderboardManager::GetEventLeaderboardAsync(std::string id, Cancellation cancellation)
{
    return AskEventBoard(&EventBoards::Get, "Could not Get Leaderboard Records. ", std::move(id),
                         std::move(cancellation));
}

Task<Common::ILeaderboardService::EventBoardAnswer>
NakamaLeaderboardManager::ClaimEventLeaderboardAsync(std::string id, Cancellation cancellation)
{
    return AskEventBoard(&EventBoards::Claim, "Could not Claim Event Leaderboard Rewards. ", std::move(id),
                         std::move(cancellation));
}

// Makes at most two attempts. If the first is refused for want of joining and autoJoin is set, it
// rolls the board and sends the same score again; a success returns from inside the loop, and
// whatever else happens leaves it with the default answer.
Task<Common::ILeaderboardService::EventBoardAnswer>
NakamaLeaderboardManager::UpdateEventLeaderboardAsync(std::string id, std::int64_t score, std::int64_t subscore,
                                                      Cancellation cancellation, bool autoJoin)
{
    if (!IsReadyForEvents())
        co_return EventBoardAnswer{};
    co_await _hub->HandleRefreshExpirationAsync();
    const EventBoards boards = *MetaGameManager::Instance->MetaGameSystem;
    for (const bool isFirst : {true, false})
    {
        bool mustJoin = false;
        try
        {
            const EventBoard board = co_await boards.Update(id, score, subscore, cancellation);
            co_return EventBoardAnswer{ToData(board)};
        }
        catch (const ServerRefusal& refusal)
        {
            // In the second round isFirst is false, so this can't become true again: the refusal
            // is logged and the loop ends. Without autoJoin the first refusal is treated the same
            // way.
            mustJoin = isFirst && autoJoin && IsCuredByJoining(refusal);
            if (!mustJoin)
                NakamaLogger::LogFailure(LogParts::LeaderboardManager,
                                         isFirst ? "Could not Update Event Leaderboard. Message: "
                                                 : "Even after trying to roll, still could not Update Event "
                                                   "Leaderboard. Message: ",
                                         refusal);
        }
        catch (const std::exception& error)
        {
            NakamaLogger::LogFailure(LogParts::LeaderboardManager,
                                     "Could not Update Event Leaderboard. Message: ", error);
        }
        // The decision is carried out of the handlers in a flag because C++ allows no co_await
        // inside a catch block.
        if (!mustJoin)
            break;
        // The roll gets a fresh Cancellation, so the caller's doesn't reach it, though it still
        // applies to the second update. The roll's answer isn't looked at: a failure has been
        // logged in AskEventBoard, and the second update shows whether the score is taken.
        co_await RollEventLeaderboardAsync(id, Cancellation());
    }
    co_return EventBoardAnswer{};
}
}
