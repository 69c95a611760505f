#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A small server on this computer that hears one request on each connection and answers as the test says.
class TestServer
{
public:
    struct Request
    {
        std::string Line; // "GET /v2/account"
        std::string Head; // in lower case but for the values
        std::string Body;

        std::string GetHeader(const std::string& name) const;
    };
    struct Reply
    {
        enum Kind
        {
            Answered,
            Cut,    // the connection ends where the answer should come
            Silent, // nothing comes, and the connection stays
            Kept    // answered, and stays open
        };
        int Status = 200;
        std::string Body = "{}";
        Kind How = Answered;
        std::string Headers;
    };
    using Answer = std::function<Reply(const Request&)>;

    static std::string ToBase64(const std::string& text);
    // A token as the game's server makes them: no padding, and two letters of their own.
    static std::string MakeToken(const std::string& claims);
    static Reply OpenSocket(const Request& request);

    explicit TestServer(Answer answer); // called on other threads, one request at a time
    ~TestServer();
    TestServer(const TestServer&) = delete;
    TestServer& operator=(const TestServer&) = delete;

    std::string GetAddress() const { return "http://127.0.0.1:" + std::to_string(_port); }
    std::vector<Request> TakeRequests();
    int CountKept() const { return _kept; } // connections that stay and whose other end is still there

private:
    Answer _answer;
    int _listener = -1;
    int _port = 0;
    std::atomic<bool> _isEnding = false;
    std::atomic<int> _kept = 0;
    std::mutex _guard;
    std::vector<Request> _requests;
    std::vector<std::jthread> _visitors;
    std::jthread _door;

    void Welcome();
    void Serve(int visitor);
    void StayWith(int visitor);
};
