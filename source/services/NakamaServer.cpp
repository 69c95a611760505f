/*
 * Turns the calls of GameServer into HTTP requests and reads the JSON answers into the game's own
 * structs. A method builds its request with Make and gives it to a free coroutine; what needs a
 * session goes through Ask, which adds the token and renews it when needed, and sign-ins go
 * through SignIn. Both send through Exchange, which also learns the server's time. The coroutines
 * share one Link by pointer, so they can finish after the NakamaServer is gone. Refusals arrive as
 * ServerRefusal, answers that can't be read as other exceptions.
 */
#include "NakamaServer.h"

#include "Deadline.h"
#include "HttpClient.h"
#include "LocalGameServer.h"
#include "PresenceSocket.h"
#include "Settings.h"
#include "SumOf.h"
#include "engine/core/Base64.h"
#include "engine/core/JsonTree.h"
#include "engine/world/Clock.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

using Json::Tree;

struct NakamaServer::Link
{
    std::string Address;
    std::string ServerKey;
    std::string HttpKey;
    TimeSpan ServerAhead;          // of the time since the start
    bool KnowsTime = false;        // an answer has told it
    // A first sign-in sets it too, as SignIn serves both. Ask and Appear take it in place of a
    // caller's older copy when the refresh tokens match.
    ServerSession Newest;          // of the session that was renewed last
    Task<ServerSession> Renewal{}; // several requests may wait for the same one
    // The refresh token that Renewal was started with; it tells whether a running renewal is of
    // use to another request.
    std::string RenewedToken;
    // May be empty. It is called only after the server has refused a renewal as unauthorized.
    SignInAgain WhenSessionEnds;

    // If the server said 12:00:00 when 100 seconds had passed since the start, then at 130 seconds
    // this gives 12:00:30, whatever the device's calendar says. Until a first answer has told the
    // time, the device's clock has to do.
    DateTime GetUtcNow() const
    {
        return KnowsTime ? DateTime{} + ServerAhead + TimeSpan::FromSeconds(Clock::GetRealTime()) : Clock::GetUtcNow();
    }
    void Hear(DateTime serverTime)
    {
        ServerAhead = serverTime - DateTime{} - TimeSpan::FromSeconds(Clock::GetRealTime());
        KnowsTime = true;
    }
};

