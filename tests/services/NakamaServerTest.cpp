/*
 * Lets NakamaServer talk to a small server inside the test and checks both directions: the
 * requests it sends, and what it makes of the replies. A test sets the reply, starts a call, and
 * steps frames until its task is done. The server keeps the requests until they are taken, so each
 * check has to take its own or the next one will count them too. Many tests first let the client
 * hear the server's time, because the tokens end by that clock and not by the one of the machine.
 */
#include "services/NakamaServer.h"

#include "TestServer.h"
#include "WorldTest.h"
#include "services/Device.h"
#include "services/HttpClient.h"

#include <nlohmann/json.hpp>

#include <chrono>

namespace
{
using Reply = TestServer::Reply;

// The end is written in whole seconds. The user name goes beyond ASCII, so reading a token has to
// cope with such text.
std::string MakeToken(const std::string& user, DateTime end)
{
    const nlohmann::json claims = {{"uid", user}, {"usn", "Zoë?>~ÿ"}, {"exp", std::llround(end.ToUnixSeconds())}};
    return TestServer::MakeToken(claims.dump());
}

// Has to be the same moment as in the header below, since the tokens are dated from this and the
// client learns the time from that.
const DateTime Now = DateTime::At(2031, 4, 5, 6, 7, 8); // by the server's clock
const std::string DateHeader = "Date: Sat, 05 Apr 2031 06:07:08 GMT\r\n";

std::string MakeSessionBody(const std::string& token, const std::string& refreshToken)
{
    return nlohmann::json{{"created", true}, {"token", token}, {"refresh_token", refreshToken}}.dump();
}
}

class NakamaServerTest : public WorldTest
{
protected:
    // A minute is long enough to be used as it is; a test further down shows that five seconds are
    // not.
    const std::string _token = MakeToken("zoe", Now + TimeSpan::FromMinutes(1));
    const std::string _refreshToken = MakeToken("zoe", Now + TimeSpan::FromHours(1));
    // Stands before the server, as does the answer, so both exist before it starts and until it
    // has gone.
    Reply _reply{.Headers = DateHeader};
    TestServer::Answer _answer = [this](const TestServer::Request&) { return _reply; };
    // Looks up the answer anew for each request, so a test can exchange it while the server runs.
    TestServer _server{[this](const TestServer::Request& request) { return _answer(request); }};
    // The address ends in a slash, which must not be doubled in the requests, and the last key has
    // a space, which must be escaped.
    std::shared_ptr<GameServer> _nakama =
        std::make_shared<NakamaServer>(_server.GetAddress() + "/", "server-key", "http key");
    ServerSession _session = *_nakama->RestoreSession(_token, _refreshToken);

    // The clock runs with real time, as it does in the game.
    template <class T>
    static void Finish(const Task<T>& task)
    {
        // Gives up after 1200 frames of a sixtieth of a second, about 20 seconds, so a lost reply
        // fails the test and does not hang it.
        for (int frame = 0; frame < 60 * 20 && !task.IsDone(); ++frame)
        {
            std::this_thread::sleep_for(std::chrono::microseconds(16667));
            Step();
        }
        ASSERT_TRUE(task.IsDone());
    }
    // Waits, then gives the result or throws what the task failed with, which the tests for errors
    // rely on.
    template <class T>
    static T Get(const Task<T>& task)
    {
        Finish(task);
        return task.GetResult();
    }
    // Also empties the server's record. If nothing was asked, it gives an empty request, so the
    // checks that follow fail without reading past the end.
    TestServer::Request TakeOnly()
    {
        const auto requests = _server.TakeRequests();
        EXPECT_EQ(requests.size(), 1u);
        return requests.empty() ? TestServer::Request{} : requests.front();
    }
    // The last request, word for word.
    void ExpectAsked(const std::string& line, const std::string& body = "")
    {
        ExpectAskedBy("Bearer " + _token, line, body);
    }
    // A body is compared as JSON, so spaces and the order of members do not matter. One that
    // cannot be read is unequal and throws nothing.
    void ExpectAskedBy(const std::string& who, const std::string& line, const std::string& body = "")
    {
        const TestServer::Request request = TakeOnly();
        EXPECT_EQ(request.Line, line);
        EXPECT_EQ(request.GetHeader("authorization"), who);
        if (body.empty())
            EXPECT_EQ(request.Body, "");
        else
            EXPECT_EQ(nlohmann::json::parse(request.Body, nullptr, false), nlohmann::json::parse(body)) << request.Body;
    }
    // The reply brings the date header along. The request is then thrown away, so that it does not
    // count in the test.
    void Hear() // what time it is there
    {
        Get(_nakama->Call("healthcheck", {}));
        _server.TakeRequests();
    }
};

