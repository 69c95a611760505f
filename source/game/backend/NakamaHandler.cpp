/*
 * Keeps the game's one connection: it checks that the server answers, signs in or restores a
 * session, reads the account and stores the tokens. The client, session and account lie together
 * in _connection, which the other services read through GetConnection. A start runs from
 * InitializeCloudServiceAsync through TryConnect and Connect to SetInitStatus, which ends it
 * whether it succeeded or not. Later, requests call HandleRefreshExpirationAsync first, and the
 * client calls ReplaceSession when a session has ended; both lead to TakeNewSession. Since these
 * are coroutines that interleave at their waits, flags keep two sign-ins apart, and results are
 * checked against _connection after a wait.
 */
#include "NakamaHandler.h"

#include "MetaGameManager.h"
#include "NakamaAuthenticator.h"
#include "NakamaConstants.h"
#include "NakamaDataManager.h"
#include "NakamaLeaderboardManager.h"
#include "NakamaLogger.h"

#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"
#include "engine/world/Clock.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/common/analytics/AnalyticsManager.h"

REGISTER_COMPONENT(QuorvNakama::NakamaHandler)

namespace QuorvNakama
{
namespace
{
constexpr double HealthCheckLimit = 5; // seconds
// Seconds after a successful renewal during which no further one is begun, so a session that seems
// ended again at once doesn't cause a chain of sign-ins.
constexpr double ReauthenticationPause = 60;
}

void NakamaHandler::OnCreated()
{
    // A second handler removes itself before it has touched the instance or the services, so the
    // first one keeps its connection.
    if (Instance && Instance != this)
        return GetObject().Destroy();
    Instance = this;
    GetObject().MakePersistent();
    _authenticator = Get<NakamaAuthenticator>();
    _dataManager = Get<NakamaDataManager>();
    _leaderboardManager = Get<NakamaLeaderboardManager>();
    AuthenticationService = _authenticator;
    CloudIOService = _dataManager;
    LeaderboardService = _leaderboardManager;
}

bool NakamaHandler::IsPlayerSignedIn() const
{
    return IsOnline() && _connection.IsSignedIn() && !_authenticator->IsGuest();
}

// The start

Task<> NakamaHandler::Initialize()
{
    // SetInitStatus sets Initialized after a failed start too, so calling this again doesn't
    // repeat the start; looking for the server is then left to the background check.
    if (!Initialized)
        co_await InitializeCloudServiceAsync(true);
}

Task<> NakamaHandler::InitializeCloudServiceAsync(bool doTryRefresh)
{
    if (!CanInitialize())
        co_return;
    // Set before the first wait. A second call that arrives during the health check is turned away
    // by CanInitialize instead of replacing the client.
    _initializing = true;
    FindServer();
    const OnlineState found = co_await HasInternetConnectionAsync();
    OnlineStatus = found;
    if (IsOnline())
    {
        co_await TryConnect(doTryRefresh);
        // TryConnect returns at once when another caller is already connecting. The wait then
        // lasts until that caller's SetInitStatus has ended the start, so the status read below is
        // the final one.
        const Until hasEnded{[this] { return Initialized; }}; // who asked for the server meanwhile may connect too
        co_await hasEnded;
    }
    else
        co_await SetInitStatus(false);
    // Reached offline in two ways, by a failed health check or by a failed sign-in, since
    // SetInitStatus(false) marks both as offline. The running check is tested so that it isn't
    // started twice.
    if (!IsOnline() && !_connectionCheckCoroutine.IsRunning())
        StartBackgroundCheck(this, {}, true);
}

void NakamaHandler::FindServer()
{
    _connection.Client = GameServer::Connect();
    // The callback holds a Ref and tests it before use, because the client is shared and can
    // outlast this component. Without a handler it answers none, meaning that there is no other
    // session to go on with.
    _connection.Client->WhenSessionEnds(
        [hub = Ref<NakamaHandler>(this)](ServerSession ended)
        { return hub ? hub->ReplaceSession(std::move(ended)) : Task<std::optional<ServerSession>>::Of({}); });
}

Task<Common::CloudServiceHandler::OnlineState> NakamaHandler::HasInternetConnectionAsync()
{
    // After Logout there is no client, so a look for the server makes a new one here.
    if (!_connection.Client)
        FindServer();
    try
    {
        co_await _connection.Client->Call("healthcheck", {}, HealthCheckLimit);
    }
    catch (const ServerRefusal& refusal) // its keys may be set wrong: said once, for it is asked again and again
    {
        // std::exchange stores the new text and hands back the former: the refusals A, A, B are
        // logged as A and B.
        if (std::exchange(_latestRefusal, refusal.what()) != refusal.what())
            NakamaLogger::LogFailure(LogParts::Handler, "The server refuses this game: ", refusal);
        co_return OnlineState::OFFLINE;
    }
    catch (const std::exception&)
    {
        co_return OnlineState::OFFLINE;
    }
    co_return OnlineState::ONLINE;
}

// Turns the outcome of Connect into a status and lets no std::exception from it out. Where Connect
// leaves early because the player has come to another account meanwhile, that counts as connected.
Task<> NakamaHandler::TryConnect(bool doTryRefresh)
{
    // What is left on the device of a deleted account must not become a new one. After it, the next start finds the server.
    if (!_connection.Client || _authenticator->GetAuthStatus() == Common::AuthStatus::DELETING)
        co_return;
    // Sets the flag and reads its former value in one step, with no wait between, so two callers
    // can't both get past.
    if (std::exchange(_isConnecting, true))
        co_return;
    bool isConnected = false;
    try
    {
        co_await Connect(doTryRefresh);
        isConnected = true;
    }
    catch (const std::exception& error) // it is tried again and again
    {
        if (std::exchange(_latestFailure, error.what()) != error.what())
            NakamaLogger::LogFailure(LogParts::Handler, "Could not CREATE session: ", error);
    }
    // Stands after the try block because a handler can't wait. The flag is released after this, so
    // no second attempt begins while the data manager is still at its Init.
    co_await SetInitStatus(isConnected);
    _isConnecting = false;
}

// Gathers session and account in local variables and writes them to _connection after the last
// wait. If the player logs out or changes accounts in between, the finished sign-in is dropped
// rather than laid over his choice.
Task<> NakamaHandler::Connect(bool doTryRefresh)
{
    // Held by its own pointer, so it lives on through a Logout; comparing it with the member later
    // shows that one took place.
    const std::shared_ptr<GameServer> client = _connection.Client;
    const std::string former = _connection.Session ? _connection.Session->UserId : "";
    std::optional<ServerSession> session;
    // A session is worth restoring only for a kind of sign-in whose token is known. The device just signs in again. And
    // whoever signs in finds out what became of a deletion.
    if (doTryRefresh && !_authenticator->GetLoginData().empty() && !_authenticator->IsDeletionUnclear())
        session = co_await RestoreSession();
    if (!session)
    {
        session = co_await SignIn(client);
        session = co_await client->RefreshSession(*session);
    }
    // A refusal leaves the account empty, and the player is signed in without one, so
    // IsConnectedToAccount stays false. Other exceptions leave Connect and make the whole attempt
    // fail.
    std::optional<ServerAccount> account;
    try
    {
        account = co_await client->ReadAccount(*session);
    }
    catch (const ServerRefusal& refusal)
    {
        NakamaLogger::LogError(LogParts::Handler, fmt::format("Error getting user account: {}", refusal.what()));
    }
    // Meanwhile the player may have asked for his account to be deleted, or be through with it.
    if (_connection.Client != client || _authenticator->GetAuthStatus() == Common::AuthStatus::DELETING)
        throw std::runtime_error("the account is being deleted");
    // With no session at the beginning former is "", so a session of user "u7" found here differs
    // and is kept. The same user's session, renewed meanwhile, is replaced.
    if (_connection.Session && _connection.Session->UserId != former) // or have come to another one himself
        co_return;
    StoreTokens(*session);
    ShowAsOnline(*session);
    _connection.Session = session;
    SetAccount(account);
    // An account that could be read still exists, so the note that its deletion was asked for is
    // out of date. Without an account the note stays for the next sign-in.
    if (account)
        Preferences::Delete(NakamaConstants::DeletionAskedKey);
}

void NakamaHandler::SetAccount(const std::optional<ServerAccount>& account)
{
    _connection.Account = account;
    if (account && MetaGameManager::Instance)
        MetaGameManager::Instance->InitMetaGame(*account);
}

// None when the tokens are of no use any more, or a guest's.
Task<std::optional<ServerSession>> NakamaHandler::RestoreSession()
{
    const std::string token = Secrets::Get(NakamaConstants::AuthTokenKey);
    const std::string refreshToken = Secrets::Get(NakamaConstants::RefreshTokenKey);
    std::optional<ServerSession> session;
    if (!token.empty())
        session = _connection.Client->RestoreSession(token, refreshToken);
    if (!session || _authenticator->IsGuest(*session))
        co_return std::optional<ServerSession>{};
    try
    {
        session = co_await _connection.Client->RefreshSession(*session);
        // The tokens are stored one after the other: a game killed in between left those of two accounts.
        if (_authenticator->IsGuest(*session))
            session.reset();
    }
    catch (const ServerRefusal&)
    {
        // A refusal means that the tokens are spent, and Connect signs in anew. Other exceptions
        // pass through, so a broken connection fails the attempt instead of leading to another
        // sign-in.
        session.reset();
    }
    co_return session;
}

Task<ServerSession> NakamaHandler::SignIn(std::shared_ptr<GameServer> client)
{
    // Lives to the end of the coroutine, so its destructor runs after the sign-in whether that
    // returns or throws.
    const SignInEnding ending{_authenticator};
    const std::optional<ServerSession> session =
        co_await _authenticator->NakamaAuthenticateAsync(client, Common::AuthTypes::NONE);
    // Both callers treat a failed sign-in in a catch block, so an empty answer is made an
    // exception too.
    if (!session)
        throw std::runtime_error("there is no such kind of sign-in");
    co_return *session;
}

// Nothing waits for this.
Task<> NakamaHandler::ShowAsOnline(ServerSession session)
{
    // With nobody waiting, an exception would reach no one, so it ends here. The player stays
    // signed in without the socket.
    try
    {
        co_await _connection.Client->OpenSocket(session);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Handler, "Error connecting socket: ", error);
    }
}

