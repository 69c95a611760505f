#pragma once

#include "game/common/cloud/CloudServiceHandler.h"

namespace QuorvNakama
{
class NakamaAuthenticator;
class NakamaDataManager;
class NakamaLeaderboardManager;

// What is in hand of the way to the server. The player is signed in while there is a session.
struct NakamaGameConnection
{
    std::shared_ptr<GameServer> Client;
    std::optional<ServerSession> Session;
    std::optional<ServerAccount> Account;

    bool IsSignedIn() const { return Client && Session; }
};

// Finds the server, signs the player in and has his data compared with the server's copy. Whatever fails, the start ends,
// and the game goes on offline; from then on this looks for the server now and then, and renews the session.
//
// Its services are the components beside it.
class NakamaHandler : public Common::CloudServiceHandler
{
public:
    using Callback = std::function<void()>;

    Task<> Initialize() override;
    Task<> InitializeCloudServiceAsync(bool doTryRefresh);
    Task<OnlineState> HasInternetConnectionAsync();

    const NakamaGameConnection& GetConnection() const { return _connection; }
    bool IsOnline() const { return OnlineStatus == OnlineState::ONLINE; }
    bool IsPlayerSignedIn() const; // to his own account: what the device holds of him may be exchanged
    bool IsConnectedToAccount() const { return IsPlayerSignedIn() && _connection.Account; }
    std::string GetUsername() const override { return IsConnectedToAccount() ? _connection.Account->Username : ""; }
    std::string GetUserId() const override { return IsConnectedToAccount() ? _connection.Account->UserId : ""; }
    std::string GetUserJoinDate() const override
    {
        return IsConnectedToAccount() ? _connection.Account->CreateTime : "";
    }
    Task<StatusCode> ChangeUsername(std::string newName) override;
    // For developers: log a line on the account, and answer it; "" while there is none.
    std::string PrintProfile() const;
    std::string PrintThirdPartyLinks() const;
    DateTime GetServerTime() const; // the device's own while no server is known

    // Takes over this session, or renews the present one. False when no account follows.
    Task<bool> RefreshSessionAsync(std::optional<ServerSession> newSession);
    // Before each request: signs in again when the session can't be renewed much longer.
    Task<> HandleRefreshExpirationAsync();
    void ConnectAnew(); // as soon as the server can be reached
    void Logout();
    static void ForgetSecrets();

    Task<> RunConnectionCheckAsync(bool runContinuousCheck, Ref<Referable> source, Callback preCheckFailAction,
                                   Callback isOnlineAction, Callback firstCheckFailAction,
                                   bool attemptConnectOnSuccess) override;
    void StopConnectionCheck(Ref<Referable> source, Callback stopAction, bool checkSource) override;

    void OnCreated() override;
    void OnPaused(bool isPaused) override;
    void OnQuitting() override;

protected:
    // Before the player is signed in again on return to the game.
    virtual Task<> WaitForServices() { return Task<>::Of(); }

private:
    struct Waiting
    {
        Ref<Referable> Source;
        Callback Run;
        int Look; // that he has asked for
    };

    Ref<NakamaAuthenticator> _authenticator;
    Ref<NakamaDataManager> _dataManager;
    Ref<NakamaLeaderboardManager> _leaderboardManager;
    NakamaGameConnection _connection;
    bool _initializing = false;
    bool _isConnecting = false;
    bool _lockHandleRefreshExpiration = false;
    bool _focusAndPauseChanging = false;

    std::vector<Waiting> _isOnlineAction; // run once the server is reached
    RoutineHandle _connectionCheckCoroutine;
    std::uint64_t _connectionCheckCoroutineSource = 0;
    bool _connectsWhenReached = false;
    int _looks = 0; // for the server, so far
    int _latestLook = 0;
    std::string _latestRefusal; // of a look
    std::string _latestFailure; // of a sign-in
    float _connectionCheckTicker = 0;
    std::size_t _backgroundConnectionCheckTimerIndex = 0;

    bool CanInitialize() const { return !_initializing && !_connection.Session; }
    void FindServer();
    Task<> TryConnect(bool doTryRefresh);
    Task<> Connect(bool doTryRefresh);
    void SetAccount(const std::optional<ServerAccount>& account);
    Task<std::optional<ServerSession>> RestoreSession();
    Task<ServerSession> SignIn(std::shared_ptr<GameServer> client);
    Task<> ShowAsOnline(ServerSession session);
    Task<> SetInitStatus(bool success);
    Task<> TakeNewSession();
    Task<std::optional<ServerSession>> ReplaceSession(ServerSession ended);
    Task<bool> Reauthenticate();
    Routine LockHandleRefreshExpiration();
    static void StoreTokens(const ServerSession& session);

    static void Call(const Ref<Referable>& source, const Callback& action);
    void StartBackgroundCheck(Ref<Referable> source, Callback firstFailAction, bool attemptConnectOnSuccess);
    bool MustConnect() const;
    Task<> WaitUntilConnected();
    Routine ConnectionCheckRunner(Ref<Referable> source, Callback firstFailAction);
    Task<> OnConnectionReachedAsync(Ref<Referable> source, bool attemptConnectOnSuccess, bool forceStopConnectionCheck);
    Task<> ComeBack();

    WATCH(OnlineStatus, Initialized, _initializing, _backgroundConnectionCheckTimerIndex)
};
}