namespace
{
using SharedLink = std::shared_ptr<NakamaServer::Link>;

constexpr int Unauthorized = 401;
const TimeSpan LeastLeft = TimeSpan::FromSeconds(10); // of a token that is still worth sending

// Reading. What has another form than agreed throws, and so counts as no answer.

// Zeros and empty texts are left out of answers.
std::string ReadText(const Tree& tree, const char* key)
{
    return tree.value(key, "");
}

std::string NeedText(const Tree& tree, const char* key)
{
    // A missing text and an empty one are the same here, so this suits only fields that are never
    // rightly empty, such as ids and tokens.
    std::string text = ReadText(tree, key);
    if (text.empty())
        throw std::runtime_error(fmt::format("The server's answer lacks \"{}\"", key));
    return text;
}

std::int64_t ReadNumber(const Tree& tree, const char* key) // written as text
{
    const std::string text = tree.value(key, "0");
    std::int64_t number = 0;
    const char* const end = text.data() + text.size();
    // "1250" is read to its end and gives 1250. "12a" stops at the "a", before the end, and
    // throws, so half a number is never taken for a whole one.
    if (std::from_chars(text.data(), end, number).ptr != end)
        throw std::runtime_error(fmt::format("\"{}\" of the server's answer is no number", key));
    return number;
}

template <class Read>
auto ReadList(const Tree& tree, const char* key, const Read& read)
{
    // The call inside decltype is never made; it only names the type that read returns.
    std::vector<decltype(read(tree))> list;
    const Tree* found = tree.find(key);
    // A list without entries may be left out of an answer, so a missing one is empty and not an
    // error.
    if (!found || found->is_null())
        return list;
    if (!found->is_array())
        throw std::runtime_error(fmt::format("\"{}\" of the server's answer is no list", key));
    for (const Tree& entry : *found)
        list.push_back(read(entry));
    return list;
}

[[noreturn]] void Refuse(const HttpAnswer& answer)
{
    // A body that isn't JSON, or holds fields of other types, leaves the code at 0 and the general
    // message. The status gets through in either case, and RenewOrReplace depends on it to
    // recognise a session that has ended.
    const Tree tree = Json::TryParse(answer.Body);
    std::int32_t code = 0;
    std::string message = fmt::format("The server answered with status {}", answer.Status);
    if (tree.is_object())
    {
        if (const auto found = tree.find("code"); found && found->is_number_integer())
            code = found->get<std::int32_t>();
        if (const auto found = tree.find("message"); found && found->is_string())
            message = found->get<std::string>();
    }
    throw ServerRefusal(answer.Status, code, message);
}

Tree ReadAnswer(const HttpAnswer& answer)
{
    // Comes before the parsing, so that a refusal keeps its status and code and isn't reported as
    // an answer that can't be understood.
    if (!answer.IsGood())
        Refuse(answer);
    Tree tree = Json::TryParse(answer.Body); // without a word of it in an error: it may hold tokens
    if (!tree.is_object())
        throw std::runtime_error("The server's answer can't be understood");
    return tree;
}

// The middle one of a token's three parts says whose it is and until when.
struct Claims
{
    std::string UserId;
    DateTime ExpireTime;
};
std::optional<Claims> ReadClaims(std::string_view token)
{
    // In "a.b.c" the dots are at 1 and 3, and the middle part is the one character from 2. Without
    // a dot both searches give npos, with a single dot both give its place; either way they are
    // equal and there are no claims.
    const std::size_t first = token.find('.');
    const std::size_t last = token.rfind('.');
    if (first == last)
        return {};
    const Tree tree = Json::TryParse(Base64::DecodeFromUrl(token.substr(first + 1, last - first - 1)));
    if (!tree.is_object())
        return {};
    const auto user = tree.find("uid");
    const auto end = tree.find("exp");
    // Gives nothing instead of throwing, because RestoreSession passes in texts from outside that
    // may be no tokens at all.
    if (!user || !user->is_string() || !end || !end->is_number())
        return {};
    return Claims{user->get<std::string>(), DateTime::FromUnixSeconds(end->get<double>())};
}

std::optional<ServerSession> MakeSession(const std::string& token, const std::string& refreshToken)
{
    // Both tokens have to be readable. The user comes from the first; the refresh token adds only
    // its own end, which is a separate time.
    const std::optional<Claims> claims = ReadClaims(token);
    const std::optional<Claims> refresh = ReadClaims(refreshToken);
    if (!claims || !refresh)
        return {};
    return ServerSession{token, refreshToken, claims->UserId, claims->ExpireTime, refresh->ExpireTime};
}

ServerSession ReadSession(const Tree& tree)
{
    const auto session = MakeSession(NeedText(tree, "token"), NeedText(tree, "refresh_token"));
    if (!session)
        throw std::runtime_error("The server's session can't be understood");
    return *session;
}

BoardRecord ReadRecord(const Tree& tree)
{
    return {NeedText(tree, "owner_id"), ReadText(tree, "username"), ReadNumber(tree, "score"),
            ReadNumber(tree, "rank")};
}

// Asking

const char* ToText(bool flag)
{
    return flag ? "true" : "false";
}

HttpRequest Make(const SharedLink& link, std::string method, const std::string& path, const Tree& body = {})
{
    HttpRequest request;
    request.Method = std::move(method);
    request.Address = link->Address + path;
    request.Limit = GameServer::UsualLimit;
    // Without the last argument the body is a null Tree, and the request then carries none.
    if (!body.is_null()) // names of players may hold anything
        request.Body = body.dump();
    return request;
}

Task<HttpAnswer> Exchange(SharedLink link, HttpRequest request, Cancellation cancellation)
{
    // The link is held by value across the wait. Taken by reference, it could be gone when the
    // answer arrives.
    HttpAnswer answer = co_await HttpClient::Send(std::move(request), std::move(cancellation));
    // Done before anybody looks at the status, so a refusal sets the clock as well.
    if (answer.ServerTime)
        link->Hear(*answer.ServerTime);
    co_return answer;
}

Task<ServerSession> SignIn(SharedLink link, HttpRequest request)
{
    // There is no valid token yet, or no longer one, so the game's server key stands for the
    // sender instead of a session.
    request.User = link->ServerKey;
    const HttpAnswer answer = co_await Exchange(link, std::move(request), {});
    // Newest changes only once the answer has been read. A refusal or an unreadable session throws
    // before that and leaves the former one in place.
    co_return link->Newest = ReadSession(ReadAnswer(answer));
}

Task<ServerSession> Renew(SharedLink link, ServerSession session)
{
    // If two requests find the same token expired, the first starts the renewal and the second,
    // seeing it unfinished and with the same refresh token, waits for it too. A finished renewal,
    // or one for another session, is replaced by a new one.
    if (link->Renewal.IsDone() || link->RenewedToken != session.RefreshToken)
    {
        // Set before SignIn starts, so that the token and the task belong together for whoever
        // comes next.
        link->RenewedToken = session.RefreshToken;
        link->Renewal =
            SignIn(link, Make(link, "POST", "/v2/account/session/refresh", {{"token", session.RefreshToken}}));
    }
    // A copy, because link->Renewal may be replaced by the renewal of another session while this
    // one waits.
    const Task<ServerSession> renewal = link->Renewal;
    const ServerSession renewed = co_await renewal;
    co_return renewed;
}

Task<ServerSession> RenewOrReplace(SharedLink link, ServerSession session)
{
    // Carried out of the handler, since C++ allows no co_await inside a catch block.
    std::optional<ServerRefusal> refusal;
    try
    {
        const ServerSession renewed = co_await Renew(link, session);
        co_return renewed;
    }
    catch (const ServerRefusal& error)
    {
        refusal = error;
    }
    std::optional<ServerSession> next;
    // Only status 401 means that the session is over. With other refusals a new sign-in isn't
    // tried, and errors of other types never get here, as the handler above doesn't catch them.
    if (refusal->StatusCode == Unauthorized && link->WhenSessionEnds)
        next = co_await link->WhenSessionEnds(session);
    // The new session must belong to the same user. Otherwise a request meant for one player, such
    // as a write to storage, would be carried out on another's account. The caller then gets the
    // refusal of the renewal.
    if (!next || next->UserId != session.UserId)
        throw ServerRefusal(*refusal);
    co_return *next;
}

// Whoever holds an older token of the same session may go on using it.
Task<Tree> Ask(SharedLink link, ServerSession session, HttpRequest request, Cancellation cancellation = {})
{
    // Runs over both tries: if the limit is 10 seconds and a first try and the renewal took 4, the
    // second try gets the remaining 6.
    const Deadline deadline(request.Limit);
    // Callers keep sessions by value and don't notice a renewal. The comparison makes sure that
    // they get a newer token of their own session and not one of somebody who signed in since.
    if (link->Newest.RefreshToken == session.RefreshToken)
        session = link->Newest;
    // True once this request has renewed its session. It allows one renewal at most, so the loop
    // below sends the request no more than twice.
    bool isFresh = false;
    // At 12:00:00 a token that ends at 12:00:05 is measured against 12:00:10 and renewed first, as
    // it might run out on the way. The server's time is used, because the server sets the end.
    if (session.HasExpired(link->GetUtcNow() + LeastLeft))
    {
        session = co_await RenewOrReplace(link, session);
        isFresh = true;
    }
    for (;;)
    {
        // A fresh copy for each try; otherwise the second would carry the old token's header
        // beside the new one.
        HttpRequest signedRequest = request;
        signedRequest.Headers.push_back("Authorization: Bearer " + session.Token);
        signedRequest.Limit = deadline.GetLeft();
        // The cancellation ends this request but isn't given to a renewal, since other requests
        // may be waiting for that one.
        const HttpAnswer answer = co_await Exchange(link, std::move(signedRequest), cancellation);
        // A 401 for a token that was just renewed can't be cured by renewing again; ReadAnswer
        // turns it into a ServerRefusal.
        if (answer.Status != Unauthorized || isFresh)
            co_return ReadAnswer(answer);
        session = co_await RenewOrReplace(link, session);
        isFresh = true;
    }
}

Task<> Order(SharedLink link, ServerSession session, HttpRequest request, Cancellation cancellation = {})
{
    // The answer is read and dropped. Reading it still matters, as that is what throws when the
    // server refused.
    co_await Ask(std::move(link), std::move(session), std::move(request), std::move(cancellation));
}
}