// The status is set before Init so that the data manager can see whether there is a server. The
// two flags follow after it, because those who wait on them expect the data to be through its
// start as well.
Task<> NakamaHandler::SetInitStatus(bool success)
{
    OnlineStatus = success ? OnlineState::ONLINE : OnlineState::OFFLINE;
    co_await _dataManager->Init();
    _initializing = false;
    Initialized = true;
}

// The session

void NakamaHandler::StoreTokens(const ServerSession& session)
{
    // The stored value is compared first, so an unchanged token costs no write;
    // RefreshSessionAsync may pass the same session here twice.
    for (const auto& [key, token] : {std::pair(NakamaConstants::AuthTokenKey, session.Token),
                                     std::pair(NakamaConstants::RefreshTokenKey, session.RefreshToken)})
        if (Secrets::Get(key) != token)
            Secrets::Set(key, token);
}

DateTime NakamaHandler::GetServerTime() const
{
    return _connection.Client ? _connection.Client->GetUtcNow() : Clock::GetUtcNow();
}

// Works in two ways. Without an argument it renews the present session and then reads its account;
// with one it reads that session's account first and takes over both together, so a failed reading
// leaves the former session, account and tokens in place.
Task<bool> NakamaHandler::RefreshSessionAsync(std::optional<ServerSession> newSession)
{
    const std::shared_ptr<GameServer> client = _connection.Client;
    if (!client || (!newSession && !_connection.Session))
        co_return false;
    // Empty for a takeover, where another user is to be expected and a changed client is the sole
    // sign of having left. When renewing "u1", a session of "u2" found after a wait also stops the
    // work.
    const std::string renewed = newSession ? "" : _connection.Session->UserId;
    // Meanwhile the player may have deleted his account, or come to another one.
    const auto hasLeft = [&]
    { return _connection.Client != client || (!renewed.empty() && _connection.Session->UserId != renewed); };
    try
    {
        if (!newSession)
        {
            newSession = co_await client->RefreshSession(*_connection.Session);
            if (hasLeft())
                co_return false;
            // Put in place before the account is read: should that reading fail, the connection
            // and the stored tokens already hold the session that is still valid.
            _connection.Session = newSession; // the former one has ended
            StoreTokens(*newSession);
        }
        // Into another account only as a whole.
        const ServerAccount account = co_await client->ReadAccount(*newSession);
        // Checked a second time because reading the account was another wait.
        if (hasLeft())
            co_return false;
        _connection.Session = newSession;
        SetAccount(account);
        StoreTokens(*newSession);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Handler, "Failed to refresh session. Message: ", error);
        co_return false;
    }
    co_return true;
}

