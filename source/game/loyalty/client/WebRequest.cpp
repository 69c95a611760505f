/*
 * Builds the requests to the loyalty API and to its token address, and turns each answer into a
 * WebResult. Ask and AskForToken differ in address, authorization and body; both hand over to
 * Send, which waits for the answer and turns an exception into a connection error. Send also marks
 * the shared context when the answer reports a ban, and ToError translates the result for the
 * callbacks.
 */
#include "WebRequest.h"

#include "ConnectionContext.h"
#include "LMX.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "services/LoyaltyServer.h"

namespace ZQ_Lumiscape
{
namespace
{
constexpr int Forbidden = 403;

// A ban is a 403 whose JSON body has the code "banned"; a 403 without it stays an ordinary
// refusal.
bool SaysBanned(const HttpAnswer& answer)
{
    const auto body = answer.Status == Forbidden ? Json::ReadMembers(answer.Body) : std::nullopt;
    return body && body->contains("code") && body->at("code") == "banned";
}
}

eLmxError WebResult::ToError() const
{
    // Comes before How, because a ban arrives as a refusal and would otherwise be reported as
    // BAD_PROTOCAL.
    if (IsBanned)
        return eLmxError::ACCOUNT_BANNED;
    switch (How)
    {
    case Kind::Success: return eLmxError::SUCCESS;
    case Kind::ProtocolError: return eLmxError::BAD_PROTOCAL;
    // Takes in DataError too, so an unreadable answer is reported like a lost connection.
    default: return eLmxError::BAD_CONNECTION;
    }
}

void WebRequest::AddHeader(HttpRequest& request, const std::string& name, const std::string& value)
{
    std::string line = name + ": " + value;
    std::erase_if(line, [](unsigned char letter) { return letter < ' '; }); // a line of its own would be another header
    request.Headers.push_back(std::move(line));
}

Task<WebResult> WebRequest::Ask(SharedContext context, std::string method, std::string path, std::string body)
{
    HttpRequest request;
    request.Method = std::move(method);
    request.Address = LMX::GetApiURL() + path;
    AddHeader(request, "Authorization", "Bearer " + context->AccessToken);
    // Has to look at the body before the next line moves it away.
    context->FillCommonWebRequestHeaders(request, !body.empty());
    request.Body = std::move(body);
    return Send(std::move(context), std::move(request));
}

Task<WebResult> WebRequest::AskForToken(SharedContext context, Form form)
{
    HttpRequest request;
    request.Method = "POST";
    request.Address = LMX::GetTokenApiURL();
    AddHeader(request, "Authorization", "Basic " + context->GetBase64Auth());
    context->FillCommonWebRequestHeaders(request, false);
    // Only the values are escaped, so the names must be fit for a form as they are.
    for (const auto& [name, value] : form)
        request.Body += (request.Body.empty() ? "" : "&") + name + "=" + HttpClient::Escape(value);
    return Send(std::move(context), std::move(request));
}

Task<WebResult> WebRequest::Send(SharedContext context, HttpRequest request)
{
    request.IsRepeatable = false; // points would be credited twice
    WebResult result;
    // The context is shared and may serve a new login by the time the answer comes; the count
    // taken before the wait keeps an old ban from marking the new member.
    const int login = context->LoginCount;
    try
    {
        HttpAnswer answer = co_await LoyaltyServer::Send(std::move(request));
        result.How = answer.IsGood() ? WebResult::Kind::Success : WebResult::Kind::ProtocolError;
        result.Status = answer.Status;
        // Reads the body, so it has to come before the move below.
        result.IsBanned = SaysBanned(answer);
        result.Body = std::move(answer.Body);
    }
    catch (const std::exception& error)
    {
        Log::Warning("The loyalty programme can't be asked: {}", error.what());
        result.How = WebResult::Kind::ConnectionError;
    }
    if (result.IsBanned && context->LoginCount == login)
        context->UserBanned = true;
    co_return result;
}
}