std::shared_ptr<GameServer> GameServer::Connect()
{
    const std::string address = Settings::Get("backend", "Address");
    if (address.empty())
        return std::make_shared<LocalGameServer>();
    return std::make_shared<NakamaServer>(address, Settings::Get("backend", "ServerKey"),
                                          Settings::Get("backend", "HttpKey"));
}

NakamaServer::NakamaServer(std::string address, std::string serverKey, std::string httpKey)
    : _link(std::make_shared<Link>())
{
    // The paths begin with a slash of their own, so one left here would be doubled.
    while (address.ends_with('/'))
        address.pop_back();
    _link->Address = std::move(address);
    _link->ServerKey = std::move(serverKey);
    _link->HttpKey = std::move(httpKey);
}

NakamaServer::~NakamaServer()
{
    // Only the socket is closed. Requests under way go on, each with its own hold on the Link.
    PresenceSocket::Close();
}

DateTime NakamaServer::GetUtcNow() const
{
    return _link->GetUtcNow();
}

void NakamaServer::WhenSessionEnds(SignInAgain signInAgain)
{
    _link->WhenSessionEnds = std::move(signInAgain);
}

namespace
{
Task<std::string> CallProcedure(SharedLink link, std::string procedure, std::optional<ServerSession> session,
                                double limit)
{
    HttpRequest request = Make(link, "GET", "/v2/rpc/" + HttpClient::Escape(procedure));
    // Set before Ask is called, because Ask starts its deadline from the request's limit.
    request.Limit = limit;
    Tree tree;
    if (session)
        tree = co_await Ask(link, *session, std::move(request));
    else
    {
        // Without a session the HTTP key in the query vouches for the call. This way goes past
        // Ask, so nothing is renewed or tried again here.
        request.Address += "?http_key=" + HttpClient::Escape(link->HttpKey);
        const HttpAnswer answer = co_await Exchange(link, std::move(request), {});
        tree = ReadAnswer(answer);
    }
    co_return ReadText(tree, "payload");
}
}