Task<> NakamaHandler::HandleRefreshExpirationAsync()
{
    // Both flags together mean that TakeNewSession is running. A first start sets _initializing
    // alone, and a request then falls through to the next test and returns at once.
    if (_initializing && _lockHandleRefreshExpiration) // another request has begun it, and the old session is of no use
    {
        const Until hasEnded{[this] { return !_initializing; }};
        co_await hasEnded;
        co_return;
    }
    // The minute is a margin for the request that follows. At 12:00:00 the session is asked about
    // 12:01:00, so one renewable until 12:00:30 is replaced now, while one renewable until
    // 12:05:00 is kept.
    if (!IsOnline() || !_connection.Session || _initializing || !Initialized || _lockHandleRefreshExpiration ||
        !_connection.Session->HasRefreshExpired(GetServerTime() + TimeSpan::FromMinutes(1)))
        co_return;
    co_await TakeNewSession();
}

// For a request that found the session ended.
Task<std::optional<ServerSession>> NakamaHandler::ReplaceSession(ServerSession ended)
{
    // The refresh token tells whether the ended session is still the one in hand. If two requests
    // find session A ended and the first has brought B, the second no longer matches and gets B
    // without signing in again.
    const auto isPresent = [&]
    { return _connection.Session && _connection.Session->RefreshToken == ended.RefreshToken; };
    if (isPresent() && _initializing && _lockHandleRefreshExpiration)
    {
        const Until hasEnded{[this] { return !_initializing; }};
        co_await hasEnded;
    }
    else if (isPresent() && Initialized && !_initializing && !_lockHandleRefreshExpiration &&
             _authenticator->GetAuthStatus() != Common::AuthStatus::DELETING)
        co_await TakeNewSession();
    // If the ended session is still present, no new one could be had and the answer is none.
    // Otherwise it is what the connection holds now, which is also none after a Logout.
    co_return isPresent() ? std::nullopt : _connection.Session;
}

