#pragma once

#include "game/common/sound/SoundName.h"
#include "game/events/EventRewardIconDescription.h"

namespace Common
{
enum class ChestRewardType;
class EventRewardIconDescriptionManager;

// A place for rewards in the dialog of the season: what is in it, a button to take it, a mark that it was taken.
class SeasonPassPrizePlace : public Component
{
public:
    // A tap on a chest tells what is inside.
    void Fill(const std::vector<EventRewardParameter>& rewards, ChestRewardType chest,
              EventRewardIconDescriptionManager& descriptions);
    void ShowState(bool canBeClaimed, bool isClaimed);
    // They rise from here, one after another. A tutorial goes on after the last one.
    void ShowTaken(const std::vector<EventRewardParameter>& rewards) { StartRoutine(RunDingDongs(rewards)); }

private:
    Ref<Object> _prizeParent;
    EventRewardIconDescription::CornerAnchor _descriptionCorner = EventRewardIconDescription::CornerAnchor::BOT_RIGHT;
    Ref<Object> _claimButton;
    Ref<Object> _claimGlow; // behind all, while it can be taken
    Ref<Object> _claimedCheckmark;
    Ref<Object> _dingDongContainer;
    SoundName _dingDongSFX;

    Routine RunDingDongs(std::vector<EventRewardParameter> rewards);

    FIELDS(_prizeParent, _descriptionCorner, _claimButton, _claimGlow, _claimedCheckmark, _dingDongContainer,
           _dingDongSFX)
};
}
