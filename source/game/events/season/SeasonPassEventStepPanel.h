#pragma once

#include "engine/world/Component.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

class Slider;
class Text;

namespace Common
{
class EventRewardIconDescriptionManager;
class SeasonPassPrizePlace;

// One step of the season, in the list of all: its points, the reward for everybody and the one of the pass.
class SeasonPassEventStepPanel : public Component
{
public:
    // A chest opens on a stage of its own, which the dialog makes room for.
    void SetUpPanel(SeasonPassEventOrganizer& organizer, int step, EventRewardIconDescriptionManager& descriptions,
                    Action<> makeRoom);
    void UpdateStatus();
    void MarkAsGreatest() { _greatestMark->SetActive(true); }

    void ClaimFreePrize();
    void ClaimVIPPrize();

private:
    Ref<SeasonPassPrizePlace> _freePrize;
    Ref<SeasonPassPrizePlace> _vipPrize;
    Ref<Object> _vipLock;
    Ref<Object> _greatestMark;    // by which the tutorial finds the greatest prize, wherever a season has it
    Ref<Slider> _stepProgressBar; // the way from the step before
    Ref<Object> _completeStepCircle;
    Ref<Object> _completeStepParticles; // until the first of its gifts is taken
    Ref<Object> _incompleteStepCircle;
    Ref<Object> _incompleteStepPuff; // where the player is
    Ref<Object> _lockedStepIcon;     // on those ahead
    Ref<Text> _stepIndexText;
    Ref<Object> _inProgressStepBacking;
    Ref<Text> _inProgressStepCountText;

    Ref<SeasonPassEventOrganizer> _organizer;
    int _stepIndex = 0;
    Action<> _makeRoom;

    void Claim(SeasonPassEventOrganizer::RewardTrack track, SeasonPassPrizePlace& place,
               const std::vector<EventRewardParameter>& rewards, ChestRewardType chest);

    FIELDS(_freePrize, _vipPrize, _vipLock, _greatestMark, _stepProgressBar, _completeStepCircle,
           _completeStepParticles, _incompleteStepCircle, _incompleteStepPuff, _lockedStepIcon, _stepIndexText,
           _inProgressStepBacking, _inProgressStepCountText)
    WATCH(_stepIndex)
    OPERATIONS(ClaimFreePrize, ClaimVIPPrize)
};
}
