/*
 * Turns the remembered kind of sign-in into a server session. NakamaAuthenticateAsync tries Apple
 * or Facebook with a token from _loginData or the adapter, and goes on to the device ID when that
 * gives no session or the account turns out to be deleted. The remembered kind, the linked kinds
 * and the user ID that a third party led to lie in the preferences, the device ID in the protected
 * store. IsGuest later compares the running session with that user ID, so both must be kept in
 * step.
 */
#include "NakamaAuthenticator.h"

#include "CopyMark.h"
#include "NakamaConstants.h"
#include "NakamaHandler.h"
#include "NakamaLogger.h"

#include "engine/core/Guard.h"
#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"
#include "game/common/json/SerializeJSON.h"
#include "services/Device.h"

#include <algorithm>

REGISTER_COMPONENT(QuorvNakama::NakamaAuthenticator)

namespace QuorvNakama
{
const char* NakamaAuthenticator::NameOfService(AuthTypes type)
{
    // Whatever isn't Facebook comes out as Apple, so it fits only these two kinds.
    return type == AuthTypes::FACEBOOK ? "Facebook" : "Apple";
}

void NakamaAuthenticator::OnCreated()
{
    _hub = Get<NakamaHandler>();
    TryInitLinkedAuthTypes();
    if (Preferences::GetInteger(NakamaConstants::DeletionAskedKey)) // an earlier version didn't note of which account
        Preferences::SetText(NakamaConstants::DeletionAskedKey, Common::CopyMark::GetAccount());
}

Task<std::optional<ServerSession>> NakamaAuthenticator::NakamaAuthenticateAsync(std::shared_ptr<GameServer> client,
                                                                                AuthTypes authType)
{
    // A running deletion keeps its status: SignInEnding resets any other to NONE, which would let
    // saves go on.
    if (_authStatus != AuthStatus::DELETING)
        _authStatus = AuthStatus::LOGGING;
    if (authType == AuthTypes::NONE)
        authType = GetAuthType();
    Session session;
    if (authType == AuthTypes::FACEBOOK || authType == AuthTypes::APPLE)
    {
        // Apple may know the player before he ever signs in here.
        const bool isNewToApple = authType == AuthTypes::APPLE && !Preferences::Has(NakamaConstants::ThirdPartyUserKey);
        session = co_await SignInWithThirdParty(client, authType, isNewToApple);
        // An Apple sign-in that fails may still reach the account by Facebook, if that was linked.
        // The remembered kind stays APPLE then.
        if (!session && authType == AuthTypes::APPLE && HasLinkedAuthType(AuthTypes::FACEBOOK))
            session = co_await SignInWithThirdParty(client, AuthTypes::FACEBOOK);
        // A later fall back to the device leaves this ID as it was, which is how IsGuest notices
        // that the player is in another account.
        if (session)
            Preferences::SetText(NakamaConstants::ThirdPartyUserKey, session->UserId);
        else if (isNewToApple)
            SetAndAddLinkedAuthType(AuthTypes::DEVICE);
    }
    else if (authType == AuthTypes::NONE || authType == AuthTypes::DEVICE)
        SetAndAddLinkedAuthType(AuthTypes::DEVICE);
    else
        co_return session;
    // Only a third party can have given a session by now. If its account has just been found
    // deleted, the device signs in instead.
    if (session)
    {
        const bool isDeleted = co_await FinishDeletion(client, *session);
        if (!isDeleted)
            co_return session;
    }
    // The device remembers the kind that failed, and tries it again at the next start.
    session = co_await SignInWithDevice(client);
    co_return session;
}

Task<std::optional<ServerSession>> NakamaAuthenticator::SignInWithDevice(std::shared_ptr<GameServer> client)
{
    const std::string id = GetDeviceId();
    // Once stored, this ID wins over Device::GetId() in GetDeviceId, so the player keeps his
    // account even if the device later reports another.
    if (Secrets::Get(NakamaConstants::DeviceIdKey) != id)
        Secrets::Set(NakamaConstants::DeviceIdKey, id);
    Session session = co_await client->SignInWithDevice(id, true);
    co_await FinishDeletion(client, *session);
    co_return session;
}

// Only into an account that has this identity already.
Task<std::optional<ServerSession>> NakamaAuthenticator::SignInWithThirdParty(std::shared_ptr<GameServer> client,
                                                                             AuthTypes type, bool mayBeUnknown)
{
    std::string token = _loginData[type];
    // A token handed over through SetLoginData goes before the adapter's.
    if (token.empty())
        token = GetThirdPartyAuthToken(type);
    if (token.empty())
    {
        NakamaLogger::LogError(LogParts::Authenticator,
                               fmt::format("Cannot authenticate with {} because there is no {} token",
                                           NameOfService(type), type == AuthTypes::APPLE ? "identity" : "access"));
        co_return Session{};
    }
    SetLoginData(type, token);
    Session session;
    try
    {
        // Only a ServerRefusal ends as an empty session. Another kind of exception leaves through
        // NakamaAuthenticateAsync too, and the device isn't tried.
        if (type == AuthTypes::FACEBOOK)
            session = co_await client->SignInWithFacebook(token, false, true);
        else
            session = co_await client->SignInWithApple(token, false);
    }
    catch (const ServerRefusal& refusal)
    {
        // NotFound is expected at a first Apple sign-in and stays out of the log. The Facebook
        // attempt after it leaves mayBeUnknown false, so there NotFound is logged.
        if (!mayBeUnknown || refusal.GrpcCode != ServerRefusal::NotFound)
            NakamaLogger::LogError(LogParts::Authenticator, fmt::format("Error authenticating with {}: {}",
                                                                        NameOfService(type), refusal.what()));
    }
    if (session && type == AuthTypes::FACEBOOK)
        TellOfFacebook();
    co_return session;
}

void NakamaAuthenticator::TellOfFacebook()
{
    // The loop runs over a copy because a callback may add or remove listeners. One removed
    // meanwhile is still called this time.
    for (const Listener& listener : std::vector(_onFacebookConnectAction))
        if (listener.Owner)
            Guard(listener.Callback, [] { return "A listener to the sign-in"; });
}

// What the device remembers

Common::AuthTypes NakamaAuthenticator::GetAuthType() const
{
    return static_cast<AuthTypes>(Preferences::GetInteger(NakamaConstants::AuthTypeKey));
}

void NakamaAuthenticator::SetAuthType(AuthTypes type)
{
    Preferences::SetInteger(NakamaConstants::AuthTypeKey, static_cast<int>(type));
}

bool NakamaAuthenticator::IsGuest() const
{
    const std::optional<ServerSession>& session = _hub->GetConnection().Session;
    return session && IsGuest(*session);
}

// With FACEBOOK remembered and "a" stored, a session of "b" is a guest's and one of "a" isn't.
// With DEVICE remembered the answer is false whatever the IDs.
bool NakamaAuthenticator::IsGuest(const ServerSession& session) const
{
    const AuthTypes type = GetAuthType();
    const std::string player = Preferences::GetText(NakamaConstants::ThirdPartyUserKey);
    const bool hasApple = type == AuthTypes::APPLE && !player.empty(); // or else he never signed in with it
    return (type == AuthTypes::FACEBOOK || hasApple) && session.UserId != player;
}

std::string NakamaAuthenticator::GetDeviceId() const
{
    const std::string known = Secrets::Get(NakamaConstants::DeviceIdKey);
    // An ID of nothing but spaces counts as missing, like an empty one.
    return known.find_first_not_of(' ') == std::string::npos ? Device::GetId() : known;
}

std::string NakamaAuthenticator::GetLoginData() const
{
    // Looks up the remembered kind, not the one that gave the session. It uses find because
    // operator[] would insert an entry and can't be called in a const method.
    const auto found = _loginData.find(GetAuthType());
    return found == _loginData.end() ? "" : found->second;
}

// Clears memory only: the preferences, the protected store and the listeners stay. The linked
// kinds are read again at the next HasLinkedAuthType.
void NakamaAuthenticator::ResetData()
{
    _authStatus = AuthStatus::NONE;
    _loginData.clear();
    _linkedAuthTypes.reset();
}

void NakamaAuthenticator::TryInitLinkedAuthTypes()
{
    if (_linkedAuthTypes)
        return;
    const std::string text = Preferences::GetText(NakamaConstants::LinkedAuthTypes);
    _linkedAuthTypes = text.empty() ? LinkedAuthTypes{} : Common::SerializeJSON::FromJson<LinkedAuthTypes>(text);
}

void NakamaAuthenticator::SetLinkedAuthTypes(const LinkedAuthTypes& data)
{
    _linkedAuthTypes = data;
    Preferences::SetText(NakamaConstants::LinkedAuthTypes, Common::SerializeJSON::ToJson(data, true));
}

bool NakamaAuthenticator::HasLinkedAuthType(AuthTypes type)
{
    TryInitLinkedAuthTypes();
    // The list holds names rather than enum numbers, so both the search and the adding go through
    // NameOf.
    return std::ranges::count(_linkedAuthTypes->LinkedAuthTypesList, NameOf(type)) > 0;
}

void NakamaAuthenticator::SetAndAddLinkedAuthType(AuthTypes type)
{
    SetAuthType(type);
    // This call also loads the list if need be, so the optional below has a value.
    if (HasLinkedAuthType(type))
        return;
    LinkedAuthTypes all = *_linkedAuthTypes;
    all.LinkedAuthTypesList.push_back(NameOf(type));
    SetLinkedAuthTypes(all);
}

void NakamaAuthenticator::AddListenerOnAuth(AuthTypes type, Ref<Referable> owner, std::function<void()> callback)
{
    // Listeners for other kinds are dropped without notice, as only a Facebook sign-in is told of.
    if (type == AuthTypes::FACEBOOK)
        _onFacebookConnectAction.push_back({std::move(owner), std::move(callback)});
}

void NakamaAuthenticator::RemoveListenerOnAuth(AuthTypes type, Ref<Referable> owner)
{
    // Sweeps out entries whose owner is gone as well, which TellOfFacebook merely skips.
    if (type == AuthTypes::FACEBOOK)
        std::erase_if(_onFacebookConnectAction,
                      [&](const Listener& one) { return !one.Owner || one.Owner.Id() == owner.Id(); });
}
}