TEST_F(NakamaServerTest, SignsInWithTheServersKey)
{
    _reply.Body = MakeSessionBody(_token, _refreshToken);
    // The key takes the place of a user name with an empty password, hence the colon at its end.
    const std::string key = "Basic " + TestServer::ToBase64("server-key:");
    // All three are under way before the first is awaited.
    const std::tuple<Task<ServerSession>, std::string, std::string> cases[] = {
        {_nakama->SignInWithDevice("0123456789abcdef", false), "device?create=false", R"({"id":"0123456789abcdef"})"},
        {_nakama->SignInWithFacebook("f&b", false, true), "facebook?create=false&sync=true", R"({"token":"f&b"})"},
        {_nakama->SignInWithApple("apple", true), "apple?create=true", R"({"token":"apple"})"}};
    // They may arrive in another order than they were started, so they are found again by their
    // request line.
    std::map<std::string, TestServer::Request> asked;
    for (const auto& [task, line, body] : cases)
    {
        const ServerSession session = Get(task);
        EXPECT_EQ(session.UserId, "zoe");
        EXPECT_EQ(session.Token, _token);
        // The times are read out of the tokens, as the reply does not name them.
        EXPECT_EQ(session.ExpireTime, Now + TimeSpan::FromMinutes(1));
        EXPECT_EQ(session.RefreshExpireTime, Now + TimeSpan::FromHours(1));
    }
    for (const TestServer::Request& request : _server.TakeRequests())
        asked[request.Line] = request;
    for (const auto& [task, line, body] : cases)
    {
        // A request that never came is an empty one here, and the checks below fail.
        const TestServer::Request& request = asked["POST /v2/account/authenticate/" + line];
        EXPECT_EQ(request.GetHeader("authorization"), key);
        EXPECT_EQ(request.Body, body);
    }
    Get(_nakama->RefreshSession(_session));
    // Renewing is signed with the server's key and not with the session's token, which may have
    // ended by then.
    ExpectAskedBy(key, "POST /v2/account/session/refresh", nlohmann::json{{"token", _refreshToken}}.dump());
    // The clock goes on running during the test, so a second is allowed.
    EXPECT_NEAR((_nakama->GetUtcNow() - Now).TotalSeconds(), 0, 1);
    EXPECT_FALSE(_nakama->RestoreSession("nonsense", _refreshToken));
}

TEST_F(NakamaServerTest, CallsProcedures)
{
    // The payload is JSON packed as a string inside JSON, and the caller gets the inner text.
    _reply.Body = R"({"id":"healthcheck","payload":"{\"ok\":true}"})";
    EXPECT_EQ(Get(_nakama->Call("healthcheck", {})), R"({"ok":true})");
    // Without a session the key goes into the address and no authorization is sent. With one,
    // below, it is the other way round.
    ExpectAskedBy("", "GET /v2/rpc/healthcheck?http_key=http%20key");
    Get(_nakama->Call("delete_account", _session));
    ExpectAsked("GET /v2/rpc/delete_account");
}

TEST_F(NakamaServerTest, ReadsAndRenamesTheAccount)
{
    Hear();
    _reply.Body = R"({"user":{"id":"zoe","username":"Zoë","create_time":"2030-01-02T03:04:05Z","facebook_id":"12"},
                      "wallet":"{}","devices":[{"id":"d"}]})";
    const ServerAccount account = Get(_nakama->ReadAccount(_session));
    ExpectAsked("GET /v2/account");
    _reply.Body = R"({"users":[{"id":"ann","facebook_id":"12"}]})";
    const std::vector<ServerAccount> known = Get(_nakama->FindAccounts(_session, {"a/n", "ben"}));
    // The slash inside an id is escaped, or it would pass for part of a path.
    ExpectAsked("GET /v2/user?ids=a%2Fn&ids=ben");
    ASSERT_EQ(known.size(), 1);
    EXPECT_EQ(known[0].FacebookId, account.FacebookId);
    _reply.Body = "{}";
    // A reply without the list means that nobody was found and is not an error.
    EXPECT_TRUE(Get(_nakama->FindAccounts(_session, {"ben"})).empty());
    TakeOnly();
    EXPECT_EQ(account.Username, "Zoë");
    // The reply leaves out the display name, which then reads as empty; the account still counts
    // as named through its user name.
    EXPECT_EQ(account.DisplayName, "");
    EXPECT_TRUE(account.IsNamed());
    EXPECT_TRUE(account.HasDevice);
    _reply.Body = "{}";
    // The quotation mark must be escaped, or the body would no longer be JSON.
    Finish(_nakama->Rename(_session, "a\"b", "c"));
    ExpectAsked("PUT /v2/account", R"({"username":"a\"b","display_name":"c"})");
}

