/*
 * Plays the game server inside the process, with accounts, sessions, storage and boards kept in
 * one Memory. Each request wraps its work in a closure called serve and passes it to LocalRequest
 * under a name. Apart from signing in, refreshing and calls without a session, that work begins
 * with Authorize, which turns a session into an account. Reading then goes through memory.Recall,
 * while changes go through Commit, which alters a copy and replaces the whole at once. Tokens and
 * identities are kept only as sums, so they are looked up by the sum of what the caller presents.
 */
#include "LocalGameServer.h"

#include "Device.h"
#include "LocalRequest.h"
#include "Residents.h"
#include "StandInMemory.h"
#include "SumOf.h"
#include "engine/world/Clock.h"

#include <algorithm>
#include <charconv>

namespace
{
// Id is made once and ties objects, scores and sessions to the account. An empty sum means that
// this way of signing in isn't linked.
struct Account
{
    std::string Id;
    std::string Username;
    std::string DisplayName;
    std::string CreateTime;
    std::string DeviceId; // these three as sums: whoever knows them is let in
    std::string FacebookId;
    std::string AppleId;
    FIELDS(Id, Username, DisplayName, CreateTime, DeviceId, FacebookId, AppleId)
};
// User, collection and key together name an object; WriteStorage keeps one for each such triple.
struct Stored
{
    std::string UserId;
    std::string Collection;
    std::string Key;
    std::string Value;
    // The sum of Value, so writing the same text again leaves the version as it was, and one who
    // read the object earlier may still write.
    std::string Version;
    std::string UpdateTime;
    FIELDS(UserId, Collection, Key, Value, Version, UpdateTime)

    bool Is(const std::string& user, const std::string& collection, const std::string& key) const
    {
        return UserId == user && Collection == collection && Key == key;
    }
};
// One for each board and user, made by the first WriteScore.
struct Score
{
    std::string Board;
    std::string UserId;
    std::string Username; // as it was when the score last changed
    std::int64_t Points = 0;
    FIELDS(Board, UserId, Username, Points)
};
// Found by the sum of its refresh token, which stays for its whole life, while Token changes with
// each refresh.
struct Session // its tokens as sums too
{
    std::string Token;
    std::string RefreshToken;
    std::string UserId;
    std::string ExpireTime;
    std::string RefreshExpireTime;
    FIELDS(Token, RefreshToken, UserId, ExpireTime, RefreshExpireTime)
};
struct Memory
{
    std::vector<Account> Accounts;
    std::vector<Stored> Objects;
    std::vector<Score> Scores;
    // In the order in which they were opened: OpenSession drops from the front.
    std::vector<Session> Sessions;
    FIELDS(Accounts, Objects, Scores, Sessions)
};

// For all accounts together, not for each.
constexpr std::size_t MostSessions = 20;
// The usual life of a token, and below that of a session; SecondsFor can replace both.
constexpr double SecondsOfWeek = 7 * 86400;
constexpr double SecondsOfMonth = 30 * 86400;

// Every request goes through this one, which also supplies settings by name, such as
// "TokenSeconds" and "Device".
StandIn gameService("backend", 0);
StandInMemory<Memory> memory(gameService, "the local server");

using LocalRequest::Refuse;

// A change that is refused halfway, or can't be kept, didn't happen.
template <class Change>
auto Commit(const Change& change)
{
    // A copy, so an error thrown by the change leaves the memory untouched. Iterators and
    // references found earlier through Recall don't point into it: a change has to search again in
    // what it is given.
    Memory next = memory.Recall();
    // The result outlives next, which is moved away below, so it must hold values and no
    // references into the Memory. It can't be void either, which is why some changes return true.
    auto result = change(next);
    if (!memory.Replace(std::move(next)))
        Refuse(13, "The server can't store anything");
    return result;
}

// UTC with leading zeros, so that month 3 is written as 03. Accounts and objects use this form;
// sessions keep the text of ToText, which ReadTime reads back.
std::string ToServerTime(DateTime time)
{
    const DateTime::Parts parts = time.GetParts();
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}Z", parts.Year, parts.Month, parts.Day, parts.Hour,
                       parts.Minute, parts.Second);
}

