#pragma once

#include "TestServer.h"

#include "engine/core/DateTime.h"

#include <nlohmann/json.hpp>

#include <map>

// A whole game server on this computer: accounts, what they store, boards and friends. It takes each request only in the
// form that the real one's description demands, and keeps a list of those that weren't.
class TestGameServer
{
public:
    static constexpr const char* ServerKey = "server key";
    static constexpr const char* HttpKey = "http key";

    std::string GetAddress() const { return _server.GetAddress(); }

    // The words that the game's own server understands, requests by the same names: "fail", "silent", "ok",
    // "refuse CODE", "answer REQUEST lost|fail|silent|ok|CODE". And "from COUNT": silent after so many requests;
    // "restart": all sessions have ended; "forget": all accounts are gone.
    void Tell(const std::vector<std::string>& words);
    void Behave(); // as at first
    void SetTime(DateTime now) { _time = static_cast<std::int64_t>(now.ToUnixSeconds()); }

    bool IsSilent() const { return _silent > 0; } // somebody waits in vain
    std::vector<std::string> TakeMistakes();

private:
    using Json = nlohmann::json;
    using Reply = TestServer::Reply;
    using Request = TestServer::Request;

    struct Account
    {
        std::string Id;
        std::string Name;
        std::string DisplayName;
        std::map<std::string, std::string> Identities; // by kind: device, facebook, apple
    };
    struct Refusal
    {
        int Code;
        std::string Message;
    };
    struct Call // one request in its parts
    {
        std::string Name;
        std::string Detail; // the kind of identity, or the board
        std::map<std::string, std::vector<std::string>> Query;
        Json Body;
        std::string User;
        bool HasWrongKey = false;

        std::string Get(const std::string& key) const { return Query.contains(key) ? Query.at(key).front() : ""; }
    };

    std::mutex _guard;
    std::string _how = "ok";
    std::map<std::string, std::string> _answers;
    int _left = -1; // requests until silence, when not below zero
    std::atomic<int> _silent = 0;
    std::atomic<std::int64_t> _time = 0; // while it is 0, the computer's
    std::vector<std::string> _mistakes;

    std::vector<Account> _accounts;
    std::map<std::string, std::string> _sessions; // their users, by refresh token
    std::map<std::string, Json> _objects;         // by owner, collection and key
    std::map<std::string, std::map<std::string, std::pair<std::int64_t, std::string>>> _boards;
    int _count = 0; // of accounts and tokens so far

    TestServer _server{[this](const Request& request) { return Answer(request); }}; // the last: it calls the others

    Reply Answer(const Request& request);
    Reply Serve(const Request& request, const Call& call);
    Call Read(const Request& request) const;
    static Reply Refuse(const Refusal& refusal);
    static void Demand(bool isRight, const std::string& what);

    Json Do(Call& call);
    Json SignIn(const Call& call);
    Json OpenSession(const Account& account, std::string refreshToken = "");
    std::int64_t GetTime() const { return _time ? _time.load() : std::time(nullptr); }
    std::string GetUser(const std::string& token) const;
    Json Link(const Call& call, bool links);
    Json WriteObjects(const Call& call);
    Json ReadObjects(const Call& call) const;
    Json DeleteObjects(const Call& call);
    Json WriteScore(const Call& call);
    Json ReadBoard(const Call& call) const;
    std::vector<Json> ListBoard(const std::string& board) const;
    static Json Describe(const Account& account);
    Account& Find(const std::string& user);
    void DeleteAccount(const std::string& user);
};
