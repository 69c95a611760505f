#pragma once

#include "SeasonPassIdleSkins.h"

#include "game/events/kinds/EventDataWithGoal.h"

namespace Common
{
// The colours of a season's screens.
enum class SeasonPassThemeOption
{
    BLUE,
    GREEN,
    ORANGE,
    PURPLE,
    RED
};
NAMES(SeasonPassThemeOption, BLUE, GREEN, ORANGE, PURPLE, RED)

// One step of a season: a reward for everybody, and a second one for those who own the pass.
class SeasonPassEventStepData : public CollectionEventStepData
{
public:
    const std::vector<EventRewardParameter>& VipStepRewards() const { return _vipStepRewards; }
    Common::ChestRewardType VIPChestType() const { return _vipChestType; }
    bool HasVipDecoration() const; // a skin is among the second ones
    std::string Validate(const std::string& childIndex) const override;

private:
    std::vector<EventRewardParameter> _vipStepRewards;
    Common::ChestRewardType _vipChestType = Common::ChestRewardType::None;

    FIELDS_OF(CollectionEventStepData, _vipStepRewards, _vipChestType)
};

// A season of a month. Levels bring points, points fill the steps, and after the last one a looping track whose rewards
// come again and again for those who own the pass.
class SeasonPassEventScriptableObject : public EventDataWithSteps<SeasonPassEventStepData, EventDataWithGoal>
{
public:
    SeasonPassEventScriptableObject() { _rewardPresentationType = EventRewardPresentationType::IMMEDIATE; }

    std::string EventGoal() const override { return _eventGoal; }
    const std::string& VipPassProductID() const { return _vipPassProductID; }
    int ExtraMaxLives() const { return _extraMaxLives; }
    const std::string& PremiumPassUnlockDialogKey() const { return _premiumPassUnlockDialogKey; }
    const std::string& RewardClaimDialogKey() const { return _rewardClaimDialogKey; }
    const std::string& SeasonCollectionConversionDialogKey() const { return _seasonCollectionConversionDialogKey; }
    const std::string& PurchaseReminderDialogKey() const { return _purchaseReminderDialogKey; }
    SeasonPassThemeOption SeasonPassTheme() const { return _seasonPassTheme; }
    const std::string& TutorialCharacterSpriteKey() const { return _tutorialCharacterSpriteKey; }
    // None, and not an empty list, for a season whose offers show the skins of its steps.
    const std::optional<std::vector<SeasonPassIdleSkinSkinningData>>& IdleSkins() const { return _idleSkins; }
    const std::vector<SeasonPassIdleTileSkinningData>& IdleSkinTiles() const { return _idleSkinTiles; }
    IdleSkinLocation GetMiddleCharacterLocation() const; // of the starting dialog, or NONE
    const std::vector<SeasonPassEventStepData>& SeasonPassEventSteps() const { return _eventSteps; }
    const std::vector<SeasonPassEventStepData>& LoopingEventSteps() const { return _loopingSteps; }
    TimeSpan GetAutoExpireTime() const; // how long rewards wait after the end, before they are paid by themselves
    // The steps at which a player without the pass is reminded of it: the first two with a skin, and the last.
    std::vector<int> PurchaseVipReminderMilestones() const;

    std::string DescribeStep(int index) const override;
    std::string GetEventDataTypeFromChild() const override { return "SeasonPassEventScriptableObject"; }
    void Awake(const std::string& name) override;

    // From the first of a month to the first of the next, or the times of any other event when no month is given.
    DateTime GetCurrentStartTime() const override;
    DateTime GetCurrentEndTime() const override;
    bool HasValidSchedule() const override;

    std::string GetFault() const override;
    bool RemoteConfigIsValid(EventRules& rules) const override;

private:
    std::string _eventGoal;
    std::string _startingDate;    // 03/2025
    std::string _startingTimeUTC; // 10:00 AM
    bool _repeatMonthlyIndefinitely = false;
    std::string _autoExpireTime = "5.00:00:00";
    std::string _vipPassProductID = "seasonpass";
    int _extraMaxLives = 3; // for those who own the pass
    std::string _premiumPassUnlockDialogKey;
    std::string _rewardClaimDialogKey;
    std::string _seasonCollectionConversionDialogKey; // what the end of the season opens, if anything
    std::string _purchaseReminderDialogKey;
    SeasonPassThemeOption _seasonPassTheme = SeasonPassThemeOption::BLUE;
    std::string _tutorialCharacterSpriteKey;
    std::optional<std::vector<SeasonPassIdleSkinSkinningData>> _idleSkins;
    std::vector<SeasonPassIdleTileSkinningData> _idleSkinTiles;
    std::vector<SeasonPassEventStepData> _loopingSteps;

    bool HasMonth() const { return !_startingDate.empty() && !_startingTimeUTC.empty(); }

    FIELDS_OF(EventDataWithSteps, _eventGoal, _startingDate, _startingTimeUTC, _repeatMonthlyIndefinitely,
              _autoExpireTime, _vipPassProductID, _extraMaxLives, _premiumPassUnlockDialogKey, _rewardClaimDialogKey,
              _seasonCollectionConversionDialogKey, _purchaseReminderDialogKey, _seasonPassTheme,
              _tutorialCharacterSpriteKey, _idleSkins, _idleSkinTiles, _loopingSteps)
};
}