Task<std::string> NakamaServer::Call(std::string procedure, std::optional<ServerSession> session, double limit)
{
    // This method and those below aren't coroutines themselves: they hand a copy of the pointer to
    // a free one. A member coroutine would hold on to this, which may be destroyed while it waits.
    return CallProcedure(_link, std::move(procedure), std::move(session), limit);
}

// Sessions

std::optional<ServerSession> NakamaServer::RestoreSession(const std::string& token,
                                                          const std::string& refreshToken) const
{
    // Asks no server. The session may have expired already; Ask then renews it with the first
    // request.
    return MakeSession(token, refreshToken);
}

Task<ServerSession> NakamaServer::RefreshSession(ServerSession session)
{
    // Goes to Renew directly, so a refusal reaches the caller and WhenSessionEnds isn't called.
    return Renew(_link, std::move(session));
}

Task<ServerSession> NakamaServer::SignInWithDevice(std::string deviceId, bool creates)
{
    const std::string path = fmt::format("/v2/account/authenticate/device?create={}", ToText(creates));
    return SignIn(_link, Make(_link, "POST", path, {{"id", deviceId}}));
}

Task<ServerSession> NakamaServer::SignInWithFacebook(std::string token, bool creates, bool importsFriends)
{
    const std::string path =
        fmt::format("/v2/account/authenticate/facebook?create={}&sync={}", ToText(creates), ToText(importsFriends));
    return SignIn(_link, Make(_link, "POST", path, {{"token", token}}));
}

