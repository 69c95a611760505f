#pragma once

#include "game/common/cloud/ILeaderboardService.h"
#include "services/EventBoards.h"

#include "engine/world/Component.h"

namespace QuorvNakama
{
class NakamaHandler;

// The world's boards. Every answer comes from the server; nothing is kept.
class NakamaLeaderboardManager : public Component, public Common::ILeaderboardService
{
public:
    // Run when the player's own rows were written anew; silent when its owner is gone.
    void SetRefreshLeaderboardAction(Ref<Referable> owner, std::function<void()> action);

    // A score that the server doesn't take is an error of the task; without a server nothing is written.
    Task<> UpdateLeaderboardAsync(std::string id, std::int64_t score) override;
    Task<> UpdateLeaderboardAsync(std::string id, std::int64_t score, BoardOperator how);
    // Friends are numbered among themselves, the player included.
    Task<Rows> GetLeaderboardAsync(std::string id, int fetchLimit, bool onlyFriends,
                                   Cancellation cancellation) override;
    Task<std::optional<Common::LeaderboardInfo>> GetUserLeaderboardInfoAsync(std::string id,
                                                                             Cancellation cancellation) override;
    Task<EventBoardAnswer> RollEventLeaderboardAsync(std::string id, Cancellation cancellation) override;
    Task<EventBoardAnswer> GetEventLeaderboardAsync(std::string id, Cancellation cancellation) override;
    Task<EventBoardAnswer> ClaimEventLeaderboardAsync(std::string id, Cancellation cancellation) override;
    Task<EventBoardAnswer> UpdateEventLeaderboardAsync(std::string id, std::int64_t score, std::int64_t subscore,
                                                       Cancellation cancellation, bool autoJoin) override;
    virtual Task<> UpdateAllGlobalBoards() { return Task<>::Of(); }

    void OnCreated() override;

protected:
    void Refresh() const;

private:
    Ref<NakamaHandler> _hub;
    Ref<Referable> _refreshOwner;
    std::function<void()> _refreshLeaderboardAction;

    bool IsReady() const;
    bool IsReadyForPlayer() const;
    static Common::LeaderboardInfo ToRow(const BoardRecord& record);
    static Common::FullLeaderboardData ToData(const EventBoard& board);
    bool IsReadyForEvents() const;
    using EventRequest = Task<EventBoard> (EventBoards::*)(std::string, Cancellation) const;
    Task<EventBoardAnswer> AskEventBoard(EventRequest request, const char* failure, std::string id,
                                         Cancellation cancellation);
    Task<std::vector<Common::LeaderboardInfo>> ListFriends(std::string id, int fetchLimit, Cancellation cancellation);
};
}
