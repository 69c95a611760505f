#pragma once

#include "LeaderboardModeData.h"

#include "game/menu/leaderboard/LeaderboardEntry.h"
#include "game/menu/leaderboard/LeaderboardRank.h"

#include <functional>

class Button;
class Image;

namespace Common
{
// A player's row on the leaderboard of an event, with what his place would bring.
class EventLeaderboardEntry : public LeaderboardEntry
{
public:
    using ShowChest = std::function<void(const std::vector<EventRewardParameter>& rewards, const Object& chest)>;

    static constexpr const char* RANK_FORMAT = "{0}{1}";

    bool IsUser = false;

    void SetEntry(const LeaderboardInfo& info, const LeaderboardPrizeEventStepData* prize, bool isUser,
                  Asset<Picture> goalIcon, ShowChest showChest);
    void OnChestClick();
    static std::string FormatRank(int rank); // 21st

private:
    Ref<Image> _backingImage;
    std::vector<LeaderboardRankSpritePair> _backingLibrary;
    Ref<Object> _medal;     // of the first three, one below the other
    Ref<Object> _sparkle;   // around who leads
    Ref<Object> _prizeRays; // behind a chest
    Ref<Image> _goalIcon;
    Ref<Object> _prizeIconParent;
    Ref<class BaseEventRewardIcon> _prizeIcon;
    Ref<Image> _chestImage;
    Ref<Button> _descriptionButton; // tells what is in the chest
    std::vector<EventRewardParameter> _rewards;
    ShowChest _showChest;

    void SetRankView(int rank, bool isUser, bool hasPrize);
    void SetRewardView(const LeaderboardPrizeEventStepData* prize);

    FIELDS_OF(LeaderboardEntry, _backingImage, _backingLibrary, _medal, _sparkle, _prizeRays, _goalIcon,
              _prizeIconParent, _chestImage, _descriptionButton)
    OPERATIONS(OnChestClick)
};
}