Task<ServerSession> NakamaServer::SignInWithApple(std::string token, bool creates)
{
    const std::string path = fmt::format("/v2/account/authenticate/apple?create={}", ToText(creates));
    return SignIn(_link, Make(_link, "POST", path, {{"token", token}}));
}

// Accounts

Task<> NakamaServer::LinkFacebook(ServerSession session, std::string token, bool importsFriends)
{
    const std::string path = fmt::format("/v2/account/link/facebook?sync={}", ToText(importsFriends));
    return Order(_link, std::move(session), Make(_link, "POST", path, {{"token", token}}));
}

Task<> NakamaServer::LinkApple(ServerSession session, std::string token)
{
    return Order(_link, std::move(session), Make(_link, "POST", "/v2/account/link/apple", {{"token", token}}));
}

Task<> NakamaServer::UnlinkFacebook(ServerSession session, std::string token)
{
    HttpRequest request = Make(_link, "POST", "/v2/account/unlink/facebook", {{"token", token}});
    request.IsRepeatable = false; // what isn't linked can't be unlinked
    return Order(_link, std::move(session), std::move(request));
}

namespace
{
ServerAccount ReadUser(const Tree& user)
{
    const auto readSum = [&](const char* login)
    {
        // The ids of the other logins go no further than this; accounts carry only their sums. An
        // empty id stays empty instead of getting a sum, so that a login that isn't linked can
        // still be told.
        const std::string id = ReadText(user, login);
        return id.empty() ? "" : SumOf(id);
    };
    return {NeedText(user, "id"),          ReadText(user, "username"), ReadText(user, "display_name"),
            ReadText(user, "create_time"), readSum("facebook_id"),     readSum("apple_id")};
}

Task<ServerAccount> FetchAccount(SharedLink link, ServerSession session)
{
    const Tree tree = co_await Ask(link, session, Make(link, "GET", "/v2/account"));
    ServerAccount account = ReadUser(tree.at("user"));
    // The devices stand beside the user in the answer, not within it, so ReadUser can't fill this
    // in. Accounts from FetchUsers keep the default.
    account.HasDevice = !ReadList(tree, "devices", [](const Tree& device) { return NeedText(device, "id"); }).empty();
    co_return account;
}

Task<std::vector<ServerAccount>> FetchUsers(SharedLink link, ServerSession session, std::string path)
{
    const Tree tree = co_await Ask(link, session, Make(link, "GET", path));
    co_return ReadList(tree, "users", &ReadUser);
}
}

Task<ServerAccount> NakamaServer::ReadAccount(ServerSession session)
{
    return FetchAccount(_link, std::move(session));
}

Task<std::vector<ServerAccount>> NakamaServer::FindAccounts(ServerSession session, std::vector<std::string> userIds)
{
    std::string ids;
    for (const std::string& id : userIds)
        ids += "&ids=" + HttpClient::Escape(id);
    // For the users a and b the text is "&ids=a&ids=b", and substr(1) drops the first "&". There
    // has to be at least one user, as substr(1) of an empty text throws.
    return FetchUsers(_link, std::move(session), "/v2/user?" + ids.substr(1));
}

Task<> NakamaServer::Rename(ServerSession session, std::string username, std::string displayName)
{
    const Tree body = {{"username", username}, {"display_name", displayName}};
    return Order(_link, std::move(session), Make(_link, "PUT", "/v2/account", body));
}

