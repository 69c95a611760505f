#pragma once

#include "Request.h"
#include "engine/core/DateTime.h"
#include "engine/world/Task.h"

#include <optional>
#include <string>
#include <vector>

struct HttpRequest
{
    std::string Method = "GET";
    std::string Address; // may hold keys: never logged
    std::vector<std::string> Headers;
    std::string User; // signs in with this name and no password
    std::string Body;
    std::string BodyType = "application/json";
    double Limit = 10; // seconds, repetitions included
    std::size_t LongestAnswer = 4 << 20;
    bool IsRepeatable = true; // it does no harm when the server gets it twice
};

struct HttpAnswer
{
    int Status = 0;
    std::string Body;
    std::optional<DateTime> ServerTime;

    bool IsGood() const { return Status >= 200 && Status < 300; }
};

// The way to every real service. Requests run beside the game and hold up no frame. Whatever the server answers is an
// answer, refusals too; without one, the task fails with an error of Request.h, or another when the connection broke.
// Lost connections and faults of the server are tried again, silence is not.
class HttpClient
{
public:
    static Task<HttpAnswer> Send(HttpRequest request, Cancellation cancellation = {});
    // For a part of an address.
    static std::string Escape(const std::string& text);
};
