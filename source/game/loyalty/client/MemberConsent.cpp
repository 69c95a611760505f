/*
 * Fetches the programme's documents into the context and later sends the member's agreement to
 * them. GetMemberConsents has to succeed first: without documents SendMemberConsentsAccepted makes
 * no request and reports the error of an empty result. Both work on the context they are given,
 * whose account number goes into the address of the agreement.
 */
#include "MemberConsent.h"

#include "ConnectionContext.h"
#include "WebRequest.h"

#include "engine/world/Clock.h"
#include "game/common/time/DateTimeFormatExtensions.h"

namespace ZQ_Lumiscape
{
Routine MemberConsent::GetMemberConsents(SharedContext context)
{
    WebResult result =
        co_await WebRequest::Ask(context, "GET",
                                 "content/consent-document?language=en&document="
                                 "%5B%22Pravix%20Terms%20and%20Conditions%22%2C%22Pravix%20Privacy%20Policy%22%5D");
    // The answer is a bare list, and MemberConsentData needs it under a name.
    result.Body = "{\"consents\":" + result.Body + "}";
    const auto documents = result.Read<MemberConsentData>();
    if (result.IsGood())
        context->MemberConsentData = documents;
}

Routine MemberConsent::SendMemberConsentsAccepted(SharedContext context, BasicLmxCallback callback)
{
    if (!context)
        co_return;
    WebResult result;
    if (context->MemberConsentData)
    {
        const std::string now = DateTimeFormatExtensions::ToString(Clock::GetUtcNow(), "M/d/yyyy h:mm:ss tt");
        std::string body;
        // By reference, so the documents in the context are marked as agreed too, before the
        // service has answered.
        for (ConsentInformation& consent : context->MemberConsentData->consents)
        {
            consent.agreedProperty = "Velmora Tales";
            consent.agreedChannel = "ZQT";
            consent.agreedDateTime = now;
            consent.agreed = true;
            // Written as the base type, which leaves out the fields that ConsentInformation adds.
            body += (body.empty() ? "" : ",") + Json::Write<ConsentShortInformation>(consent);
        }
        result = co_await WebRequest::Ask(
            context, "PUT", "account/" + HttpClient::Escape(context->UserAccountNumber) + "/consent", "[" + body + "]");
    }
    if (callback)
        callback(result.ToError());
}
}
