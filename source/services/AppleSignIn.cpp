#include "AppleSignIn.h"

#include "Device.h"
#include "engine/core/Fields.h"
#include "engine/world/Phases.h"

NAMES(AppleSignIn::CredentialState, Revoked, Authorized, NotFound, Transferred)

namespace
{
StandIn appleService("apple");
std::string latestRevocation;
Action<std::string> credentialsRevoked;

// Subscribers are dropped as well, so they have to subscribe again after a reset.
AT_START(Phases::AddReset(
    []
    {
        latestRevocation.clear();
        credentialsRevoked.Clear();
    }));

AppleSignIn::Credential MakeCredential()
{
    return {appleService.GetAnswer("Credential", "AppleIDCredential"), "apple-user-of-" + Device::GetId(),
            appleService.GetAnswer("Token", "apple-of-" + Device::GetId())};
}
}

AppleSignIn::Error::Error(const Verdict& verdict)
    : std::runtime_error(verdict.How == Verdict::Kind::Refused ? "The player was not let in"
                                                               : "The service can't be reached"),
      Code(verdict.How == Verdict::Kind::Refused ? "Canceled" : "Failed")
{
}

bool AppleSignIn::IsSupported()
{
    return !appleService.GetAnswer("Supported").empty();
}

Task<AppleSignIn::Credential> AppleSignIn::LogIn()
{
    const Verdict verdict = co_await appleService.Ask();
    if (!verdict)
        throw Error(verdict);
    co_return MakeCredential();
}

Task<AppleSignIn::Credential> AppleSignIn::QuickLogIn()
{
    const Verdict verdict = co_await appleService.Ask();
    // A good verdict without a "QuickLogin" answer is turned into a refusal, so the caller gets
    // the code "Canceled" and not "Failed".
    if (!verdict || appleService.GetAnswer("QuickLogin").empty())
        throw Error(verdict ? Verdict{Verdict::Kind::Refused} : verdict);
    co_return MakeCredential();
}

Task<AppleSignIn::CredentialState> AppleSignIn::GetCredentialState(std::string)
{
    const Verdict verdict = co_await appleService.Ask();
    if (!verdict)
        throw Error(verdict);
    // An answer that names no state counts as NotFound.
    co_return ValueOf<CredentialState>(appleService.GetAnswer("State", "Authorized"))
        .value_or(CredentialState::NotFound);
}

Action<std::string>& AppleSignIn::CredentialsRevoked()
{
    return credentialsRevoked;
}

void AppleSignIn::Update()
{
    const std::string reason = appleService.GetAnswer("Revoke");
    // The exchange stands first so that an emptied reason is remembered too. "x" is reported once
    // however often Update runs, and again only after the answer was something else in between.
    if (reason != std::exchange(latestRevocation, reason) && !reason.empty())
        credentialsRevoked(reason);
}
