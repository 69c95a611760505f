#pragma once

#include "LmxRecords.h"

#include "engine/core/Json.h"
#include "engine/world/Task.h"
#include "services/HttpClient.h"

#include <memory>

namespace ZQ_Lumiscape
{
class ConnectionContext;

// How a request ended.
struct WebResult
{
    enum class Kind
    {
        Success,
        ConnectionError,
        ProtocolError, // an answer, and a refusal
        DataError      // an answer that can't be read
    };
    Kind How = Kind::ConnectionError;
    int Status = 0;
    std::string Body;
    bool IsBanned = false; // the programme wants this member no longer

    bool IsGood() const { return How == Kind::Success; }
    bool IsUnauthorized() const { return Status == 401; }
    eLmxError ToError() const;

    // Turns into a DataError when the body is something else.
    template <class Record>
    Record Read()
    {
        Record record;
        if (IsGood() && !Json::Read(Body, record))
            How = Kind::DataError;
        return record;
    }
};

// The requests of the loyalty client. Each ends within ten seconds, none is repeated on the way, and none is logged.
class WebRequest
{
public:
    static void AddHeader(HttpRequest& request, const std::string& name, const std::string& value);

    // Of the API, as who holds the context's access token; with a body, it is JSON.
    static Task<WebResult> Ask(std::shared_ptr<ConnectionContext> context, std::string method, std::string path,
                               std::string body = "");
    using Form = std::vector<std::pair<std::string, std::string>>;
    static Task<WebResult> AskForToken(std::shared_ptr<ConnectionContext> context, Form form);

private:
    static Task<WebResult> Send(std::shared_ptr<ConnectionContext> context, HttpRequest request);
};
}
