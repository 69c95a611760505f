/*
 * Plays a game server in memory for tests: it reads a request, checks its form, carries it out on
 * its own maps and answers in JSON. Answer holds the lock throughout, has Read turn the request
 * into a Call, and passes that to Serve, which applies the behaviour set by Tell and lets Do
 * change the accounts, sessions, objects and boards. Two kinds of failure stay apart: a malformed
 * request throws a std::exception and is noted as a mistake, while a well-formed one that can't be
 * granted throws a Refusal and only gets an error reply. The private methods rely on the lock
 * being held and must not call Tell, Behave or TakeMistakes, which take it again.
 */
#include "TestGameServer.h"

#include "services/Residents.h"

#include <algorithm>
#include <ctime>
#include <fmt/chrono.h>
#include <openssl/evp.h>

namespace
{
using Json = nlohmann::json;

constexpr int Residents = 120;
constexpr int Friends = 5;
// In bytes: 256 << 10 is 262144.
constexpr std::size_t LongestBody = 256 << 10;

std::string Decode(std::string text)
{
    // Tokens use the URL alphabet of Base64 without padding, while EVP_DecodeBlock wants the plain
    // alphabet and whole groups of four. Six letters are padded to eight, which decode to six
    // bytes, the last two of them zeros.
    std::ranges::replace(text, '-', '+');
    std::ranges::replace(text, '_', '/');
    text.resize((text.size() + 3) / 4 * 4, '=');
    std::string decoded(text.size(), '\0');
    const int length =
        EVP_DecodeBlock(reinterpret_cast<unsigned char*>(decoded.data()),
                        reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
    // EVP_DecodeBlock returns -1 for text that is no Base64, and the result is then empty.
    decoded.resize(std::max(0, length));
    return decoded.c_str(); // without the zeros that stand for the padding
}

// "a%20b" as "a b"
std::string Unescape(const std::string& text)
{
    std::string plain;
    // An escape needs both of its digits inside the text, so a "%" among the last two letters
    // stays as it is. Digits that aren't hexadecimal make std::stoi throw, and the request counts
    // as a mistake.
    for (std::size_t place = 0; place < text.size(); ++place)
        if (text[place] == '%' && place + 2 < text.size())
        {
            plain += static_cast<char>(std::stoi(text.substr(place + 1, 2), nullptr, 16));
            place += 2;
        }
        else
            plain += text[place];
    return plain;
}

// Gives one part more than there are separators, empty ones included, so the result has at least
// one part even for an empty text.
std::vector<std::string> Split(const std::string& text, char at)
{
    std::vector<std::string> parts{""};
    for (const char letter : text)
        if (letter == at)
            parts.emplace_back();
        else
            parts.back() += letter;
    return parts;
}

// The claims are the middle one of three parts. Anything else gives null or a discarded value, and
// calling value() on either throws.
Json ReadToken(const std::string& token)
{
    const auto parts = Split(token, '.');
    return parts.size() == 3 ? Json::parse(Decode(parts[1]), nullptr, false) : Json();
}

std::string WriteTime(std::int64_t time, const char* form)
{
    // The inner format builds the outer one: "%Y" becomes "{:%Y}", which then writes the time in
    // UTC.
    return fmt::format(fmt::runtime(fmt::format("{{:{}}}", form)), fmt::gmtime(static_cast<std::time_t>(time)));
}

// Names a request by its method and path, whose first part is the version or "ws". "POST
// /v2/account/authenticate/device" has the parts v2, account, authenticate and device, and is a
// SignIn. An unknown request gives "", which Read turns into a mistake.
std::string NameOf(const std::string& method, const std::vector<std::string>& path)
{
    // Short paths read as "" beyond their end, so the comparisons below need no check of the size.
    const auto at = [&](std::size_t place) { return place < path.size() ? path[place] : ""; };
    const std::string what = method + " " + at(1);
    if (at(0) == "ws")
        return "OpenSocket";
    if (what == "GET rpc")
        return at(2);
    if (what == "POST account" && at(2) == "authenticate")
        return "SignIn";
    if (what == "POST account" && at(2) == "session")
        return "RefreshSession";
    if (what == "POST account" && (at(2) == "link" || at(2) == "unlink"))
        return at(2) == "link" ? "Link" : "Unlink";
    // This and the owner's listing must be tested before the table, which would take them for
    // WriteStorage and ListScores.
    if (what == "PUT storage" && at(2) == "delete")
        return "DeleteStorage";
    if (what == "GET leaderboard" && at(3) == "owner")
        return "ListScoresAround";
    static const std::map<std::string, std::string> others = {
        {"GET account", "ReadAccount"},  {"PUT account", "Rename"},          {"POST storage", "ReadStorage"},
        {"PUT storage", "WriteStorage"}, {"POST leaderboard", "WriteScore"}, {"GET leaderboard", "ListScores"},
        {"GET friend", "ListFriends"},   {"GET user", "FindAccounts"}};
    return others.contains(what) ? others.at(what) : "";
}

// The name under which Tell's "answer" finds a request: SignIn by device is "SignInWithDevice",
// Link by apple is "LinkApple". Read has made sure that the kind isn't empty.
std::string WithKind(const std::string& name, const std::string& kind)
{
    if (name != "SignIn" && name != "Link" && name != "Unlink")
        return name;
    const std::string capital = std::string(1, static_cast<char>(std::toupper(kind.at(0)))) + kind.substr(1);
    return name + (name == "SignIn" ? "With" : "") + capital;
}
}

// How it behaves

void TestGameServer::Tell(const std::vector<std::string>& words)
{
    const std::lock_guard lock(_guard);
    // A missing word makes at() throw, but the first word is taken unchecked, so the list must not
    // be empty. "refuse 12" is kept as "12", which Serve reads as a code. "forget" copies each id,
    // because DeleteAccount compares with it while it erases the account that holds it.
    if (words[0] == "answer")
        _answers[words.at(1)] = words.at(2);
    else if (words[0] == "from")
        _left = std::stoi(words.at(1));
    else if (words[0] == "restart")
        _sessions.clear();
    else if (words[0] == "forget")
        while (!_accounts.empty())
            DeleteAccount(std::string(_accounts.back().Id));
    else if (words[0] != "delay") // it answers as fast as it can
        _how = words[0] == "refuse" ? words.at(1) : words[0];
}

// Resets the behaviour only: accounts, sessions, objects, scores, noted mistakes and a time that
// was set all stay.
void TestGameServer::Behave()
{
    const std::lock_guard lock(_guard);
    _how = "ok";
    _answers.clear();
    _left = -1;
    _silent = 0;
}

std::vector<std::string> TestGameServer::TakeMistakes()
{
    const std::lock_guard lock(_guard);
    // Hands the list over and leaves it empty, so a mistake is reported once.
    return std::exchange(_mistakes, {});
}

void TestGameServer::Demand(bool isRight, const std::string& what)
{
    if (!isRight)
        throw std::invalid_argument(what);
}

TestServer::Reply TestGameServer::Answer(const Request& request)
{
    const std::lock_guard lock(_guard);
    Reply reply;
    try
    {
        // Only a std::exception is caught here. Refusal isn't one, so Read must not throw it;
        // Serve catches those that come from Do.
        reply = Serve(request, Read(request));
    }
    catch (const std::exception& error) // the form of the request, or a type in its body
    {
        // The query is cut off, as it may hold keys and tokens. Without a "?" the whole line is
        // kept.
        _mistakes.push_back(request.Line.substr(0, request.Line.find('?')) + ": " + error.what());
        reply = Refuse({3, error.what()});
    }
    reply.Headers += "Date: " + WriteTime(GetTime(), "%a, %d %b %Y %H:%M:%S GMT") + "\r\n";
    return reply;
}

TestServer::Reply TestGameServer::Serve(const Request& request, const Call& call)
{
    const std::string name = WithKind(call.Name, call.Detail);
    // What was told for a single request counts only while the server as a whole is "ok".
    const std::string how = _how != "ok" || !_answers.contains(name) ? _how : _answers.at(name);
    if (how == "silent" || _left == 0)
    {
        ++_silent;
        return {.How = Reply::Silent};
    }
    // Counts down to 0 and keeps -1, which means no limit. After "from 2" two requests go through,
    // 2 to 1 to 0, and the third and later ones meet silence.
    _left = std::max(-1, _left - 1);
    if (how == "fail")
        return {.How = Reply::Cut};
    // std::atoi gives 0 for words such as "ok" and "lost", so those go on to the work, while "12"
    // refuses with code 12.
    if (const int code = std::atoi(how.c_str()); code != 0)
        return Refuse({code, "The server was told to refuse"});
    Reply reply;
    try
    {
        Call doing = call;
        reply.Body = Do(doing).dump();
    }
    catch (const Refusal& refusal)
    {
        reply = Refuse(refusal);
    }
    // Unlike "fail", which cuts the connection before anything is done, "lost" cuts it afterwards:
    // a write has been stored though the client never hears of it.
    if (how == "lost")
        return {.How = Reply::Cut};
    // Do has looked up the token's user by now, so a socket opens only for a live session.
    if (call.Name == "OpenSocket" && reply.Status == 200)
        return TestServer::OpenSocket(request);
    return reply;
}

// The code goes into the body and picks the HTTP status: 16 gives 401, and a code outside the
// table, such as 12, gives 500.
TestServer::Reply TestGameServer::Refuse(const Refusal& refusal)
{
    static const std::map<int, int> statuses = {{3, 400}, {5, 404}, {6, 409}, {7, 403}, {9, 400}, {16, 401}};
    return {.Status = statuses.contains(refusal.Code) ? statuses.at(refusal.Code) : 500,
            .Body = Json{{"code", refusal.Code}, {"message", refusal.Message}}.dump()};
}

// What it demands

TestGameServer::Call TestGameServer::Read(const Request& request) const
{
    Call call;
    const std::size_t space = request.Line.find(' ');
    const std::string method = request.Line.substr(0, space);
    const std::string address = request.Line.substr(space + 1);
    // Without a query this is the end of the address. In "/v2/user?ids=a&ids=b" it is 8, so the
    // path is "v2/user" and Query holds both a and b under ids.
    const std::size_t question = std::min(address.find('?'), address.size());
    std::vector<std::string> path = Split(address.substr(1, question - 1), '/');
    // Unescaped only after the split, so an escaped slash stays inside its part.
    std::ranges::transform(path, path.begin(), &Unescape);
    if (question < address.size())
        for (const std::string& pair : Split(address.substr(question + 1), '&'))
            call.Query[pair.substr(0, pair.find('='))].push_back(Unescape(pair.substr(pair.find('=') + 1)));

    call.Name = NameOf(method, path);
    Demand(!call.Name.empty(), "there is no such request");
    const bool hasKind = call.Name == "SignIn" || call.Name == "Link" || call.Name == "Unlink";
    // at() throws when the kind is missing, which makes the request a mistake.
    call.Detail = hasKind ? path.at(3) : path.size() > 2 ? path[2] : "";
    if (hasKind)
        Demand(call.Detail == "device" || call.Detail == "facebook" || call.Detail == "apple", "no such identity");
    // Puts the owner from the path where ListScores has its owners, so ReadBoard can treat both
    // alike.
    if (call.Name == "ListScoresAround")
        call.Query["owner_ids"] = {path.at(4)};

    // Works both ways: a GET with a body is a mistake, and so is a POST or PUT without one.
    Demand((method == "GET") == request.Body.empty(), "a body belongs to POST and PUT");
    Demand(request.Body.size() <= LongestBody, "the body is too long");
    if (!request.Body.empty())
    {
        call.Body = Json::parse(request.Body);
        Demand(call.Body.is_object(), "the body is no object");
    }

    // How the caller proves itself depends on the request: the server's key for sessions, a token
    // in the query for the socket, http_key where it is given, and a bearer token for the rest. A
    // missing proof is a mistake. A wrong key is only noted, and Do refuses it later, so that
    // silence or failure set by Tell comes first.
    const std::string who = request.GetHeader("authorization");
    if (call.Name == "SignIn" || call.Name == "RefreshSession")
    {
        Demand(who.starts_with("Basic "), "the server's key is missing");
        call.HasWrongKey = who != "Basic " + TestServer::ToBase64(std::string(ServerKey) + ":");
    }
    else if (call.Name == "OpenSocket")
        call.User = GetUser(call.Get("token"));
    else if (call.Query.contains("http_key"))
    {
        Demand(who.empty(), "one key is enough");
        call.HasWrongKey = call.Get("http_key") != HttpKey;
    }
    else
    {
        Demand(who.starts_with("Bearer "), "there is no token");
        call.User = GetUser(who.substr(7));
    }
    if (call.Query.contains("limit"))
        Demand(std::stoi(call.Get("limit")) >= 1 && std::stoi(call.Get("limit")) <= 100, "a limit goes from 1 to 100");
    return call;
}

// What it does

nlohmann::json TestGameServer::Do(Call& call)
{
    if (call.HasWrongKey)
        throw Refusal{16, "Server key invalid"};
    // Answered before the user is looked up, because a request with http_key has none.
    if (call.Name == "healthcheck")
        return Json::object();
    if (call.Name == "SignIn")
        return SignIn(call);
    if (call.Name == "RefreshSession")
    {
        const std::string token = call.Body.at("token");
        // The token is read only when _sessions knows it, so a foreign one is refused and not
        // taken for a mistake. It ends at the very second of exp: opened at 1000 for 3600 seconds,
        // it still works at 4599 and not at 4600.
        if (!_sessions.contains(token) || ReadToken(token).value("exp", 0) <= GetTime())
            throw Refusal{16, "Refresh token invalid or expired."};
        return OpenSession(Find(_sessions.at(token)), token);
    }
    // All requests below need a user. One whose session has ended has "" here, and Find refuses it
    // with 16.
    const Account& account = Find(call.User);
    if (call.Name == "ReadAccount")
    {
        Json answer = {{"user", Describe(account)}, {"wallet", "{}"}};
        if (account.Identities.contains("device")) // an empty list is left out
            answer["devices"].push_back({{"id", account.Identities.at("device")}});
        return answer;
    }
    if (call.Name == "FindAccounts")
    {
        Json users = Json::object(); // an empty list is left out
        // The answer follows the order of the accounts, not of the ids, and unknown ids are left
        // out.
        for (const Account& one : _accounts)
            if (std::ranges::count(call.Query.at("ids"), one.Id))
                users["users"].push_back(Describe(one));
        return users;
    }
    if (call.Name == "Rename")
    {
        const std::string name = call.Body.at("username");
        for (const Account& other : _accounts)
            if (other.Id != account.Id && other.Name == name)
                throw Refusal{3, "Username is already in use."};
        // Looked up again because account is const here.
        Find(call.User).Name = name;
        Find(call.User).DisplayName = call.Body.at("display_name");
        return Json::object();
    }
    // From here on account refers to an erased element and must not be used. No name below
    // matches, so the answer is the empty object at the end.
    if (call.Name == "delete_account")
        DeleteAccount(call.User);
    if (call.Name == "Link" || call.Name == "Unlink")
        return Link(call, call.Name == "Link");
    if (call.Name == "WriteStorage")
        return WriteObjects(call);
    if (call.Name == "ReadStorage")
        return ReadObjects(call);
    if (call.Name == "DeleteStorage")
        return DeleteObjects(call);
    if (call.Name == "WriteScore")
        return WriteScore(call);
    if (call.Name == "ListScores" || call.Name == "ListScoresAround")
        return ReadBoard(call);
    if (call.Name == "ListFriends")
    {
        Demand(call.Get("state") == "0", "friends are asked for by state");
        Json friends = Json::array();
        // Spreads the friends evenly over the residents: with 120 and 5 they are numbers 0, 24,
        // 48, 72 and 96. ListBoard uses the same ids, so each friend has a row on the boards.
        for (int number = 0; number < Friends; ++number)
            friends.push_back({{"user", {{"id", fmt::format("resident-{}", number * Residents / Friends)}}}});
        return {{"friends", friends}};
    }
    // Also reached by OpenSocket, whose body Serve replaces, and by rpc names that have no branch
    // above.
    return Json::object();
}

nlohmann::json TestGameServer::Describe(const Account& account)
{
    Json user = {{"id", account.Id}, {"username", account.Name}, {"create_time", "2030-01-02T03:04:05Z"}};
    if (!account.DisplayName.empty())
        user["display_name"] = account.DisplayName;
    // A facebook identity is shown as "facebook_id". The device is left out here, and ReadAccount
    // lists it by itself.
    for (const auto& [kind, identity] : account.Identities)
        if (kind != "device")
            user[kind + "_id"] = identity;
    return user;
}

// The reference points into the vector, so it holds only until an account is added or erased.
TestGameServer::Account& TestGameServer::Find(const std::string& user)
{
    const auto account = std::ranges::find(_accounts, user, &Account::Id);
    if (account == _accounts.end())
        throw Refusal{16, "Auth token invalid"};
    return *account;
}

// "" once its session has ended.
std::string TestGameServer::GetUser(const std::string& token) const
{
    // An access token names its refresh token as rid, which is the key of _sessions. Clearing a
    // session therefore ends its access tokens too. A token that can't be read makes value() throw
    // and becomes a mistake.
    const auto session = _sessions.find(ReadToken(token).value("rid", ""));
    return session == _sessions.end() ? "" : session->second;
}

// The id passed in must not be the one inside the account. Sessions stay, but Find refuses them
// with 16 once the account is gone.
void TestGameServer::DeleteAccount(const std::string& user)
{
    std::erase_if(_accounts, [&](const Account& one) { return one.Id == user; });
    // The slash keeps "account-1" from taking the objects of "account-12" along.
    std::erase_if(_objects, [&](const auto& one) { return one.first.starts_with(user + "/"); });
    for (auto& [name, board] : _boards)
        board.erase(user);
}

// The session goes on with its refresh token, or begins.
nlohmann::json TestGameServer::OpenSession(const Account& account, std::string refreshToken)
{
    // refreshToken is captured by reference: it is still empty while the refresh token itself is
    // made, and filled in for the access token. A refresh token used as a bearer therefore finds
    // no session.
    const auto makeToken = [&](int seconds)
    {
        const Json claims = {{"uid", account.Id},
                             {"usn", account.Name},
                             {"tid", ++_count},
                             {"rid", refreshToken},
                             {"exp", GetTime() + seconds}};
        return TestServer::MakeToken(claims.dump());
    };
    // The lifetimes come from the same table as the answers, so "answer TokenSeconds 5" makes
    // access tokens of 5 seconds.
    const auto secondsOf = [&](const char* key, int usual)
    { return _answers.contains(key) ? std::stoi(_answers.at(key)) : usual; };
    if (refreshToken.empty())
        refreshToken = makeToken(secondsOf("RefreshSeconds", 3600));
    _sessions[refreshToken] = account.Id;
    return {{"token", makeToken(secondsOf("TokenSeconds", 60))}, {"refresh_token", refreshToken}};
}

nlohmann::json TestGameServer::SignIn(const Call& call)
{
    const std::string create = call.Get("create");
    Demand(create == "true" || create == "false", "whether an account is created must be said");
    const std::string identity = call.Body.at(call.Detail == "device" ? "id" : "token");
    if (call.Detail == "device")
        Demand(identity.size() >= 10 && identity.size() <= 128 && identity.find(' ') == std::string::npos,
               "that is no device");
    for (const Account& account : _accounts)
        if (account.Identities.contains(call.Detail) && account.Identities.at(call.Detail) == identity)
            return OpenSession(account);
    if (create == "false")
        throw Refusal{5, "User account not found."};
    // Accounts and tokens share the counter, so numbers are unique but have gaps. The first
    // account is account-1 with the name Player1, its two tokens take 2 and 3, and the next new
    // account is account-4.
    const std::string id = fmt::format("account-{}", ++_count);
    _accounts.push_back({id, "Player" + std::to_string(_count), "", {{call.Detail, identity}}});
    Json session = OpenSession(_accounts.back());
    session["created"] = true;
    return session;
}

nlohmann::json TestGameServer::Link(const Call& call, bool links)
{
    const std::string identity = call.Body.at("token");
    Account& account = Find(call.User);
    // An identity belongs to one account at most. Linking it again to its own account passes, and
    // a new one replaces the old one of that kind.
    for (const Account& other : _accounts)
        if (links && other.Id != account.Id && other.Identities.contains(call.Detail) &&
            other.Identities.at(call.Detail) == identity)
            throw Refusal{6, "The identity is already in use."};
    if (links)
        account.Identities[call.Detail] = identity;
    else if (account.Identities.size() == 1)
        throw Refusal{7, "Cannot unlink last account identifier."};
    else
        account.Identities.erase(call.Detail);
    return Json::object();
}

// Storage

nlohmann::json TestGameServer::WriteObjects(const Call& call)
{
    // Works on a copy that replaces the original only at the end, so one refused write leaves all
    // objects as they were.
    std::map<std::string, Json> next = _objects;
    Json acks = Json::array();
    for (const Json& write : call.Body.at("objects"))
    {
        const std::string collection = write.at("collection");
        const std::string key = write.at("key");
        const std::string value = write.at("value");
        if (!Json::parse(value, nullptr, false).is_object())
            throw Refusal{3, "Value must be a JSON object."};
        // Creates a null entry for a new object, which is harmless in the copy. The key is built
        // as in ReadObjects and DeleteObjects, and DeleteAccount relies on its beginning.
        Json& object = next[call.User + "/" + collection + "/" + key];
        // "*" stands for an object that isn't there yet, so a write with "*" passes only for a new
        // one. A write without a version skips the check.
        const std::string present = object.is_null() ? "*" : object.at("version").get<std::string>();
        if (write.contains("version") && write.at("version") != present)
            throw Refusal{3, "Storage write rejected - version check failed."};
        // Taken from the text as it was sent, so equal texts get equal versions. What is stored
        // below differs from it: {"b":1,"a":2} comes back with a before b, over several lines.
        const std::string version = fmt::format("{:x}", std::hash<std::string>()(value));
        object = {{"collection", collection}, {"key", key},
                  {"user_id", call.User},     {"value", Json::parse(value).dump(1)}, // in its own spaces and order
                  {"version", version},       {"update_time", WriteTime(GetTime(), "%Y-%m-%dT%H:%M:%SZ")}};
        acks.push_back({{"collection", collection}, {"key", key}, {"version", version}, {"user_id", call.User}});
    }
    _objects = std::move(next);
    return {{"acks", acks}};
}

nlohmann::json TestGameServer::ReadObjects(const Call& call) const
{
    Json found = Json::object(); // an empty list is left out
    for (const Json& id : call.Body.at("object_ids"))
    {
        // Asking for somebody else's object is a mistake in the request, while an object that
        // doesn't exist is just left out.
        Demand(id.at("user_id") == call.User, "whose object is it?");
        const auto object = _objects.find(fmt::format("{}/{}/{}", call.User, id.at("collection").get<std::string>(),
                                                      id.at("key").get<std::string>()));
        if (object != _objects.end())
            found["objects"].push_back(object->second);
    }
    return found;
}

nlohmann::json TestGameServer::DeleteObjects(const Call& call)
{
    for (const Json& id : call.Body.at("object_ids"))
        if (_objects.erase(fmt::format("{}/{}/{}", call.User, id.at("collection").get<std::string>(),
                                       id.at("key").get<std::string>())) == 0)
            throw Refusal{3, "Storage delete rejected - not found."};
    return Json::object();
}

// Boards

nlohmann::json TestGameServer::WriteScore(const Call& call)
{
    auto& [score, name] = _boards[call.Detail][call.User];
    const std::int64_t next = std::stoll(call.Body.at("score").get<std::string>());
    // "BEST" keeps the higher score and "SET" takes the new one as it is: 40 after 50 leaves 50
    // with the first and gives 40 with the second.
    const std::string how = call.Body.value("operator", "BEST");
    Demand(how == "BEST" || how == "SET", "this board can't do that");
    const std::int64_t now = how == "SET" ? next : std::max(score, next);
    // The name is taken afresh only when the score changes, so after a Rename the board shows the
    // old one until then.
    if (std::exchange(score, now) != now || name.empty())
        name = Find(call.User).Name;
    return {{"owner_id", call.User}, {"score", std::to_string(score)}};
}

std::vector<nlohmann::json> TestGameServer::ListBoard(const std::string& board) const
{
    std::vector<std::tuple<std::int64_t, std::string, std::string>> all;
    // Each board has all residents, even one that nobody has written to. Number 0 has 61 points, 1
    // and 2 have 60, and 119 has 1.
    for (int number = 0; number < Residents; ++number)
        all.emplace_back(1 + (Residents - number) / 2, fmt::format("resident-{}", number), NameResident(number));
    if (_boards.contains(board))
        for (const auto& [user, entry] : _boards.at(board))
            all.emplace_back(entry.first, user, entry.second);
    // Equal scores are ordered by id, backwards: a player with 60 points comes after resident-2
    // and resident-1 and has rank 4.
    std::ranges::sort(all, std::greater{});
    std::vector<Json> rows;
    for (const auto& [score, user, name] : all)
        rows.push_back({{"owner_id", user},
                        {"username", name},
                        {"score", std::to_string(score)},
                        {"rank", std::to_string(rows.size() + 1)}});
    return rows;
}

nlohmann::json TestGameServer::ReadBoard(const Call& call) const
{
    const std::vector<Json> all = ListBoard(call.Detail);
    const auto owners = call.Query.contains("owner_ids") ? call.Query.at("owner_ids") : std::vector<std::string>();
    // std::stoul throws on an empty text, so both listings must send a limit.
    const std::size_t limit = std::stoul(call.Get("limit"));
    Json page = {{"records", Json::array()}};
    std::vector<Json> owned;
    for (const Json& row : all)
    {
        const bool isOwner = std::ranges::count(owners, row.at("owner_id").get<std::string>()) > 0;
        // Around an owner only the owner's own row is given, whatever the limit, and none if there
        // is no score. Otherwise the best rows fill the page, and the owners' rows are gathered
        // separately even when they are on it.
        if (call.Name == "ListScoresAround" ? isOwner : page["records"].size() < limit)
            page["records"].push_back(row);
        if (isOwner && call.Name == "ListScores")
            owned.push_back(row);
    }
    std::ranges::sort(owned, {}, // in no order that can be relied on
                      [](const Json& row) { return std::hash<std::string>()(row.at("owner_id")); });
    page["owner_records"] = owned;
    return page;
}
