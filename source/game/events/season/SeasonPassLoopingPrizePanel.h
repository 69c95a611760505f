#pragma once

#include "engine/world/Component.h"

class Slider;
class Text;

namespace Common
{
class EventRewardIconDescriptionManager;
class SeasonPassEventOrganizer;
class SeasonPassPrizePlace;

// After the last step: rewards that come again and again for those who own the pass.
class SeasonPassLoopingPrizePanel : public Component
{
public:
    void SetUpPanel(SeasonPassEventOrganizer& organizer, EventRewardIconDescriptionManager& descriptions);
    void UpdateStatus();

    void ClaimPrize(); // all that wait

private:
    Ref<SeasonPassPrizePlace> _loopingPrize;
    Ref<Object> _vipLock;
    Ref<Slider> _prizeProgressBar;
    Ref<Text> _inProgressStepCountText;
    Ref<Object> _claimAmountIcon;
    Ref<Text> _claimAmountText;
    Ref<Text> _loopingPrizeInstructions;

    Ref<SeasonPassEventOrganizer> _organizer;

    std::string GetInstructions() const;

    FIELDS(_loopingPrize, _vipLock, _prizeProgressBar, _inProgressStepCountText, _claimAmountIcon, _claimAmountText,
           _loopingPrizeInstructions)
    OPERATIONS(ClaimPrize)
};
}
