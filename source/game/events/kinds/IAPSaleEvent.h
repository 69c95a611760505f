#pragma once

#include "IAPSaleEventDataScriptableObject.h"

#include "game/events/BaseEvent.h"

namespace Common
{
class IAPSaleEventSaveData : public SaveDataWithSteps<>
{
public:
    std::string FirstPopupDate; // the intervals count from here; 2025-12-24 18:30:00Z
    std::string LastPopupDate;
    FIELDS_OF(SaveDataWithSteps, FirstPopupDate, LastPopupDate)

    void CreateSaveDataInternal(int numSteps) override;
    void KeepOnlyGains() override { FirstPopupDate = LastPopupDate = ""; }

    void CountIntervalsFrom(DateTime start);
    void SetLastPopupDate(DateTime date);
    DateTime GetFirstPopupDate() const;
    DateTime GetLastPopupDate() const;
};

class IAPSaleEvent : public EventWithRecord<IAPSaleEventSaveData>
{
public:
    IAPSaleEventSaveData& IAPSaleEventProgress() { return _eventProgress; }
    const IAPSaleEventSaveData& IAPSaleEventProgress() const { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return false; }
    void OnRead() override;
};

class IAPInitialOfferEvent : public IAPSaleEvent
{
public:
    // It lasts its time from now on.
    void UpdateStartAndEndTime(const IAPInitialOfferEventDataScriptableObject& eventData);

    // Its time is the player's own. If it lies ahead, the offer begins again, without what he has bought of it already.
    void BeginPresentRun(const BaseEventDataScriptableObject& eventData) override;
    bool WasLastRun(const BaseEventDataScriptableObject& eventData) override;
    void TakeUp(const std::string& run) override;

protected:
    void LoadInternal(const BaseEventDataScriptableObject& eventData) override;
};
}
