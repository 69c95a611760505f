/*
 * Fetches the global and the friends' leaderboard and shows each as a list of reused rows. Opening
 * the page online, gaining focus with a connection or a refresh leads to UpdateLeaderboards, which
 * retries UpdateLeaderboard; that one fetches a board, has Fill write the rows and ShowOwnPlace
 * set the player's pinned row. Each Board carries its own state: IsFetched stops further passes,
 * IsUpdateRunning keeps UpdateLeaderboards from starting a second fetch. The fetches are
 * coroutines, so the page may be gone when they resume.
 */
#include "LeaderboardPageController.h"

#include "GlobalLeaderboardEntry.h"
#include "PinnedRow.h"

#include "engine/core/Log.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/ScrollView.h"
#include "engine/world/Template.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/backend/NakamaLeaderboardManager.h"
#include "game/account/FacebookHandler.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::LeaderboardPageController)

namespace Common
{
namespace
{
constexpr const char* GLOBAL_BOARD = "global_leaderboard";
}

void LeaderboardPageController::OnCreated()
{
    // The handler is kept only if both services exist, so later code tests this one reference
    // before using either.
    const Ref<CloudServiceHandler> cloud = CloudServiceHandler::Instance;
    if (cloud && cloud->AuthenticationService && cloud->LeaderboardService)
        _cloudServiceHandler = cloud;
    SetSpinner(false);
    ToggleForFacebookConnected(FacebookHandler::IsLoggedIntoFacebook());
    SetInternetConnectionPanels(_cloudServiceHandler &&
                                _cloudServiceHandler->OnlineStatus == CloudServiceHandler::OnlineState::ONLINE);
    if (_cloudServiceHandler)
    {
        _cloudServiceHandler->AuthenticationService->AddListenerOnAuth(AuthTypes::FACEBOOK, this,
                                                                       [this] { OnConnectToFacebook(); });
        // The refresh action belongs to the Nakama manager, not to the general service interface;
        // with another service the page goes without it.
        if (auto* boards =
                dynamic_cast<QuorvNakama::NakamaLeaderboardManager*>(_cloudServiceHandler->LeaderboardService))
            boards->SetRefreshLeaderboardAction(this, [this] { RefreshLeaderboards(); });
    }
    MultiTabPageController::OnCreated();
}

void LeaderboardPageController::OnStarted()
{
    if (_cloudServiceHandler && _cloudServiceHandler->OnlineStatus == CloudServiceHandler::OnlineState::ONLINE)
        UpdateLeaderboards(FacebookHandler::IsLoggedIntoFacebook());
}

void LeaderboardPageController::OnDestroyed()
{
    // Both boards may have a request under way; its cancellation ends up in UpdateLeaderboard's
    // catch.
    _global.CancelTokenSource.Cancel();
    _friends.CancelTokenSource.Cancel();
    if (_cloudServiceHandler)
        _cloudServiceHandler->AuthenticationService->RemoveListenerOnAuth(AuthTypes::FACEBOOK, this);
}

// What is shown

void LeaderboardPageController::ShowTabPage(int tabIndex)
{
    MultiTabPageController::ShowTabPage(tabIndex);
    SetVisual(tabIndex, true);
}

void LeaderboardPageController::HideTabPage(int tabIndex)
{
    MultiTabPageController::HideTabPage(tabIndex);
    SetVisual(tabIndex, false);
}

void LeaderboardPageController::SetVisual(int tabIndex, bool isShown)
{
    // A tab may have no visual of its own, so an index beyond the list is ignored.
    if (tabIndex >= 0 && tabIndex < std::ssize(_tabPageToggleableVisuals))
        Show(_tabPageToggleableVisuals[static_cast<std::size_t>(tabIndex)], isShown);
}

void LeaderboardPageController::ToggleForFacebookConnected(bool isConnected)
{
    Show(_friendsNotConnectedObject, !isConnected);
    Show(_friendLeaderboardScrollRect, isConnected);
}

void LeaderboardPageController::SetInternetConnectionPanels(bool isOnline)
{
    Show(_noInternetConnectionPanel, !isOnline);
    Show(_mainLeaderboardUI, isOnline);
}

void LeaderboardPageController::SetSpinner(bool isShown)
{
    Show(_bufferSpinner, isShown);
}

// When the lists are fetched

void LeaderboardPageController::OnPageFocus()
{
    if (!_cloudServiceHandler)
        return;
    const auto isOnline = [this]
    {
        SetSpinner(false);
        const bool isConnected = FacebookHandler::IsLoggedIntoFacebook();
        ToggleForFacebookConnected(isConnected);
        SetInternetConnectionPanels(true);
        UpdateLeaderboards(isConnected);
    };
    const auto isOffline = [this]
    {
        SetSpinner(false);
        SetInternetConnectionPanels(false);
    };
    // The spinner runs during the check, and both outcomes switch it off. Losing focus stops the
    // check, so OnPageLoseFocus switches it off as well.
    _cloudServiceHandler->RunConnectionCheckAsync(
        true, this, [this] { SetSpinner(true); }, isOnline, isOffline, true);
}

void LeaderboardPageController::OnPageLoseFocus()
{
    if (_cloudServiceHandler)
        _cloudServiceHandler->StopConnectionCheck(this, {}, true);
    SetSpinner(false);
}

void LeaderboardPageController::RefreshLeaderboards()
{
    if (!_cloudServiceHandler)
        return;
    // With the marks still set, UpdateLeaderboards would return on its first pass and leave the
    // old rows.
    _global.IsFetched = _friends.IsFetched = false;
    const bool isConnected = FacebookHandler::IsLoggedIntoFacebook();
    const bool isOnline = _cloudServiceHandler->OnlineStatus == CloudServiceHandler::OnlineState::ONLINE;
    ToggleForFacebookConnected(isConnected);
    SetInternetConnectionPanels(isOnline);
    if (isOnline)
        UpdateLeaderboards(isConnected);
}

void LeaderboardPageController::OnConnectButtonClick()
{
    FacebookHandler::HandleLogin();
}

void LeaderboardPageController::OnConnectToFacebook()
{
    ToggleForFacebookConnected(true);
    // Logging in concerns the friends' list alone, so the global one isn't fetched again.
    UpdateLeaderboard(true);
}

Task<> LeaderboardPageController::UpdateLeaderboards(bool setupFriends)
{
    const Ref<LeaderboardPageController> page(this);
    // If the first pass brings the global list, the second one finds IsFetched set and returns. A
    // failed fetch leaves it false and costs one of the RETRY_LIMIT passes.
    for (int pass = 0; pass < RETRY_LIMIT && page; ++pass)
    {
        if (_global.IsFetched || (setupFriends && _friends.IsFetched))
            co_return;
        if (!_global.IsUpdateRunning)
            co_await UpdateLeaderboard(false);
        if (page && setupFriends && !_friends.IsUpdateRunning && !_friends.IsFetched)
            co_await UpdateLeaderboard(true);
    }
    // Rows are tested, not IsFetched: when a refresh fails, the rows from before stay up. While
    // another call is still fetching, it is too early to give up.
    if (page && !_global.IsUpdateRunning && _global.Entries.empty()) // rather than an empty page
        SetInternetConnectionPanels(false);
}

Task<> LeaderboardPageController::UpdateLeaderboard(bool onlyFriends)
{
    Board& board = onlyFriends ? _friends : _global;
    const std::string id = GLOBAL_BOARD;
    const Ref<LeaderboardPageController> page(this);
    if (!_cloudServiceHandler)
        co_return;
    board.IsUpdateRunning = true;
    // A new source for this fetch; OnDestroyed cancels the one that the board holds by then.
    board.CancelTokenSource = {};
    // A cancellation that escaped from here would skip the last line, and with IsUpdateRunning
    // left set UpdateLeaderboards would pass this board over from then on.
    try
    {
        const ILeaderboardService::Rows rows = co_await _cloudServiceHandler->LeaderboardService->GetLeaderboardAsync(
            id, LEADERBOARD_ENTRY_LIMIT, board.OnlyFriends, board.CancelTokenSource);
        if (rows && page)
        {
            Fill(board, *rows);
            co_await ShowOwnPlace(onlyFriends, *rows);
        }
        else if (!rows)
            Log::Warning("Could not find leaderboard data for {}", id);
    }
    catch (const RequestCanceled&)
    {
        Log::Info("Task to Fetch leaderboard data for {} was cancelled", id);
    }
    board.IsUpdateRunning = false;
}

bool LeaderboardPageController::IsPlayer(const LeaderboardInfo& info) const
{
    // Needs the handler; UpdateLeaderboard has checked it before rows are filled.
    return info.UserId == _cloudServiceHandler->GetUserId();
}

void LeaderboardPageController::SetEntry(LeaderboardEntry& entry, const LeaderboardInfo& info) const
{
    const bool isUser = IsPlayer(info);
    // SetEntry isn't virtual, so the cast is what reaches the version with badge and avatar. The
    // empty last picture makes the player's row fall back on the library's backing for USER.
    if (auto* withBadge = dynamic_cast<GlobalLeaderboardEntry*>(&entry))
        withBadge->SetEntry(info, "", {}, isUser, {});
    else
        entry.SetEntry(info);
}

void LeaderboardPageController::Fill(Board& board, const std::vector<LeaderboardInfo>& rows)
{
    Object& list =
        (board.OnlyFriends ? _friendLeaderboardScrollRect : _globalLeaderboardScrollRect)->Content->GetObject();
    // Rows are added but not removed. With 10 rows made and 7 fetched, the last three are hidden;
    // if 12 come next, the 10 are reused and two created.
    while (board.Entries.size() < rows.size())
        board.Entries.emplace_back(Object::Create(*_leaderboardEntryPrefab, &list).Get<LeaderboardEntry>());
    for (std::size_t row = 0; row < board.Entries.size(); ++row)
        if (row < rows.size())
            SetEntry(*board.Entries[row], rows[row]);
        else
            board.Entries[row]->Hide();
    board.IsFetched = true;
}

// The rows are taken by value because the coroutine compares its iterator with them after a wait,
// when the caller's list need not be relied on.
Task<> LeaderboardPageController::ShowOwnPlace(bool onlyFriends, std::vector<LeaderboardInfo> rows)
{
    const Board& board = onlyFriends ? _friends : _global;
    const Ref<LeaderboardPageController> page(this);
    const Ref<PinnedRow> pinned =
        (onlyFriends ? _friendLeaderboardScrollRect : _globalLeaderboardScrollRect)->Get<PinnedRow>();
    if (!pinned)
        co_return;
    // The service is asked for the player's place only if he isn't among the fetched rows.
    const auto own = std::ranges::find_if(rows, [this](const LeaderboardInfo& info) { return IsPlayer(info); });
    std::optional<LeaderboardInfo> info;
    if (own != rows.end())
        info = *own;
    else
        info = co_await _cloudServiceHandler->LeaderboardService->GetUserLeaderboardInfoAsync(GLOBAL_BOARD,
                                                                                              board.CancelTokenSource);
    if (!info || !page || !pinned)
        co_return;
    SetEntry(*pinned->GetPinned(), *info);
    // Fill put row n into entry n, so the player's index in the rows finds his entry: the fifth
    // row is Entries[4]. Outside the list there is no entry to follow, hence null.
    pinned->Follow(own == rows.end() ? nullptr : board.Entries[static_cast<std::size_t>(own - rows.begin())].Get());
}
}