TEST_F(NakamaServerTest, KeepsObjects)
{
    Hear();
    _reply.Body = R"({"objects":[{"collection":"c","key":"k","user_id":"zoe","value":"{\"a\": 1}","version":"v1",
                      "permission_read":1,"update_time":"2030-05-17T12:00:00Z"}]})";
    const auto objects = Get(_nakama->ReadStorage(_session, {{"c", "k", "zoe"}, {"c", "l", "zoe"}}));
    ExpectAsked("POST /v2/storage", R"({"object_ids":[{"collection":"c","key":"k","user_id":"zoe"},
                                                      {"collection":"c","key":"l","user_id":"zoe"}]})");
    ASSERT_EQ(objects.size(), 1u);
    EXPECT_EQ(objects[0].Value, R"({"a": 1})");
    EXPECT_EQ(objects[0].UpdateTime, "2030-05-17T12:00:00Z");

    _reply.Body = R"({"acks":[{"collection":"c","key":"k","version":"v2","user_id":"zoe"}]})";
    // The first object leaves both permissions at 1. The second sets its own, and its empty
    // version is left out of the body, as an empty text would be sent as a version to compare
    // with.
    const auto acks = Get(_nakama->WriteStorage(_session, {{"c", "k", "{}", "v1"}, {"c", "l", "{}", "", 2, 0}}, {}));
    ExpectAsked("PUT /v2/storage", R"({"objects":[
        {"collection":"c","key":"k","value":"{}","version":"v1","permission_read":1,"permission_write":1},
        {"collection":"c","key":"l","value":"{}","permission_read":2,"permission_write":0}]})");
    // There are as many results as the reply has, not as many as were written.
    ASSERT_EQ(acks.size(), 1u);
    EXPECT_EQ(acks[0].Version, "v2");

    _reply.Body = "{}";
    EXPECT_TRUE(Get(_nakama->ReadStorage(_session, {{"c", "k", "zoe"}})).empty());
    _server.TakeRequests();
    Finish(_nakama->DeleteStorage(_session, {{"c", "k", "zoe"}}, {}));
    // Only the collection and the key are sent; the user id given above is dropped.
    ExpectAsked("PUT /v2/storage/delete", R"({"object_ids":[{"collection":"c","key":"k"}]})");
}

TEST_F(NakamaServerTest, KeepsBoardsAndFriends)
{
    Hear();
    Finish(_nakama->WriteScore(_session, "world/1", 12, BoardOperator::Set));
    // Scores travel as text, and the slash in the board's name is escaped so that it stays one
    // part of the path.
    ExpectAsked("POST /v2/leaderboard/world%2F1", R"({"score":"12","operator":"SET"})");
    Finish(_nakama->WriteScore(_session, "world", 12, BoardOperator::None));
    // Without an operator the member is missing altogether.
    ExpectAsked("POST /v2/leaderboard/world", R"({"score":"12"})");

    _reply.Body = R"({"records":[{"owner_id":"a","username":"A","score":"9000000000","rank":"1"},
                                 {"owner_id":"b","rank":"2"}],"owner_records":[{"owner_id":"b","rank":"2"}]})";
    const BoardPage page = Get(_nakama->ListScores(_session, "world", 500, {"b", "c&d"}, {}));
    // The 500 asked for are lowered to 100.
    ExpectAsked("GET /v2/leaderboard/world?limit=100&owner_ids=b&owner_ids=c%26d");
    ASSERT_EQ(page.Records.size(), 2u);
    // This score is too large for 32 bits. The second record has none, which reads as 0.
    EXPECT_EQ(page.Records[0].Score, 9000000000);
    EXPECT_EQ(page.Records[1].Score, 0);
    EXPECT_EQ(page.OwnerRecords.at(0).Rank, 2);
    EXPECT_EQ(Get(_nakama->ListScoresAround(_session, "world", "b", 1, {})).size(), 2u);
    ExpectAsked("GET /v2/leaderboard/world/owner/b?limit=1");

    _reply.Body = R"({"friends":[{"user":{"id":"a"}},{"user":{"id":"b"},"state":0}]})";
    // The first friend comes without a state and is taken like the second, whose state is 0.
    EXPECT_EQ(Get(_nakama->ListFriends(_session, 50, {})), (std::vector<std::string>{"a", "b"}));
    ExpectAsked("GET /v2/friend?limit=50&state=0");
}

