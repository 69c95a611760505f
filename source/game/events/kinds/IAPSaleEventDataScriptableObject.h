#pragma once

#include "IAPEventStepData.h"

namespace Common
{
// Offers for a while, each bought by itself. The dialog shows them at the start, and again after each interval.
class IAPSaleEventDataScriptableObject : public EventDataWithSteps<IAPEventStepData>
{
public:
    IAPSaleEventDataScriptableObject();

    const std::string& AnalyticsSubsource() const { return _analyticsSubsource; }
    const std::vector<IAPEventStepData>& IAPSaleEventSteps() const { return _eventSteps; }
    bool UseSeparateActiveDuration() const { return _useSeparateActiveDuration; }
    int NumStepsForCompletion() const { return _numStepsForCompletion; }
    int NumPopupIntervals() const { return static_cast<int>(_popupIntervals.size()); }
    TimeSpan GetPopupIntervalFormatted(int index) const;
    TimeSpan GetActiveDurationFormatted() const;

    std::vector<EventRewardParameter> GetGoods(const std::string& productID) const override;
    bool RemoteConfigIsValid(EventRules& rules) const override;
    std::string GetEventDataTypeFromChild() const override { return "IAPSaleEventDataScriptableObject"; }
    std::string ValidateChildItems() const override;

private:
    bool _useSeparateActiveDuration = false; // the icon goes some time after each showing
    std::string _activeDuration = "1.00:00:00";
    std::vector<std::string> _popupIntervals; // from the event's beginning
    int _numStepsForCompletion = 1;
    std::string _analyticsSubsource;
    std::string _lastActiveDuration = "1.00:00:00";
    std::string _defaultPopupInterval = "1.00:00:00";

    FIELDS_OF(EventDataWithSteps, _useSeparateActiveDuration, _activeDuration, _popupIntervals, _numStepsForCompletion,
              _analyticsSubsource, _lastActiveDuration, _defaultPopupInterval)
};

// A sale that each player sees once, from the moment he first can.
class IAPInitialOfferEventDataScriptableObject : public IAPSaleEventDataScriptableObject
{
public:
    IAPInitialOfferEventDataScriptableObject();

    DateTime GetCurrentStartTime() const override; // now
    using IAPSaleEventDataScriptableObject::GetCurrentEndTime;
    DateTime GetCurrentEndTime(DateTime start) const { return start + GetDurationFormatted(); }
    TimeSpan GetDurationFormatted() const;

    std::string GetEventDataTypeFromChild() const override { return "IAPInitialOfferEventDataScriptableObject"; }
    std::string ValidateChildItems() const override;

private:
    std::string _eventDuration = "1.00:00:00";
    std::string _lastEventDuration = "1.00:00:00";

    FIELDS_OF(IAPSaleEventDataScriptableObject, _eventDuration, _lastEventDuration)
};
}