template <class Answer>
Task<Answer> Ask(const char* request, std::function<Answer()> serve, Cancellation cancellation = {},
                 double limit = GameServer::UsualLimit)
{
    return LocalRequest::Ask(&gameService, request, std::move(serve), std::move(cancellation), limit);
}

// For requests that have no answer but success or an error.
Task<> Order(const char* request, std::function<void()> serve, Cancellation cancellation = {})
{
    return LocalRequest::Order(&gameService, request, std::move(serve), std::move(cancellation));
}

DateTime Now()
{
    return Clock::GetUtcNow();
}

// When the answer doesn't begin with a number, from_chars leaves seconds alone and the usual value
// stays. "90" gives 90.
double SecondsFor(const char* key, double usual)
{
    const std::string told = gameService.GetAnswer(key);
    double seconds = usual;
    std::from_chars(told.data(), told.data() + told.size(), seconds);
    return seconds;
}

// Works on the Memory it is given, so it belongs inside a Commit. The tokens themselves leave only
// in the returned session; the Memory gets their sums. Earlier sessions of the same user stay
// valid.
ServerSession OpenSession(Memory& all, const std::string& userId)
{
    ServerSession session;
    session.Token = Device::MakeToken();
    session.RefreshToken = Device::MakeToken();
    session.UserId = userId;
    session.ExpireTime = Now() + TimeSpan::FromSeconds(SecondsFor("TokenSeconds", SecondsOfWeek));
    session.RefreshExpireTime = Now() + TimeSpan::FromSeconds(SecondsFor("RefreshSeconds", SecondsOfMonth));
    // With 20 sessions kept, opening another drops the oldest, whoever owns it; its next request
    // is refused by Authorize.
    if (all.Sessions.size() >= MostSessions)
        all.Sessions.erase(all.Sessions.begin());
    all.Sessions.push_back({SumOf(session.Token), SumOf(session.RefreshToken), userId, session.ExpireTime.ToText(),
                            session.RefreshExpireTime.ToText()});
    return session;
}

// Who asks. Everything but signing in begins with this. As with any server, a token that has run out is renewed on the
// way for as long as its session can be.
Account& Authorize(const ServerSession& session)
{
    // The returned account lies in the memory itself and not in a copy. It may be gone after the
    // next Commit, so callers copy its Id or use it up before then.
    Memory& all = memory.Recall();
    // Only the refresh token is compared. The end of Token isn't looked at, which is how a token
    // that has run out still passes.
    const auto known = std::ranges::find(all.Sessions, SumOf(session.RefreshToken), &Session::RefreshToken);
    // A session is over at the very second of its end, not after it.
    if (known == all.Sessions.end() || ReadTime(known->RefreshExpireTime) <= Now())
        Refuse(16, "Auth token invalid");
    const auto account = std::ranges::find(all.Accounts, known->UserId, &Account::Id);
    if (account == all.Accounts.end())
        Refuse(16, "Auth token invalid");
    return *account;
}

// The member pointer chooses which of the three identities is compared, so all ways of signing in
// share this path. Value is already a sum. An unknown one gets a new account if creates is set and
// is refused otherwise. The account and its first session are kept in the same Commit, so neither
// exists without the other.
ServerSession SignIn(std::string Account::*identity, const std::string& value, bool creates)
{
    return Commit(
        [&](Memory& all)
        {
            auto account = std::ranges::find(all.Accounts, value, identity);
            if (account == all.Accounts.end())
            {
                if (!creates)
                    Refuse(5, "User account not found.");
                const std::string id = Device::MakeToken();
                // The first eight characters of the id make the name. The identity is set
                // afterwards, and the other two stay empty.
                Account fresh{id, "Player" + id.substr(0, 8), "", ToServerTime(Now())};
                fresh.*identity = value;
                // Inserting may move all accounts, so the iterator is taken anew from insert.
                account = all.Accounts.insert(all.Accounts.end(), std::move(fresh));
            }
            return OpenSession(all, account->Id);
        });
}

// Sets one identity of the player's account, replacing what was there; an empty value unlinks it.
void Link(std::string Account::*identity, const ServerSession& session, const std::string& value)
{
    // Copied, since the account it comes from is replaced by the Commit.
    const std::string id = Authorize(session).Id;
    Commit(
        [&](Memory& all)
        {
            // Empty values skip the check: the search for one would find the first account without
            // this identity and refuse the unlinking. Linking what is one's own already passes
            // too.
            const auto owner = std::ranges::find(all.Accounts, value, identity);
            if (!value.empty() && owner != all.Accounts.end() && owner->Id != id)
                Refuse(6, "The identity is already in use.");
            (*std::ranges::find(all.Accounts, id, &Account::Id)).*identity = value;
            return true;
        });
}

