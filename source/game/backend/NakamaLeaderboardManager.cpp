/*
 * Writes scores to the server's boards and turns their records into rows of text for display. The
 * methods first ask IsReady, or IsReadyForPlayer where a guest isn't enough, then let the handler
 * renew the session, and then read client and session from its connection. Reading a board logs a
 * failure and gives an empty answer, but passes a cancellation on; writing a score passes its
 * errors to the caller.
 */
#include "NakamaLeaderboardManager.h"

#include "NakamaHandler.h"
#include "NakamaLogger.h"

#include "engine/core/Guard.h"
#include "game/common/progression/ProgressionHandler.h"

#include <algorithm>

namespace QuorvNakama
{
// Rank and score become text here, so ordering and numbering must be done on the records
// beforehand: as text "1000" would come before "90".
Common::LeaderboardInfo NakamaLeaderboardManager::ToRow(const BoardRecord& record)
{
    return {std::to_string(record.Rank), record.Username, record.OwnerId, std::to_string(record.Score)};
}

void NakamaLeaderboardManager::OnCreated()
{
    _hub = Get<NakamaHandler>();
}

// There is room for one action; a later call replaces the former owner and action together.
void NakamaLeaderboardManager::SetRefreshLeaderboardAction(Ref<Referable> owner, std::function<void()> action)
{
    _refreshOwner = std::move(owner);
    _refreshLeaderboardAction = std::move(action);
}

void NakamaLeaderboardManager::Refresh() const
{
    if (_refreshOwner && _refreshLeaderboardAction)
        Guard(_refreshLeaderboardAction, [] { return "The refresh of the leaderboard"; });
}

bool NakamaLeaderboardManager::IsReady() const
{
    // The handler is tested before it is used. When this is true the connection has both client
    // and session, which is what the methods below rely on when they dereference them.
    return Common::ProgressionHandler::Exists() && _hub && _hub->IsOnline() && _hub->CloudIOService->IsLoaded() &&
           _hub->GetConnection().IsSignedIn();
}

Task<> NakamaLeaderboardManager::UpdateLeaderboardAsync(std::string id, std::int64_t score)
{
    return UpdateLeaderboardAsync(std::move(id), score, BoardOperator::None);
}

// A guest may look on.
bool NakamaLeaderboardManager::IsReadyForPlayer() const
{
    return IsReady() && _hub->IsPlayerSignedIn();
}

Task<> NakamaLeaderboardManager::UpdateLeaderboardAsync(std::string id, std::int64_t score, BoardOperator how)
{
    if (!IsReadyForPlayer())
        co_return;
    co_await _hub->HandleRefreshExpirationAsync();
    // Taken after the renewal, which may have put another session in place of the former one.
    const NakamaGameConnection& connection = _hub->GetConnection();
    co_await connection.Client->WriteScore(*connection.Session, id, score, how);
}

Task<Common::ILeaderboardService::Rows> NakamaLeaderboardManager::GetLeaderboardAsync(std::string id, int fetchLimit,
                                                                                      bool onlyFriends,
                                                                                      Cancellation cancellation)
{
    if (!IsReady())
        co_return Rows{};
    co_await _hub->HandleRefreshExpirationAsync();
    std::vector<Common::LeaderboardInfo> rows;
    try
    {
        if (onlyFriends)
            rows = co_await ListFriends(id, fetchLimit, cancellation);
        else
        {
            const NakamaGameConnection& connection = _hub->GetConnection();
            // The empty braces stand for the list of owners that ListFriends fills in: the whole
            // board is asked for, and the ranks stay those of the server.
            const BoardPage page =
                co_await connection.Client->ListScores(*connection.Session, id, fetchLimit, {}, cancellation);
            std::ranges::transform(page.Records, std::back_inserter(rows), &ToRow);
        }
    }
    catch (const RequestCanceled&)
    {
        // Must come before the general handler, which would log the caller's own cancellation as
        // an error and answer it with empty rows.
        throw;
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::LeaderboardManager,
                                 fmt::format("Error showing {} leaderboards: ", onlyFriends ? "friends" : "global"),
                                 error);
        co_return Rows{};
    }
    co_return Rows{std::move(rows)};
}

// Asks for the friends, then for their records and the player's, and numbers the result anew.
// Exceptions are left to GetLeaderboardAsync.
Task<std::vector<Common::LeaderboardInfo>> NakamaLeaderboardManager::ListFriends(std::string id, int fetchLimit,
                                                                                 Cancellation cancellation)
{
    // Client and session are copied because there are two requests. If the player changes accounts
    // between them, both still speak for the same user.
    const std::shared_ptr<GameServer> client = _hub->GetConnection().Client;
    const ServerSession session = *_hub->GetConnection().Session;
    std::vector<std::string> owners = co_await client->ListFriends(session, fetchLimit, cancellation);
    owners.push_back(session.UserId);
    BoardPage page = co_await client->ListScores(session, id, fetchLimit, owners, cancellation);
    // The score is negated so that an ascending sort puts the highest first, and the server's rank
    // settles ties. Scores 50 (rank 9), 80 (rank 4) and 50 (rank 7) come out as 80, 50 (rank 7),
    // 50 (rank 9).
    const auto bestFirst = [](const BoardRecord& record) { return std::pair(-record.Score, record.Rank); };
    std::ranges::sort(page.OwnerRecords, {}, bestFirst);
    std::vector<Common::LeaderboardInfo> rows;
    for (BoardRecord& record : page.OwnerRecords)
    {
        // The rows so far plus one, which gives 1, 2, 3 in the example above; equal scores get
        // different numbers.
        record.Rank = std::ssize(rows) + 1;
        rows.push_back(ToRow(record));
    }
    co_return rows;
}

Task<std::optional<Common::LeaderboardInfo>>
NakamaLeaderboardManager::GetUserLeaderboardInfoAsync(std::string id, Cancellation cancellation)
{
    std::optional<Common::LeaderboardInfo> row;
    if (!IsReadyForPlayer())
        co_return row;
    co_await _hub->HandleRefreshExpirationAsync();
    try
    {
        const NakamaGameConnection& connection = _hub->GetConnection();
        // A copy, since it is needed again after the wait, when the connection may hold another
        // session.
        const std::string user = connection.Session->UserId;
        const std::vector<BoardRecord> around =
            co_await connection.Client->ListScoresAround(*connection.Session, id, user, 1, cancellation);
        // The row is looked up by owner rather than taken as the first, so a neighbour's row can't
        // pass for the player's. Without a record of his the answer stays empty.
        const auto own = std::ranges::find(around, user, &BoardRecord::OwnerId);
        if (own != around.end())
            row = ToRow(*own);
    }
    catch (const RequestCanceled&)
    {
        throw;
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::LeaderboardManager, fmt::format("Error showing {} for user: ", id), error);
    }
    co_return row;
}
}