TEST_F(NakamaServerTest, RenewsTheSessionOnceWhenItEnds)
{
    Hear();
    const std::string fresh = MakeToken("zoe", Now + TimeSpan::FromMinutes(2));
    // The one token that the server takes at the moment. The answer refers to it, so the test can
    // make the server change its mind.
    std::string accepted = _token;
    // Renewing works whatever token is accepted. Anything else is refused unless it carries the
    // accepted one.
    _answer = [&](const TestServer::Request& request) -> Reply
    {
        if (request.Line.ends_with("/refresh"))
            return {.Body = MakeSessionBody(fresh, _refreshToken), .Headers = DateHeader};
        if (request.GetHeader("authorization") != "Bearer " + accepted)
            return {.Status = 401, .Body = R"({"code":16,"message":"Auth token invalid"})"};
        return {.Body = R"({"friends":[]})"};
    };
    const auto listFriends = [&](const ServerSession& session)
    {
        Get(_nakama->ListFriends(session, 1, {}));
        return _server.TakeRequests().size();
    };
    EXPECT_EQ(listFriends(_session), 1u);
    accepted = fresh;
    EXPECT_EQ(listFriends(_session), 3u); // refused, renewed, asked again
    EXPECT_EQ(listFriends(_session), 1u); // though the caller still has the old one
    accepted = "none";
    EXPECT_THROW(listFriends(_session), ServerRefusal);
    // Refused, renewed, refused again, and then it gives up instead of renewing forever. The
    // helper threw before it could take the requests, so they are counted here.
    EXPECT_EQ(_server.TakeRequests().size(), 3u);

    accepted = fresh;
    // With five seconds left it is renewed before it is used. Had both calls tried it first, there
    // would be two refusals more, five requests in all.
    const std::string old = MakeToken("zoe", Now + TimeSpan::FromSeconds(5));
    // Another refresh token than before, so this session needs a renewal of its own.
    const std::string other = MakeToken("zoe", Now + TimeSpan::FromHours(2));
    const ServerSession ending = *_nakama->RestoreSession(old, other);
    // Both start before either is awaited, so the second finds the renewal of the first still
    // under way.
    const auto first = _nakama->ListFriends(ending, 1, {});
    const auto second = _nakama->ListFriends(ending, 1, {});
    Get(first);
    Get(second);
    EXPECT_EQ(_server.TakeRequests().size(), 3u); // one renewal for both
}

TEST_F(NakamaServerTest, TellsRefusalsFromBrokenConnections)
{
    Hear();
    _reply = {.Status = 400, .Body = R"({"code":3,"message":"Storage write rejected - version check failed."})"};
    try
    {
        Get(_nakama->WriteStorage(_session, {{"c", "k", "{}", "*"}}, {}));
        // Reached only if nothing was thrown. The exception is caught by hand because its fields
        // are checked.
        ADD_FAILURE();
    }
    catch (const ServerRefusal& refusal)
    {
        EXPECT_EQ(refusal.StatusCode, 400);
        EXPECT_EQ(refusal.GrpcCode, ServerRefusal::NotAccepted);
        EXPECT_STREQ(refusal.what(), "Storage write rejected - version check failed.");
    }
    _server.TakeRequests();
    // None of these is a refusal, nor an account without objects.
    for (const std::string body : {"", "<html>Welcome to our hotel</html>", "[]", R"({"objects":3})",
                                   R"({"objects":[{"collection":"c","key":"k","value":"{}"}]})", R"({"objects":[1]})"})
    {
        _reply = {.Body = body};
        const auto task = _nakama->ReadStorage(_session, {{"c", "k", "zoe"}});
        Finish(task);
        // A refusal is swallowed inside, and the check then fails because nothing comes out. Just
        // another kind of exception passes.
        EXPECT_THROW(
            try { task.GetResult(); } catch (const ServerRefusal&){}, std::exception)
            << body;
    }
    _server.TakeRequests();
    // Five megabytes of spaces before a valid ending: it is the size that is refused, and asking
    // again would not help.
    _reply = {.Body = std::string(5 << 20, ' ') + "{}"};
    EXPECT_THROW(Get(_nakama->ReadStorage(_session, {})), std::runtime_error);
    EXPECT_EQ(_server.TakeRequests().size(), 1u);
    Device::SetOnline(false);
    EXPECT_THROW(Get(_nakama->ReadAccount(_session)), std::runtime_error);
    // Without a connection the call fails before anything is sent.
    EXPECT_TRUE(_server.TakeRequests().empty());
}

