#pragma once

#include "EventGoals.h"
#include "ItemView.h"

#include "engine/core/DateTime.h"
#include "engine/core/Json.h"
#include "game/common/config/ABTesting_Base.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "game/menu/rewards/GachaBoxData.h"

#include <optional>
#include <string>
#include <vector>

namespace Common
{
class EventRules;

// One text of content/texts.
struct EventText
{
    std::string Table;
    std::string Entry;
    FIELDS(Table, Entry)

    std::string Get() const; // "" when it names none
};

// One step of an event and what it pays.
class BaseEventStepData
{
public:
    virtual ~BaseEventStepData() = default;

    const std::vector<EventRewardParameter>& StepRewards() const { return _stepRewards; }
    ChestRewardType ChestType() const { return _chestType; }

    virtual bool IsFreeReward() const = 0;
    virtual int StepGoal() const { return 0; } // what fills this step alone, where something is collected
    virtual std::string Validate(const std::string& childIndex) const; // "" when nothing is wrong

    static std::string ValidateAll(ItemView<const BaseEventStepData> steps);

    std::vector<EventRewardParameter> _stepRewards;
    ChestRewardType _chestType = ChestRewardType::None; // the chest that the rewards are shown in
    FIELDS(_stepRewards, _chestType)
};

// What an event is: its times, its look, its steps. Files in content/settings/events hold these fields, and the remote
// configuration changes them under the same names. The event runs from its first start to its first end, and again after
// each cooldown, as often as it repeats.
class BaseEventDataScriptableObject
{
public:
    virtual ~BaseEventDataScriptableObject() = default;

    const std::string& EventDataType() const { return _eventDataType; }
    const std::string& EventID() const { return _eventID; }
    const std::string& AnalyticsID() const { return _analyticsID.empty() ? _eventID : _analyticsID; }
    const std::string& IapID() const { return _iapID.empty() ? _eventID : _iapID; }
    const ABTesting_Base::ABTestCommonInfo& ABTestInfo() const { return _abTestInfo; }
    const EventText& EventTitleText() const { return _eventTitleText; }
    bool IsDormant() const { return _isDormant; }
    int RequiredLevel() const { return _requiredLevel; }
    int RepeatAmount() const { return _repeatAmount; }
    Common::IconLocation IconLocation() const { return _iconLocation; }
    int PreferredIconSlot() const { return _preferredIconSlot; }
    const std::string& EventIconKey() const { return _eventIconKey; }
    const std::string& StartingDialogKey() const { return _startingDialogKey; }
    const std::string& EventDialogKey() const { return _eventDialogKey; }
    int PriorityOrder() const { return _priorityOrder; }

    virtual ItemView<const BaseEventStepData> BaseEventSteps() const = 0;
    int GetFinalStepIndex() const { return BaseEventSteps().Count() - 1; }
    const BaseEventStepData& GetFinalStep() const { return BaseEventSteps()[GetFinalStepIndex()]; }
    virtual std::string DescribeStep(int /*index*/) const { return ""; } // all that it asks and gives
    // How many steps, from the first, this event would still have as they are.
    int CountStepsKeptBy(const BaseEventDataScriptableObject& changed) const;
    virtual EventRewardPresentationType RewardPresentationType() const // unless something asks for another once
    {
        return EventRewardPresentationType::DIALOG_AUTO;
    }
    // What the buyer of this product gets, when the event itself can be bought from.
    virtual std::vector<EventRewardParameter> GetGoods(const std::string& /*productID*/) const { return {}; }
    virtual std::string LeaderboardModeEventId() const { return ""; } // of its race, if it has one

    // Fills in what is missing. Once for each asset, before it is read, with the name of its file.
    virtual void Awake(const std::string& name);
    virtual std::string GetEventDataTypeFromChild() const = 0; // the name of its class

    // Its dates can be read and its run has a length. Only then may the questions below be asked.
    virtual bool HasValidSchedule() const;
    DateTime GetStartTimeFormatted() const;
    DateTime GetEndTimeFormatted() const;
    TimeSpan GetRepeatCooldownFormatted() const;
    bool IsEventRunning() const;
    bool IsEventPending() const;
    // Of the run that is on, or else of the next; of the last one after that.
    virtual DateTime GetCurrentStartTime() const;
    virtual DateTime GetCurrentEndTime() const;
    std::string GetCurrentStartTimeString() const;
    std::string GetCurrentEndTimeString() const;

    // Why the game can't run it; "" when it can.
    virtual std::string GetFault() const;
    virtual bool HasStoredProgress() const; // on this device
    // For those who write events: what is wrong, or else when it runs. Bad times go back to the last good ones.
    std::string Validate();
    // What is wrong with its steps, and with whatever else its kind adds; "" when nothing is.
    virtual std::string ValidateChildItems() const { return BaseEventStepData::ValidateAll(BaseEventSteps()); }
    // Whether all that it names is there and fits it; the rules know what doesn't. For events from afar, and for the check
    // of the game's own. A kind adds its look, and what only it names.
    virtual bool RemoteConfigIsValid(EventRules& rules) const;

protected:
    std::string _creationTimestamp;
    std::string _eventDataType;
    std::string _eventID;
    std::string _analyticsID;
    std::string _iapID;
    ABTesting_Base::ABTestCommonInfo _abTestInfo{"", ""};
    EventText _eventTitleText;
    bool _isDormant = false; // never starts anew; what a player has begun is wound up
    bool _requiresAssetDownload = false;
    int _requiredLevel = 1;
    std::string _startTimeUTC; // 24/12/2025 6:30 PM
    std::string _endTimeUTC;
    std::string _repeatCooldown; // 1.00:00:00
    int _repeatAmount = 0;       // below 0: without end
    Common::IconLocation _iconLocation = Common::IconLocation::PROGRESSBAR;
    int _preferredIconSlot = 0;
    std::string _eventIconKey;
    std::string _startingDialogKey;
    std::string _eventDialogKey;
    int _priorityOrder = 0;
    std::string _lastStartTime;
    std::string _lastEndTime;
    std::string _lastRepeatCooldown;

    FIELDS(_creationTimestamp, _eventDataType, _eventID, _analyticsID, _iapID, _abTestInfo, _eventTitleText, _isDormant,
           _requiresAssetDownload, _requiredLevel, _startTimeUTC, _endTimeUTC, _repeatCooldown, _repeatAmount,
           _iconLocation, _preferredIconSlot, _eventIconKey, _startingDialogKey, _eventDialogKey, _priorityOrder,
           _lastStartTime, _lastEndTime, _lastRepeatCooldown)

private:
    struct Schedule;
    Schedule GetSchedule() const;
    std::string DescribeSchedule() const;
};

// Most kinds have steps, each kind its own.
template <class Step, class Base = BaseEventDataScriptableObject>
class EventDataWithSteps : public Base
{
public:
    ItemView<const BaseEventStepData> BaseEventSteps() const override
    {
        return ItemView<const BaseEventStepData>(_eventSteps);
    }
    std::string DescribeStep(int index) const override
    {
        return Json::Write(_eventSteps[static_cast<std::size_t>(index)]);
    }

protected:
    std::vector<Step> _eventSteps;

    FIELDS_OF(Base, _eventSteps)
};
}