// Raises both flags before its first wait, so requests arriving meanwhile wait for this sign-in
// instead of beginning their own. On success the lock outlasts the work by ReauthenticationPause;
// on failure it is released at once and the game is marked offline.
Task<> NakamaHandler::TakeNewSession()
{
    _initializing = true;
    _lockHandleRefreshExpiration = true;
    Initialized = false;
    const bool isSignedIn = co_await Reauthenticate();
    _initializing = false;
    Initialized = true;
    if (isSignedIn)
        StartRoutine(LockHandleRefreshExpiration());
    else
    {
        OnlineStatus = OnlineState::OFFLINE;
        _lockHandleRefreshExpiration = false;
    }
}

Task<bool> NakamaHandler::Reauthenticate()
{
    try
    {
        const ServerSession session = co_await SignIn(_connection.Client);
        // Signing in yields just a session; this reads the account and puts both into the
        // connection. It logs its own failure and answers false, so the handler below is for
        // SignIn.
        const bool isRefreshed = co_await RefreshSessionAsync(session);
        co_return isRefreshed;
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Handler, "Could not CREATE session: ", error);
    }
    co_return false;
}

Routine NakamaHandler::LockHandleRefreshExpiration()
{
    co_await Seconds{ReauthenticationPause};
    _lockHandleRefreshExpiration = false;
}

void NakamaHandler::Logout()
{
    // The client goes too, not just the session. Connect and RefreshSessionAsync, if under way,
    // find a different client after their wait and give up their result.
    _connection = {};
    ForgetSecrets();
}

void NakamaHandler::ForgetSecrets()
{
    for (const char* key :
         {NakamaConstants::DeviceIdKey, NakamaConstants::AuthTokenKey, NakamaConstants::RefreshTokenKey})
        Secrets::Delete(key);
}

Task<Common::CloudServiceHandler::StatusCode> NakamaHandler::ChangeUsername(std::string newName)
{
    // A guest ends here as well, since IsConnectedToAccount asks for a player signed in to his own
    // account.
    if (!IsConnectedToAccount())
        co_return StatusCode::OTHER;
    co_await HandleRefreshExpirationAsync();
    try
    {
        co_await _connection.Client->Rename(*_connection.Session, newName, newName);
    }
    catch (const ServerRefusal&)
    {
        // FAIL is kept for the server's own refusal of the name; the other failures answer OTHER.
        co_return StatusCode::FAIL;
    }
    catch (const std::exception&) // nobody has said that the name is taken
    {
        co_return StatusCode::OTHER;
    }
    // The server has the name; what else fails is made up for later.
    co_await RefreshSessionAsync(std::nullopt);
    // The two parts are joined into one value: user "u1" renamed to "Mara" is sent as "u1_Mara".
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendSyncId(Common::AnalyticParams::CHANGE_USERNAME,
                                                       GetUserId() + "_" + newName);
    // The name is already changed on the server, so a failure here is logged and the answer is
    // still SUCCESS.
    try
    {
        co_await _leaderboardManager->UpdateAllGlobalBoards();
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Handler, "The boards still show the old name: ", error);
    }
    co_return StatusCode::SUCCESS;
}

// For developers

std::string NakamaHandler::PrintProfile() const
{
    if (!IsConnectedToAccount())
        return "";
    const std::string line = fmt::format("username: {}, userId: {}", GetUsername(), GetUserId());
    Log::Info("{}", line);
    return line;
}

std::string NakamaHandler::PrintThirdPartyLinks() const
{
    if (!IsConnectedToAccount())
        return "";
    const ServerAccount& account = *_connection.Account;
    // The ids themselves stay out of the log: a filled Facebook id and an empty Apple id give
    // "[Facebook: true, Apple: false]".
    const std::string line = fmt::format("This user is linked to [Facebook: {}, Apple: {}]",
                                         !account.FacebookId.empty(), !account.AppleId.empty());
    Log::Info("{}", line);
    return line;
}
}