TEST_F(NakamaServerTest, RepeatsOnlyWhatIsSafe)
{
    Hear();
    // A lost reply leaves open whether a write was carried out. Repeated, it could fail on the
    // version that it made itself, so it is sent once, while a read may be tried three times. A
    // 404 is a clear answer and repeats nothing.
    const std::tuple<Reply, std::size_t, std::size_t> cases[] = {// requests for a read, and for a versioned write
                                                                 {{.How = Reply::Cut}, 3, 1},
                                                                 {{.Status = 503}, 3, 1},
                                                                 {{.Status = 404}, 1, 1}};
    for (const auto& [reply, reads, writes] : cases)
    {
        _reply = reply;
        EXPECT_ANY_THROW(Get(_nakama->ReadAccount(_session)));
        EXPECT_EQ(_server.TakeRequests().size(), reads);
        EXPECT_ANY_THROW(Get(_nakama->WriteStorage(_session, {{"c", "k", "{}", "*"}}, {})));
        EXPECT_EQ(_server.TakeRequests().size(), writes);
    }
}

TEST_F(NakamaServerTest, NobodyWaitsForASilentServer)
{
    _reply = {.How = Reply::Silent};
    // The limit is 0.3 seconds, and running out of time is not a reason to try again.
    EXPECT_THROW(Get(_nakama->Call("healthcheck", {}, 0.3)), RequestTimeout);
    EXPECT_EQ(_server.TakeRequests().size(), 1u);

    Cancellation cancellation;
    // The server stays silent, so nothing but the cancellation can finish this one.
    const auto task = _nakama->ListFriends(_session, 1, cancellation);
    Step(3);
    EXPECT_FALSE(task.IsDone());
    cancellation.Cancel();
    Step(2);
    EXPECT_TRUE(task.IsDone());
    EXPECT_THROW(task.GetResult(), RequestCanceled);
    // Held but never awaited, so the world is cleared while the reply is still open, and that has
    // to end without a crash or a hang.
    const auto forgotten = _nakama->ReadAccount(_session);
    World::Clear(); // with a request under way
}

TEST_F(NakamaServerTest, OpensAndClosesTheSocket)
{
    Hear();
    _answer = &TestServer::OpenSocket;
    Get(_nakama->OpenSocket(_session));
    const TestServer::Request opening = TakeOnly();
    // The token is part of the address here, which is why the checks below watch where that
    // address goes.
    EXPECT_EQ(opening.Line, "GET /ws?lang=en&status=true&format=json&token=" + _token);
    EXPECT_EQ("http://" + opening.GetHeader("host"), _server.GetAddress());
    EXPECT_EQ(_server.CountKept(), 1);
    _nakama->CloseSocket();
    // The server notices the closing in its own time, so it is given up to three seconds.
    for (int patience = 0; patience < 300 && _server.CountKept() > 0; ++patience)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_EQ(_server.CountKept(), 0);

    // Would gladly open a socket, so a client that followed the new location would succeed and
    // leave a request behind.
    TestServer elsewhere(&TestServer::OpenSocket); // who must not learn the token
    for (const int status : {401, 302, 307})
    {
        _answer = [&](const TestServer::Request&)
        { return Reply{.Status = status, .Headers = "Location: " + elsewhere.GetAddress() + "/ws\r\n"}; };
        EXPECT_THROW(Get(_nakama->OpenSocket(_session)), std::runtime_error);
    }
    EXPECT_TRUE(elsewhere.TakeRequests().empty());
    // A failed opening is likely to be logged, and a message that quoted the address would contain
    // the token.
    for (const Log::Line& line : Log::GetLines())
        EXPECT_EQ(line.Text.find(_token), std::string::npos);
}