// Of the device only its presence is told, while the other two identities are passed on as sums.
ServerAccount Describe(const Account& account)
{
    return {account.Id,         account.Username, account.DisplayName,      account.CreateTime,
            account.FacebookId, account.AppleId,  !account.DeviceId.empty()};
}

// With all that it owns.
void DeleteAccount(const std::string& id)
{
    // All four lists change in one Commit, so nothing is left that belongs to nobody. With its
    // sessions gone, the player's next request is refused.
    Commit(
        [&](Memory& all)
        {
            std::erase_if(all.Accounts, [&](const Account& one) { return one.Id == id; });
            std::erase_if(all.Objects, [&](const Stored& one) { return one.UserId == id; });
            std::erase_if(all.Scores, [&](const Score& one) { return one.UserId == id; });
            std::erase_if(all.Sessions, [&](const Session& one) { return one.UserId == id; });
            return true;
        });
}

// The world's other players, so that a board isn't empty. They live here only.
constexpr int Residents = 120;
// At most this many; ListFriends spreads them evenly over the residents.
constexpr int ResidentFriends = 5;

// Depends on the number alone, so every board shows the same residents with the same points.
// Number 0 has 61 points, 1 and 2 have 60, and 119 has 1, because the division drops the
// remainder.
BoardRecord MakeResident(int number)
{
    return {fmt::format("resident-{}", number), NameResident(number), 1 + (Residents - number) / 2};
}

// Best first, with ranks.
std::vector<BoardRecord> ReadBoard(const std::string& board)
{
    // Built anew for each call, residents first and then the players with a score on this board.
    std::vector<BoardRecord> all;
    for (int number = 0; number < Residents; ++number)
        all.push_back(MakeResident(number));
    for (const Score& score : memory.Recall().Scores)
        if (score.Board == board)
            all.push_back({score.UserId, score.Username, score.Points});
    // Stable, so among equals the residents stay ahead. A player with 60 points comes after
    // numbers 0, 1 and 2 and gets rank 4. Equal scores still get different ranks.
    std::ranges::stable_sort(all, std::greater{}, &BoardRecord::Score);
    for (std::size_t place = 0; place < all.size(); ++place)
        all[place].Rank = static_cast<std::int64_t>(place) + 1;
    return all;
}

// With 10 before and a score of 4, Set gives 4, Increment 14 and Decrement 6; whatever else is
// asked keeps the larger, 10.
std::int64_t Combine(std::int64_t before, std::int64_t score, BoardOperator how)
{
    switch (how)
    {
    case BoardOperator::Set: return score;
    case BoardOperator::Increment: return before + score;
    case BoardOperator::Decrement: return before - score;
    default: return std::max(before, score);
    }
}
}

DateTime LocalGameServer::GetUtcNow() const
{
    return Clock::GetUtcNow();
}

Task<std::string> LocalGameServer::Call(std::string procedure, std::optional<ServerSession> session, double limit)
{
    // Holds copies of the procedure and the session, so it doesn't depend on how long the caller's
    // own live.
    const std::function<std::string()> serve = [procedure, session]() -> std::string
    {
        // A session that is given has to be good even for "healthcheck"; without one the player
        // stays empty.
        const std::string player = session ? Authorize(*session).Id : "";
        // Without a session this is skipped, and the call is refused below like an unknown
        // procedure.
        if (procedure == "delete_account" && session)
        {
            DeleteAccount(player);
            return "";
        }
        if (procedure != "healthcheck")
            Refuse(ServerRefusal::NotFound, "RPC function not found");
        return "";
    };
    return LocalRequest::Ask(&gameService, procedure, serve, {}, limit);
}

// Sessions

std::optional<ServerSession> LocalGameServer::RestoreSession(const std::string& token,
                                                             const std::string& refreshToken) const
{
    // Answers at once, without a request. A session that has run out is returned as well, with its
    // past times for the caller to judge. The refresh token is handed back as given; Authorize
    // looks it up with the next request.
    const auto& sessions = memory.Recall().Sessions;
    const auto known = std::ranges::find(sessions, SumOf(token), &Session::Token);
    if (known == sessions.end())
        return {};
    return ServerSession{token, refreshToken, known->UserId, ReadTime(known->ExpireTime),
                         ReadTime(known->RefreshExpireTime)};
}

