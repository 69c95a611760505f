/*
 * Fills one row of an event's leaderboard from a player's result and the prize for the place.
 * SetEntry is the way in: it stores the chest callback, lets the base write the common parts and
 * then sets the rank and the reward. It can be called again on the same row, so each view is
 * switched both on and off, and the former prize icon is removed.
 */
#include "EventLeaderboardEntry.h"

#include "engine/drawing/TextLayout.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/cloud/ILeaderboardService.h"
#include "game/common/ui/Parts.h"
#include "game/menu/rewards/RewardUIManager.h"
#include "game/events/rewards/BaseEventRewardIcon.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

REGISTER_COMPONENT(Common::EventLeaderboardEntry)

namespace Common
{
std::string EventLeaderboardEntry::FormatRank(int rank)
{
    // The tag follows the number directly, so 21 becomes "21st".
    return fmt::format(RANK_FORMAT, rank, RankTagCodex::GetTag(rank));
}

void EventLeaderboardEntry::SetEntry(const LeaderboardInfo& info, const LeaderboardPrizeEventStepData* prize,
                                     bool isUser, Asset<Picture> goalIcon, ShowChest showChest)
{
    IsUser = isUser;
    _showChest = std::move(showChest);
    LeaderboardEntry::SetEntry(info);
    Write(_score, info.GetFormattedScore());
    // The prize pointer turns into a bool here: SetRankView needs to know just whether there is
    // one.
    SetRankView(info.GetRankAsNumber(), isUser, prize);
    SetRewardView(prize);
    // Without a goal icon the picture stays as it is.
    if (_goalIcon && goalIcon)
        _goalIcon->Sprite = goalIcon;
}

// Who isn't on the board yet has no rank.
void EventLeaderboardEntry::SetRankView(int rank, bool isUser, bool hasPrize)
{
    const bool hasMedal = _medal && rank >= 1 && rank <= 3;
    Write(_rank, rank > 0 ? FormatRank(rank) : "-");
    Show(_rank, !hasMedal);
    Show(_medal, hasMedal);
    Show(_sparkle, rank == 1);
    // The medals are children in order of place, so rank 2 shows child 1. Without a medal object
    // the rank is written as text instead.
    if (hasMedal)
        ShowOnlyChild(_medal, rank - 1);
    LeaderboardRank backing = isUser ? LeaderboardRank::USER : LeaderboardRank::DEFAULT;
    // The player's own backing goes before that of the first three places, which also need a prize
    // to get theirs.
    if (hasPrize && rank >= 1 && rank <= 3 && !isUser)
        backing = GetLeaderboardRank(rank);
    const Asset<Picture> sprite = LeaderboardRankSpritePair::Find(_backingLibrary, backing);
    // When the library has no named picture for this rank, the image keeps its present one.
    if (_backingImage && !sprite.GetName().empty())
        _backingImage->Sprite = sprite;
}

void EventLeaderboardEntry::SetRewardView(const LeaderboardPrizeEventStepData* prize)
{
    _rewards = prize ? prize->StepRewards() : std::vector<EventRewardParameter>();
    const bool hasRewards = !_rewards.empty();
    // Rewards imply a prize, so the pointer is tested by hasRewards.
    const bool hasChest = hasRewards && prize->ChestType() != ChestRewardType::None;
    Show(_chestImage, hasChest);
    Show(_prizeRays, hasChest);
    if (hasChest && RewardUIManager::Instance)
        _chestImage->Sprite = RewardUIManager::Instance->GetGachaBoxVisual("LEADERBOARD", prize->ChestType(),
                                                                           GachaBoxVisualPieceType::CLOSED);
    if (_descriptionButton)
        _descriptionButton->IsInteractable = hasChest;
    if (_prizeIcon) // of the rank that the player had before
        _prizeIcon->GetObject().Destroy();
    _prizeIcon = nullptr;
    // A chest stands for all rewards and is opened through the button. Without a chest the first
    // reward alone gets an icon.
    if (hasRewards && !hasChest && _prizeIconParent)
        _prizeIcon =
            EventRewardIconDictionaryScriptableObject::Get().ShowIcon(_rewards.front(), true, *_prizeIconParent);
}

void EventLeaderboardEntry::OnChestClick()
{
    if (_showChest)
        _showChest(_rewards, _chestImage->GetObject());
}
}
