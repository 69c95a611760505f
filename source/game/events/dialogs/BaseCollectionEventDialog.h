#pragma once

#include "BaseEventDialog.h"

#include "game/common/rewards/EventRewardParameter.h"
#include "game/events/rewards/TopPrizeUIController.h"

class Image;
class Slider;
class Text;

namespace Common
{
class CollectionEventOrganizer;

// What all dialogs of an event that collects something begin with: its name, how far the player is, and what comes next.
class BaseCollectionEventDialog : public BaseEventDialog
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;

protected:
    Ref<Text> _eventTitleText;
    Ref<Slider> _eventStepProgressSlider;
    Ref<Text> _eventStepProgressText;
    Ref<Image> _currentCollectionGoalImage;
    Ref<Object> _rewardIconParent;
    Ref<TopPrizeUIController> _leaderboardPrizeController; // of the race that follows the last step, if there is one

    void ShowRacePrize(const CollectionEventOrganizer& organizer) const;
    virtual void SetUpContent(CollectionEventOrganizer& organizer) = 0;
    virtual void ShowProgress(const CollectionEventOrganizer& organizer);
    CollectionEventOrganizer* GetCollection() const;
    // Fills the place with its icon; without a place or an icon nothing happens.
    static void ShowReward(const std::vector<EventRewardParameter>& rewards, bool showText, Object* place);
    static std::string GetGoalName(const CollectionEventOrganizer& organizer, int count);

    FIELDS_OF(BaseEventDialog, _eventTitleText, _eventStepProgressSlider, _eventStepProgressText,
              _currentCollectionGoalImage, _rewardIconParent, _leaderboardPrizeController)
};
}