// The refresh token stays, and so does its end.
Task<ServerSession> LocalGameServer::RefreshSession(ServerSession session)
{
    const std::function<ServerSession()> serve = [session]
    {
        return Commit(
            [&session](Memory& all)
            {
                // Found by the refresh token, so this works after Token has run out, for as long
                // as the session itself lasts.
                const auto known = std::ranges::find(all.Sessions, SumOf(session.RefreshToken), &Session::RefreshToken);
                if (known == all.Sessions.end() || ReadTime(known->RefreshExpireTime) <= Now())
                    Refuse(16, "Refresh token invalid or expired.");
                // Starts from the caller's session, which keeps the refresh token and its end; the
                // user's id is taken from the memory.
                ServerSession fresh = session;
                fresh.Token = Device::MakeToken();
                fresh.UserId = known->UserId;
                fresh.ExpireTime = Now() + TimeSpan::FromSeconds(SecondsFor("TokenSeconds", SecondsOfWeek));
                // From here on RestoreSession no longer finds the old token, so the caller has to
                // keep the new one.
                known->Token = SumOf(fresh.Token);
                known->ExpireTime = fresh.ExpireTime.ToText();
                return fresh;
            });
    };
    return Ask<ServerSession>("RefreshSession", serve);
}

Task<ServerSession> LocalGameServer::SignInWithDevice(std::string deviceId, bool creates)
{
    // The added answer makes another device out of the same id: when it changes, signing in leads
    // to a different account.
    const std::string device = deviceId + gameService.GetAnswer("Device");
    const std::function<ServerSession()> serve = [=] { return SignIn(&Account::DeviceId, SumOf(device), creates); };
    return Ask<ServerSession>("SignInWithDevice", serve);
}

Task<ServerSession> LocalGameServer::SignInWithFacebook(std::string token, bool creates, bool)
{
    // Facebook isn't asked. The sum of the token itself is the identity, so the same token leads
    // to the same account and another token to another one.
    const std::function<ServerSession()> serve = [=] { return SignIn(&Account::FacebookId, SumOf(token), creates); };
    return Ask<ServerSession>("SignInWithFacebook", serve);
}

Task<ServerSession> LocalGameServer::SignInWithApple(std::string token, bool creates)
{
    // The token's sum is the identity here too.
    const std::function<ServerSession()> serve = [=] { return SignIn(&Account::AppleId, SumOf(token), creates); };
    return Ask<ServerSession>("SignInWithApple", serve);
}

// Accounts

Task<> LocalGameServer::LinkFacebook(ServerSession session, std::string token, bool)
{
    // Refused when another account has the same token's sum.
    return Order("LinkFacebook", [=] { Link(&Account::FacebookId, session, SumOf(token)); });
}

Task<> LocalGameServer::LinkApple(ServerSession session, std::string token)
{
    return Order("LinkApple", [=] { Link(&Account::AppleId, session, SumOf(token)); });
}

Task<> LocalGameServer::UnlinkFacebook(ServerSession session, std::string)
{
    // The token isn't needed: whatever is linked is replaced by an empty identity.
    return Order("UnlinkFacebook", [=] { Link(&Account::FacebookId, session, ""); });
}

Task<ServerAccount> LocalGameServer::ReadAccount(ServerSession session)
{
    // Describe copies the fields while the reference from Authorize still holds.
    const std::function<ServerAccount()> serve = [session] { return Describe(Authorize(session)); };
    return Ask<ServerAccount>("ReadAccount", serve);
}

Task<std::vector<ServerAccount>> LocalGameServer::FindAccounts(ServerSession session, std::vector<std::string> userIds)
{
    const std::function<std::vector<ServerAccount>()> serve = [=]
    {
        // Called for its refusal only; whose accounts are asked for makes no difference.
        Authorize(session);
        return Recall(userIds);
    };
    return Ask<std::vector<ServerAccount>>("FindAccounts", serve);
}

