#pragma once

#include "game/common/cloud/ILeaderboardService.h"
#include "game/common/ui/pages/MultiTabPageController.h"

class ScrollView;

namespace Common
{
class CloudServiceHandler;
class LeaderboardEntry;

// The main menu's page with the world's best players and, for those signed in with Facebook, their friends. Without the
// server it says so, and looks for it as long as the player stays.
class LeaderboardPageController : public MultiTabPageController
{
public:
    static constexpr int LEADERBOARD_ENTRY_LIMIT = 100;
    static constexpr int RETRY_LIMIT = 5;

    void RefreshLeaderboards();
    void OnConnectButtonClick(); // signs in with Facebook; the friends then come by themselves

    void OnPageFocus() override;
    void OnPageLoseFocus() override;
    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

protected:
    void ShowTabPage(int tabIndex) override;
    void HideTabPage(int tabIndex) override;

private:
    struct Board
    {
        bool OnlyFriends = false;
        std::vector<Ref<LeaderboardEntry>> Entries; // used again by later lists
        bool IsFetched = false;
        bool IsUpdateRunning = false;
        Cancellation CancelTokenSource;
    };

    std::vector<Ref<Object>> _tabPageToggleableVisuals;
    Asset<Template> _leaderboardEntryPrefab;
    Ref<ScrollView> _globalLeaderboardScrollRect;
    Ref<Object> _friendsNotConnectedObject;
    Ref<ScrollView> _friendLeaderboardScrollRect;
    Ref<Object> _mainLeaderboardUI;
    Ref<Object> _noInternetConnectionPanel;
    Ref<Object> _bufferSpinner;

    Ref<CloudServiceHandler> _cloudServiceHandler;
    Board _global;
    Board _friends{.OnlyFriends = true};

    void SetVisual(int tabIndex, bool isShown);
    void ToggleForFacebookConnected(bool isConnected);
    void SetInternetConnectionPanels(bool isOnline);
    void SetSpinner(bool isShown);
    void OnConnectToFacebook();

    Task<> UpdateLeaderboards(bool setupFriends);
    Task<> UpdateLeaderboard(bool onlyFriends);
    void SetEntry(LeaderboardEntry& entry, const LeaderboardInfo& info) const;
    void Fill(Board& board, const std::vector<LeaderboardInfo>& rows);
    bool IsPlayer(const LeaderboardInfo& info) const;
    Task<> ShowOwnPlace(bool onlyFriends, std::vector<LeaderboardInfo> rows); // however far down it is

    FIELDS_OF(MultiTabPageController, _tabPageToggleableVisuals, _leaderboardEntryPrefab, _globalLeaderboardScrollRect,
              _friendsNotConnectedObject, _friendLeaderboardScrollRect, _mainLeaderboardUI, _noInternetConnectionPanel,
              _bufferSpinner)
    OPERATIONS_OF(MultiTabPageController, RefreshLeaderboards, OnConnectButtonClick)
};
}