// Storage

namespace
{
Task<std::vector<StorageObject>> FetchObjects(SharedLink link, ServerSession session, Tree body)
{
    const Tree tree = co_await Ask(link, session, Make(link, "POST", "/v2/storage", body));
    const auto read = [](const Tree& object)
    {
        // An object without one of the four needed texts fails the whole reading. The version is
        // among them because WriteStorage can send it back to make sure that nothing has changed
        // in between.
        return StorageObject{NeedText(object, "collection"), NeedText(object, "key"), NeedText(object, "value"),
                             NeedText(object, "version"), ReadText(object, "update_time")};
    };
    co_return ReadList(tree, "objects", read);
}

Task<std::vector<StorageAck>> StoreObjects(SharedLink link, ServerSession session, HttpRequest request,
                                           Cancellation cancellation)
{
    const Tree tree = co_await Ask(link, session, std::move(request), cancellation);
    const auto read = [](const Tree& ack) {
        return StorageAck{NeedText(ack, "collection"), NeedText(ack, "key"), NeedText(ack, "version")};
    };
    co_return ReadList(tree, "acks", read);
}
}

Task<std::vector<StorageObject>> NakamaServer::ReadStorage(ServerSession session, std::vector<StorageId> ids)
{
    Tree objects = Tree::array();
    for (const StorageId& id : ids)
        objects.push_back({{"collection", id.Collection}, {"key", id.Key}, {"user_id", id.UserId}});
    return FetchObjects(_link, std::move(session), {{"object_ids", objects}});
}

Task<std::vector<StorageAck>> NakamaServer::WriteStorage(ServerSession session, std::vector<StorageWrite> objects,
                                                         Cancellation cancellation)
{
    Tree list = Tree::array();
    // Suppose an object is written over version A and the answer is lost: the server now holds
    // version B, and a repetition that still names A would be refused. One such object is enough
    // to make the whole request unrepeatable, as they travel together.
    bool isRepeatable = true;
    for (const StorageWrite& object : objects)
    {
        Tree entry = {{"collection", object.Collection},
                      {"key", object.Key},
                      {"value", object.Value},
                      {"permission_read", object.PermissionRead},
                      {"permission_write", object.PermissionWrite}};
        // Left out when empty, so that the server overwrites whatever is there instead of
        // comparing versions.
        if (!object.Version.empty())
            entry["version"] = object.Version;
        isRepeatable = isRepeatable && object.Version.empty(); // else the second would find the first in its way
        list.push_back(std::move(entry));
    }
    HttpRequest request = Make(_link, "PUT", "/v2/storage", {{"objects", list}});
    request.IsRepeatable = isRepeatable;
    return StoreObjects(_link, std::move(session), std::move(request), std::move(cancellation));
}

Task<> NakamaServer::DeleteStorage(ServerSession session, std::vector<StorageId> ids, Cancellation cancellation)
{
    Tree objects = Tree::array();
    // No user is named, unlike in ReadStorage: the server deletes only among the objects of the
    // session's own user.
    for (const StorageId& id : ids)
        objects.push_back({{"collection", id.Collection}, {"key", id.Key}});
    HttpRequest request = Make(_link, "PUT", "/v2/storage/delete", {{"object_ids", objects}});
    request.IsRepeatable = false; // what is gone can't be deleted
    return Order(_link, std::move(session), std::move(request), std::move(cancellation));
}

// Boards