std::vector<ServerAccount> LocalGameServer::Recall(const std::vector<std::string>& userIds)
{
    // Follows the order of the accounts, not that of userIds. Ids without an account, such as
    // those of residents, are left out, and one that is named twice is found once.
    std::vector<ServerAccount> found;
    for (const Account& account : memory.Recall().Accounts)
        if (std::ranges::count(userIds, account.Id) > 0)
            found.push_back(Describe(account));
    return found;
}

Task<> LocalGameServer::Rename(ServerSession session, std::string username, std::string displayName)
{
    const auto serve = [=]
    {
        const std::string id = Authorize(session).Id;
        // One's own name doesn't count as taken, so a player can change only the display name.
        // Capitals matter in the comparison.
        const auto isTaken = [&](const Account& other) { return other.Id != id && other.Username == username; };
        // An empty name is refused with the same words. Display names may be shared.
        if (username.empty() || std::ranges::any_of(memory.Recall().Accounts, isTaken))
            Refuse(ServerRefusal::NotAccepted, "Username is already in use.");
        Commit(
            [&](Memory& all)
            {
                // Searched again in the copy. It is there, as Authorize has just found the same
                // id. Names on boards stay as they were until the score changes.
                Account& account = *std::ranges::find(all.Accounts, id, &Account::Id);
                account.Username = username;
                account.DisplayName = displayName;
                return true;
            });
    };
    return Order("Rename", serve);
}

// Storage. Everyone reads and writes his own only.

Task<std::vector<StorageObject>> LocalGameServer::ReadStorage(ServerSession session, std::vector<StorageId> ids)
{
    const std::function<std::vector<StorageObject>()> serve = [=]
    {
        // Objects come in the order of ids. One that doesn't exist, or is asked for under another
        // user's id, is left out without an error.
        const std::string user = Authorize(session).Id;
        std::vector<StorageObject> found;
        for (const StorageId& id : ids)
            for (const Stored& object : memory.Recall().Objects)
                if (id.UserId == user && object.Is(user, id.Collection, id.Key))
                    found.push_back({object.Collection, object.Key, object.Value, object.Version, object.UpdateTime});
        return found;
    };
    return Ask<std::vector<StorageObject>>("ReadStorage", serve);
}

Task<std::vector<StorageAck>> LocalGameServer::WriteStorage(ServerSession session, std::vector<StorageWrite> objects,
                                                            Cancellation cancellation)
{
    const std::function<std::vector<StorageAck>()> serve = [=]
    {
        const std::string user = Authorize(session).Id;
        return Commit(
            [&](Memory& all)
            {
                std::vector<StorageAck> written;
                // The writes build on each other: a second one for the same key meets the version
                // that the first has just set. If one is refused, the whole list is undone.
                for (const StorageWrite& write : objects)
                {
                    const auto isMeant = [&](const Stored& one) { return one.Is(user, write.Collection, write.Key); };
                    auto place = std::ranges::find_if(all.Objects, isMeant);
                    // An absent object counts as version "*". So a write with "*" succeeds only if
                    // there is no such object yet, one with a version only if that is still the
                    // present one, and one with an empty version always overwrites.
                    const std::string present = place == all.Objects.end() ? "*" : place->Version;
                    if (!write.Version.empty() && write.Version != present)
                        Refuse(ServerRefusal::NotAccepted, "Storage write rejected - version check failed.");
                    // Value, version and time are filled in below, for new and old objects alike.
                    if (place == all.Objects.end())
                        place = all.Objects.insert(place, {user, write.Collection, write.Key});
                    place->Value = write.Value;
                    place->Version = SumOf(write.Value);
                    place->UpdateTime = ToServerTime(Now());
                    written.push_back({write.Collection, write.Key, place->Version});
                }
                return written;
            });
    };
    return Ask<std::vector<StorageAck>>("WriteStorage", serve, cancellation);
}

Task<> LocalGameServer::DeleteStorage(ServerSession session, std::vector<StorageId> ids, Cancellation cancellation)
{
    const auto serve = [=]
    {
        const std::string user = Authorize(session).Id;
        Commit(
            [&](Memory& all)
            {
                for (const StorageId& id : ids)
                {
                    // Uses the id of the signed-in player and not the one in the StorageId.
                    const auto isMeant = [&](const Stored& one) { return one.Is(user, id.Collection, id.Key); };
                    // One missing object undoes the whole deletion. The same id given twice is
                    // refused too, since the first round has already removed it.
                    if (std::erase_if(all.Objects, isMeant) == 0)
                        Refuse(ServerRefusal::NotAccepted, "Storage delete rejected - not found.");
                }
                return true;
            });
    };
    return Order("DeleteStorage", serve, cancellation);
}

