/*
 * Builds the rows of a leaderboard, scrolls to one of them and shows what a tapped chest holds.
 * SetUpEntryList has to run before the scroll methods have anything to aim at, since they look in
 * the rows it made. The rows, the pinned row and the chest panel are tied together: rebuilding the
 * rows renews what the pinned row follows, and scrolling hides the open panel.
 */
#include "BaseEventLeaderboardDialog.h"

#include "engine/animation/Easing.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "engine/world/Clock.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/menu/leaderboard/PinnedRow.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/GoalIcons.h"

#include <algorithm>

namespace Common
{
LeaderboardOrganizer* BaseEventLeaderboardDialog::SetUpLeaderboard()
{
    LeaderboardOrganizer* const organizer = LeaderboardOrganizer::Find(_eventID);
    if (organizer)
        Write(_eventTitleText, organizer->BaseEventData().EventTitleText().Get());
    return organizer;
}

LeaderboardInfo BaseEventLeaderboardDialog::GetPlayerInfo(const EventLeaderboardMode& mode)
{
    // The board's own row wins. Without one, the rank is "0" and the score is the local total, so
    // the player still sees the points that no board has confirmed.
    if (const LeaderboardInfo* own = mode.GetOwnInfo())
        return *own;
    const CloudServiceHandler* cloud = CloudServiceHandler::Instance;
    return {"0", cloud ? cloud->GetUsername() : "", cloud ? cloud->GetUserId() : "",
            std::to_string(mode.GetTotalScore())};
}

bool BaseEventLeaderboardDialog::SetUpEntryList(const LeaderboardOrganizer& organizer)
{
    // The organizer must have a leaderboard mode here, as it is dereferenced unchecked.
    const EventLeaderboardMode& mode = *organizer.LeaderboardMode();
    const LeaderboardInfo own = GetPlayerInfo(mode);
    const auto& board = mode.BoardData();
    const EventGoalIconParameter* goal = FindGoalIcon(organizer);
    Action<> opened;
    opened.Add(this, &BaseEventLeaderboardDialog::OnChestClickAnalytic);
    _chestDescriptionsManager.Init(opened);
    // Fills the player's separate row and the listed ones alike. It captures locals by reference
    // and is used within this call alone; the chest callback that the entry keeps captures just
    // the dialog.
    const auto fill = [&](EventLeaderboardEntry& entry, const LeaderboardInfo& info)
    {
        entry.SetEntry(info, mode.GetRankPrizeStep(info.GetRankAsNumber()), info.UserId == own.UserId,
                       goal ? goal->GoalIcon : Asset<Picture>(),
                       [this](const auto& rewards, const Object& chest) { ToggleChest(rewards, chest); });
    };
    if (_userLeaderboardEntry)
        fill(*_userLeaderboardEntry, own);
    for (const auto& entry : _entries)
        entry->GetObject().Destroy();
    _entries.clear();
    // With the list empty this makes the pinned row follow nothing, so it doesn't hold on to a
    // destroyed row, even when there is no board and the method ends here.
    FollowOwnRow();
    if (!board)
        return false;
    for (const LeaderboardInfo& info : board->Entries)
    {
        Object& row = Object::Create(*_leaderboardEntryPrefab, &_leaderboardScrollRect->Content->GetObject());
        _entries.emplace_back(row.Get<EventLeaderboardEntry>());
        fill(*_entries.back(), info);
    }
    FollowOwnRow();
    // Cleared first, because the list is set up again with each new board and the handler would
    // otherwise be added once more every time.
    _leaderboardScrollRect->Moved.Clear();
    _leaderboardScrollRect->Moved.Add(this, &BaseEventLeaderboardDialog::OnScrollRectValueChanged);
    return true;
}

EventLeaderboardEntry* BaseEventLeaderboardDialog::FindOwnEntry() const
{
    const auto own = std::ranges::find_if(_entries, [](const auto& entry) { return entry->IsUser; });
    return own == _entries.end() ? nullptr : own->Get();
}

void BaseEventLeaderboardDialog::FollowOwnRow() const
{
    if (auto* pinned = _leaderboardScrollRect->Get<PinnedRow>())
        pinned->Follow(FindOwnEntry());
}

// Scrolling

void BaseEventLeaderboardDialog::ScrollToTopEntry()
{
    ScrollTo(_entries.empty() ? nullptr : _entries.front().Get());
}

void BaseEventLeaderboardDialog::ScrollToUserEntry()
{
    ScrollTo(FindOwnEntry());
}

// Brings the row to the middle, as far as the list goes.
void BaseEventLeaderboardDialog::ScrollTo(const EventLeaderboardEntry* entry)
{
    if (!entry)
        return;
    const Rectangle& list = *_leaderboardScrollRect->Content;
    // The target is 0 at the bottom and 1 at the top. With a length of 2000 and a view of 600, a
    // row 1500 above the bottom gives (1500 - 300) / 1400, about 0.86. A row at 100 would give a
    // negative share and is clamped to 0.
    const float length = list.GetSize().Y;
    const float view = list.GetObject().GetParent()->GetRectangle()->GetSize().Y;
    // A list that fits has nowhere to scroll, and the division below would be by zero or less.
    if (length <= view)
        return;
    // The world box gives the row's share of the height, which is then turned into the list's own
    // units.
    const Box all = list.GetWorldBox();
    const float row = (entry->GetObject().GetPosition().Y - all.Min.Y) / all.Size.Y * length;
    // An earlier scroll would go on setting the position against the new one.
    StopRoutine(_scrolling);
    _scrolling = StartRoutine(ScrollToEntry(std::clamp((row - view / 2) / (length - view), 0.0f, 1.0f)));
}

Routine BaseEventLeaderboardDialog::ScrollToEntry(float target)
{
    _leaderboardScrollRect->StopMoving();
    const float start = _leaderboardScrollRect->GetNormalizedPosition().Y;
    const Rectangle& list = *_leaderboardScrollRect->Content;
    // The way is in units of the list's height. With the default fields, 500 units take 0.8 * 500
    // / 2000 = 0.2 seconds, and anything from 2000 up takes 0.8. No way at all gives no duration,
    // so the loop with its division is skipped.
    const float way = std::abs(target - start) * list.GetSize().Y;
    const float duration = _scrollTime * std::min(way / static_cast<float>(_heightForMaxScrollSpeed), 1.0f);
    for (float elapsed = 0; elapsed < duration; elapsed += Clock::GetFrameTime())
    {
        const float share = Easing::Smooth(elapsed / duration);
        _leaderboardScrollRect->SetNormalizedPosition({0, start + (target - start) * share});
        co_await NextFrame{};
    }
    // The loop ends before the share reaches 1, so the exact target is set here.
    _leaderboardScrollRect->SetNormalizedPosition({0, target});
}

// What is in a chest

void BaseEventLeaderboardDialog::ToggleChest(const std::vector<EventRewardParameter>& rewards, const Object& chest)
{
    if (!_chestContents)
        return;
    // For another chest the panel is closed, refilled and moved before the toggle. For the same
    // chest it keeps its contents and just toggles.
    if (_openChest != &chest)
    {
        _chestDescriptionsManager.HideActive();
        _chestContents->GetObject().SetActive(true); // its icons begin at once
        _chestContents->SetUp(rewards, Get<Canvas>(), EventRewardIconDescription::CornerAnchor::BOT_CENTER);
        _chestContents->GetObject().SetPosition(chest.GetPosition());
        _openChest = const_cast<Object*>(&chest);
    }
    _chestDescriptionsManager.ToggleDescriptionPanel(*_chestContents);
}

void BaseEventLeaderboardDialog::OnScrollRectValueChanged()
{
    _chestDescriptionsManager.HideActive();
}

void BaseEventLeaderboardDialog::OnChestClickAnalytic()
{
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendMenuButtonClicked(_eventID, "eventLeaderboard_ChestIcon_button", "");
}
}