namespace
{
// A larger limit is cut down to this, and no further page is fetched.
constexpr int LongestPage = 100;

std::string PathOf(const std::string& board)
{
    return "/v2/leaderboard/" + HttpClient::Escape(board);
}

Task<BoardPage> FetchPage(SharedLink link, ServerSession session, std::string path, Cancellation cancellation)
{
    const Tree tree = co_await Ask(link, session, Make(link, "GET", path), cancellation);
    // The second list holds the records of the owners that ListScores asked for by name, wherever
    // they rank.
    co_return BoardPage{ReadList(tree, "records", &ReadRecord), ReadList(tree, "owner_records", &ReadRecord)};
}

Task<std::vector<BoardRecord>> FetchRecords(SharedLink link, ServerSession session, std::string path,
                                            Cancellation cancellation)
{
    BoardPage page = co_await FetchPage(link, session, path, cancellation);
    co_return std::move(page.Records);
}

Task<std::vector<std::string>> FetchFriends(SharedLink link, ServerSession session, std::string path,
                                            Cancellation cancellation)
{
    const Tree tree = co_await Ask(link, session, Make(link, "GET", path), cancellation);
    // Each entry wraps its user, so the id lies one level deeper than in the other lists.
    const auto read = [](const Tree& one) { return NeedText(one.at("user"), "id"); };
    co_return ReadList(tree, "friends", read);
}
}

Task<> NakamaServer::WriteScore(ServerSession session, std::string board, std::int64_t score, BoardOperator how)
{
    // Has to keep the order of BoardOperator's values, since the value serves as the index.
    constexpr const char* operators[] = {"NO_OVERRIDE", "BEST", "SET", "INCREMENT", "DECREMENT"};
    // Sent as text, the form in which ReadNumber gets it back, so that a 64-bit score isn't
    // rounded on the way.
    Tree body = {{"score", std::to_string(score)}};
    if (how != BoardOperator::None)
        body["operator"] = operators[static_cast<int>(how)];
    HttpRequest request = Make(_link, "POST", PathOf(board), body);
    // Best or Set with 500 leaves the same score when it arrives twice, while Increment with 5
    // would add 10.
    request.IsRepeatable = how == BoardOperator::Best || how == BoardOperator::Set; // a board's own may add
    return Order(_link, std::move(session), std::move(request));
}

Task<BoardPage> NakamaServer::ListScores(ServerSession session, std::string board, int limit,
                                         std::vector<std::string> ownerIds, Cancellation cancellation)
{
    // With clamp, 0 asks for 1 record and 250 for 100. The limit opens the query, so that the
    // owners can follow with "&".
    std::string path = fmt::format("{}?limit={}", PathOf(board), std::clamp(limit, 1, LongestPage));
    for (const std::string& owner : ownerIds)
        path += "&owner_ids=" + HttpClient::Escape(owner);
    return FetchPage(_link, std::move(session), std::move(path), std::move(cancellation));
}

Task<std::vector<BoardRecord>> NakamaServer::ListScoresAround(ServerSession session, std::string board,
                                                              std::string ownerId, int limit, Cancellation cancellation)
{
    std::string path = fmt::format("{}/owner/{}?limit={}", PathOf(board), HttpClient::Escape(ownerId),
                                   std::clamp(limit, 1, LongestPage));
    return FetchRecords(_link, std::move(session), std::move(path), std::move(cancellation));
}

Task<std::vector<std::string>> NakamaServer::ListFriends(ServerSession session, int limit, Cancellation cancellation)
{
    std::string path = fmt::format("/v2/friend?limit={}&state=0", std::clamp(limit, 1, LongestPage));
    return FetchFriends(_link, std::move(session), std::move(path), std::move(cancellation));
}

// The socket

namespace
{
Task<> Appear(SharedLink link, ServerSession session)
{
    // Takes the newest token as Ask does. It travels in the query here, because the socket is
    // opened without a request of Exchange that could carry the header.
    if (link->Newest.RefreshToken == session.RefreshToken)
        session = link->Newest;
    const std::string query = "/ws?lang=en&status=true&format=json&token=" + HttpClient::Escape(session.Token);
    co_await PresenceSocket::Open(link->Address, query);
}
}

Task<> NakamaServer::OpenSocket(ServerSession session)
{
    return Appear(_link, std::move(session));
}

void NakamaServer::CloseSocket()
{
    PresenceSocket::Close();
}