// Boards

Task<> LocalGameServer::WriteScore(ServerSession session, std::string board, std::int64_t score, BoardOperator how)
{
    const auto serve = [=]
    {
        // Refers to the memory as it is before the change. It is read only inside the change, and
        // so before Commit replaces that memory.
        const Account& player = Authorize(session);
        Commit(
            [&](Memory& all)
            {
                const auto isMine = [&](const Score& one) { return one.Board == board && one.UserId == player.Id; };
                auto place = std::ranges::find_if(all.Scores, isMine);
                // A new score starts from 0 points, so a first Increment of 5 gives 5.
                if (place == all.Scores.end())
                    place = all.Scores.insert(place, {board, player.Id, player.Username});
                const std::int64_t points = Combine(place->Points, score, how);
                // Exchange stores the new points and returns the old ones. If the best is 50 and
                // 40 comes in, nothing changes and the old name stays.
                if (points != std::exchange(place->Points, points))
                    place->Username = player.Username;
                return true;
            });
    };
    return Order("WriteScore", serve);
}

Task<BoardPage> LocalGameServer::ListScores(ServerSession session, std::string board, int limit,
                                            std::vector<std::string> ownerIds, Cancellation cancellation)
{
    const std::function<BoardPage()> serve = [=]
    {
        Authorize(session);
        BoardPage page;
        // Goes through the whole board even when the page is full, because the owners asked for
        // may stand anywhere. With a limit of 10, an owner at rank 121 still gets into
        // OwnerRecords, and one at rank 3 is in both lists.
        for (const BoardRecord& record : ReadBoard(board))
        {
            if (std::ssize(page.Records) < limit)
                page.Records.push_back(record);
            if (std::ranges::count(ownerIds, record.OwnerId))
                page.OwnerRecords.push_back(record);
        }
        return page;
    };
    return Ask<BoardPage>("ListScores", serve, cancellation);
}

Task<std::vector<BoardRecord>> LocalGameServer::ListScoresAround(ServerSession session, std::string board,
                                                                 std::string ownerId, int limit,
                                                                 Cancellation cancellation)
{
    const std::function<std::vector<BoardRecord>()> serve = [=]
    {
        Authorize(session);
        const std::vector<BoardRecord> all = ReadBoard(board);
        const auto owner = std::ranges::find(all, ownerId, &BoardRecord::OwnerId);
        // A player without a score on this board has no surroundings.
        if (owner == all.end())
            return std::vector<BoardRecord>();
        // Half of the limit goes before the owner, or fewer near the top. At index 10 with a limit
        // of 5, 2 come before, and the records from 8 to 12 are returned.
        const auto before = std::min<std::ptrdiff_t>(owner - all.begin(), limit / 2);
        // Near the end the list gets shorter instead of reaching further up: the last of 120, with
        // a limit of 5, gets 3 records.
        const auto count = std::min<std::ptrdiff_t>(all.end() - (owner - before), limit);
        return std::vector<BoardRecord>(owner - before, owner - before + count);
    };
    return Ask<std::vector<BoardRecord>>("ListScoresAround", serve, cancellation);
}

Task<std::vector<std::string>> LocalGameServer::ListFriends(ServerSession session, int limit, Cancellation cancellation)
{
    const std::function<std::vector<std::string>()> serve = [=]
    {
        Authorize(session);
        std::vector<std::string> friends;
        // Gives residents 0, 24, 48, 72 and 96, so the friends are spread over the board from top
        // to bottom. A limit below 5 takes the first of them, and 0 or less gives none.
        for (int number = 0; number < std::min(limit, ResidentFriends); ++number)
            friends.push_back(MakeResident(number * Residents / ResidentFriends).OwnerId);
        return friends;
    };
    return Ask<std::vector<std::string>>("ListFriends", serve, cancellation);
}

Task<> LocalGameServer::OpenSocket(ServerSession session)
{
    // Nothing is opened; the request succeeds if the session is good.
    return Order("OpenSocket", [session] { Authorize(session); });
}
