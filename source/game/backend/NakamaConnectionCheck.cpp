// How the game finds back to the server: when something asks for it, from time to time, and when the player returns.

#include "NakamaAuthenticator.h"
#include "NakamaDataManager.h"
#include "NakamaHandler.h"

#include "engine/core/Guard.h"
#include "engine/world/Clock.h"

#include <algorithm>

namespace QuorvNakama
{
namespace
{
constexpr float BACKGROUND_CONNECTION_CHECK_TIMERS[] = {5, 5, 10, 10, 15, 30, 60}; // seconds between looks
constexpr float AtOnce = 9999;
}

void NakamaHandler::Call(const Ref<Referable>& source, const Callback& action)
{
    if (source && action)
        Guard(action, [] { return "An answer to the connection check"; });
}

// The server is looked for at once, also while that happens from time to time: it may be there again.
Task<> NakamaHandler::RunConnectionCheckAsync(bool runContinuousCheck, Ref<Referable> source,
                                              Callback preCheckFailAction, Callback isOnlineAction,
                                              Callback firstCheckFailAction, bool attemptConnectOnSuccess)
{
    const int look = ++_looks;
    if (isOnlineAction)
        _isOnlineAction.push_back({source, isOnlineAction, look});
    const OnlineState found = co_await HasInternetConnectionAsync();
    if (look > _latestLook) // else one that began later has ended before
    {
        _latestLook = look;
        OnlineStatus = found;
    }
    if (IsOnline())
    {
        if (isOnlineAction)
            co_await WaitUntilConnected();
        co_await OnConnectionReachedAsync(source, attemptConnectOnSuccess, false);
        co_return;
    }
    const bool isWaiting = std::ranges::count(_isOnlineAction, look, &Waiting::Look) > 0;
    if (isOnlineAction && !isWaiting) // he has left meanwhile
        co_return;
    const bool isLookedFor = _connectionCheckCoroutine.IsRunning();
    Call(source, isLookedFor && runContinuousCheck && firstCheckFailAction ? firstCheckFailAction : preCheckFailAction);
    if (!runContinuousCheck)
        std::erase_if(_isOnlineAction, [look](const Waiting& one) { return one.Look == look; });
    else if (isLookedFor)
        _connectsWhenReached = _connectsWhenReached || attemptConnectOnSuccess;
    else
        StartBackgroundCheck(source, firstCheckFailAction, attemptConnectOnSuccess);
}

void NakamaHandler::StartBackgroundCheck(Ref<Referable> source, Callback firstFailAction, bool attemptConnectOnSuccess)
{
    _connectionCheckTicker = 0;
    _connectionCheckCoroutineSource = source.Id();
    _connectsWhenReached = attemptConnectOnSuccess;
    _connectionCheckCoroutine = StartRoutine(ConnectionCheckRunner(source, firstFailAction));
}

// Whoever signs in finds out what became of a deletion.
bool NakamaHandler::MustConnect() const
{
    return !_connection.Session || !_connection.Account || _authenticator->IsDeletionUnclear();
}

// Until that works, nothing is saved.
void NakamaHandler::ConnectAnew()
{
    OnlineStatus = OnlineState::OFFLINE;
    if (!_connectionCheckCoroutine.IsRunning())
        StartBackgroundCheck(this, {}, true);
    _connectsWhenReached = true;
    _connectionCheckTicker = AtOnce;
}

void NakamaHandler::StopConnectionCheck(Ref<Referable> source, Callback stopAction, bool checkSource)
{
    std::erase_if(_isOnlineAction, [&](const Waiting& one) { return !one.Source || one.Source.Id() == source.Id(); });
    if (!_connectionCheckCoroutine.IsRunning() || (checkSource && source.Id() != _connectionCheckCoroutineSource))
        return;
    Call(source, stopAction);
    _connectionCheckTicker = 0;
    _backgroundConnectionCheckTimerIndex = 0;
    _connectionCheckCoroutineSource = 0;
    _isOnlineAction.clear();
    StopRoutine(std::exchange(_connectionCheckCoroutine, {}));
}

// A server that is there may still fail to let the player in.
Routine NakamaHandler::ConnectionCheckRunner(Ref<Referable> source, Callback firstFailAction)
{
    while (!IsOnline())
    {
        if (_connectionCheckTicker >= BACKGROUND_CONNECTION_CHECK_TIMERS[_backgroundConnectionCheckTimerIndex])
        {
            const OnlineState found = co_await HasInternetConnectionAsync();
            OnlineStatus = found;
            _connectionCheckTicker = 0;
            const std::size_t last = std::size(BACKGROUND_CONNECTION_CHECK_TIMERS) - 1;
            _backgroundConnectionCheckTimerIndex = std::min(_backgroundConnectionCheckTimerIndex + 1, last);
            if (!IsOnline())
                Call(source, std::exchange(firstFailAction, {}));
            else
                firstFailAction = {};
            if (IsOnline() && _connectsWhenReached && (!IsConnectedToAccount() || MustConnect()))
            {
                const Task<> connecting = TryConnect(true);
                co_await connecting;
            }
        }
        _connectionCheckTicker += Clock::GetFrameTime();
        co_await NextFrame{};
    }
    const Task<> connected = WaitUntilConnected();
    co_await connected;
    const Task<> reached = OnConnectionReachedAsync(source, _connectsWhenReached, false);
    co_await reached;
}

// Somebody else may have found the server, and be signing the player in.
Task<> NakamaHandler::WaitUntilConnected()
{
    const Until isDone{[this] { return !_isConnecting; }};
    co_await isDone;
}

Task<> NakamaHandler::OnConnectionReachedAsync(Ref<Referable> source, bool attemptConnectOnSuccess,
                                               bool forceStopConnectionCheck)
{
    if (attemptConnectOnSuccess && MustConnect())
        co_await TryConnect(true);
    if (_isConnecting)
        co_return; // whoever waits does so for that
    for (const Waiting& one : std::exchange(_isOnlineAction, {}))
        Call(one.Source, one.Run);
    StopConnectionCheck(source, {}, !forceStopConnectionCheck);
}

// Nothing is saved here: each change was when it happened.
void NakamaHandler::OnPaused(bool isPaused)
{
    if (!isPaused && Initialized && !_focusAndPauseChanging)
        ComeBack();
}

Task<> NakamaHandler::ComeBack()
{
    if (_connectionCheckCoroutine.IsRunning())
    {
        _connectionCheckTicker = AtOnce;
        co_return;
    }
    _focusAndPauseChanging = true;
    const OnlineState found = co_await HasInternetConnectionAsync();
    OnlineStatus = found;
    if (IsOnline())
    {
        co_await WaitForServices();
        const bool mustConnect = MustConnect(); // which loads
        // The way to the player's account may be open again.
        if (_authenticator->IsGuest() && !_authenticator->GetLoginData().empty())
            co_await TryConnect(true);
        co_await OnConnectionReachedAsync(this, true, true);
        if (!mustConnect && IsConnectedToAccount()) // he may have played on another device meanwhile
            co_await _dataManager->Init();
    }
    _focusAndPauseChanging = false;
}

void NakamaHandler::OnQuitting()
{
    if (_connection.Client)
        _connection.Client->CloseSocket();
}
}
