#pragma once

#include "game/events/dialogs/BaseEventDialog.h"

#include "engine/world/Template.h"
#include "game/events/EventNames.h"
#include "game/events/rewards/EventRewardIconDescriptionManager.h"

class ScrollView;
class Text;

namespace Common
{
class SeasonPassEventOrganizer;
class SeasonPassEventStepPanel;
class SeasonPassLoopingPrizePanel;

// The whole season: every step with its two rewards, what comes after the last one, and the way to the pass. After the
// season's end it hands over what is left.
class SeasonPassEventDialog : public BaseEventDialog
{
public:
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon) override;
    void OpenDialog() override;

    void ShowPurchaseReminderDialog(); // that the pass can be had
    void OnActivateButtonPress();      // to the store
    void OnInfoButtonPress();
    void OnClaimAllRewards();

    void UpdateAllPanels();
    void FocusOnChasePanel(); // the great prize

    void Update() override;

private:
    Ref<ScrollView> _eventScrollRect;
    Ref<Object> _eventStepParent;
    Asset<Template> _eventStepPanelPrefab;
    Asset<Template> _loopingPrizePanel;
    Ref<Object> _activateButton;
    Ref<Object> _activeButton; // says that the pass is owned
    Ref<Object> _claimAllButton;
    Ref<Text> _titleText;
    EventDialogName _instructionsDialogKey;
    std::string _analyticsItemType;
    std::string _analyticsItemName;
    std::string _analyticsSubsource;

    Ref<SeasonPassEventOrganizer> _organizer;
    std::vector<Ref<SeasonPassEventStepPanel>> _stepPanels;
    Ref<SeasonPassLoopingPrizePanel> _loopingPanel;
    Ref<SeasonPassEventStepPanel> _chasePanel;
    EventRewardIconDescriptionManager _chestDescriptionManager;
    bool _wasVipActive = false;
    bool _wasExpired = false;
    bool _didAddTutorialListener = false;

    void CreatePanels();
    void QueuePurchaseReminder();
    void MakeRoom();
    void FollowTutorial();
    void CompleteFirstStep();
    void EndTutorial();
    Routine ScrollTo(Ref<SeasonPassEventStepPanel> panel);

    FIELDS_OF(BaseEventDialog, _eventScrollRect, _eventStepParent, _eventStepPanelPrefab, _loopingPrizePanel,
              _activateButton, _activeButton, _claimAllButton, _titleText, _instructionsDialogKey, _analyticsItemType,
              _analyticsItemName, _analyticsSubsource)
    OPERATIONS_OF(BaseEventDialog, OnActivateButtonPress, OnInfoButtonPress, OnClaimAllRewards)
};
}
