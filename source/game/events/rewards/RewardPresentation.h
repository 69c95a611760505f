#pragma once

#include "engine/core/Ref.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "game/events/EventGoals.h"

#include <functional>
#include <string>
#include <vector>

namespace Common
{
// Shows the player what an event has paid him: in a dialog that waits for its turn among the popups, on the way to the
// counters, or not at all. Without a menu it counts as shown at once.
class RewardPresentation : public Referable
{
public:
    using Rewards = std::vector<EventRewardParameter>;

    // What the event has to say. It may be gone when the dialog's turn comes.
    struct Host
    {
        std::function<bool()> CanOpenDialog;
        std::function<bool(EventRewardPresentationType, const Rewards&)> OpenDialog; // false when there is none
        std::function<void()> OnEnd;
    };
    explicit RewardPresentation(Host host) : _host(std::move(host)) {}

    void Begin(const std::string& eventID, EventRewardPresentationType type, const Rewards& rewards);
    void AskForTurn(); // again and again, while another event's dialog of the same name waits
    void FlyAndEnd(const Rewards& rewards);
    void End();
    void Forget(); // nobody is told
    bool IsWaiting() const { return _stage == Stage::Waiting || _stage == Stage::Queued; }

    // For what nobody waits for: to the counters, where there is a menu.
    static void Fly(const Rewards& rewards);
    // In the main menu, once the rewards are there.
    static void RefreshCounters(const Rewards& rewards);

private:
    enum class Stage
    {
        None,
        Waiting, // for another event's popup of the same name
        Queued,
        Showing
    };

    Host _host;
    Stage _stage = Stage::None;
    EventRewardPresentationType _type = EventRewardPresentationType::NONE;
    std::string _eventID;
    Rewards _rewards;

    void OpenDialog(const Rewards& rewards);
};
}
