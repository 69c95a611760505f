#pragma once

#include "BaseEventDataScriptableObject.h"
#include "BaseEventSaveData.h"

#include "engine/core/Json.h"
#include "game/common/json/Legible.h"

namespace Common
{
// One run of an event, as the player stands in it.
class BaseEvent
{
public:
    virtual ~BaseEvent() = default;

    const std::string& GetEventID() const { return _eventID; }
    bool IsFirstRun() const; // that the player sees

    virtual bool AutomaticallyGiveRewards() const = 0; // or when the player asks for them
    virtual bool FinishesEndingAutomatically() const { return true; }
    virtual BaseEventSaveData& BaseEventProgress() = 0;

    // Takes up the stored run, as far as it can be read, or begins with a fresh record. Until the server's takes the place
    // of a damaged one, that is marked under another key.
    void Load(const BaseEventDataScriptableObject& eventData);
    // Makes the record fit an event that was changed: its dates, its number of steps, its goals.
    void FitTo(const BaseEventDataScriptableObject& eventData);
    // The goals may have changed since it was stored.
    virtual void RecalculateProgressForOverride(const BaseEventDataScriptableObject& /*eventData*/) {}
    virtual void OnRead() {} // a stored record was taken up; a place to bring old ones up to date

    // The run that the calendar shows now. A record that has not begun goes along with it.
    virtual void BeginPresentRun(const BaseEventDataScriptableObject& eventData);
    virtual bool WasLastRun(const BaseEventDataScriptableObject& eventData); // it has ended, and no other follows
    std::string GetRun();                                                    // the record without those of other runs
    virtual void TakeUp(const std::string& run);

    static std::string GetDamagedKey(const std::string& eventID) { return eventID + "_DAMAGED"; }
    void Save();
    void Reload(); // the stored record was replaced
    void Delete();

    virtual std::string ToJson() const = 0;
    virtual bool HasGains(const std::string& json) const = 0; // in this record
    virtual Legible GetLegible(const std::string& json) const = 0;
    virtual bool IsSameProgress(const std::string& one, const std::string& other) const = 0; // both must be readable

protected:
    std::string _eventID;

    virtual void LoadInternal(const BaseEventDataScriptableObject& eventData);
    virtual bool Read(const std::string& json) = 0; // false leaves the record as it was
    virtual void Clear() = 0;
    void BeginAnew(const BaseEventDataScriptableObject& eventData);
};

// What all kinds do with their record.
template <class SaveData>
class EventWithRecord : public BaseEvent
{
public:
    BaseEventSaveData& BaseEventProgress() override { return _eventProgress; }
    std::string ToJson() const override { return Json::Write(_eventProgress); }
    bool HasGains(const std::string& json) const override
    {
        std::optional<SaveData> record = TryRead(json);
        if (!record)
            return false;
        SaveData untouched;
        static_cast<BaseEventSaveData&>(untouched) = *record;
        untouched.CreateSaveDataInternal(record->BaseEventGoalProgress().Count());
        untouched.KeepOnlyGains();
        record->KeepOnlyGains();
        return Json::Write(*record) != Json::Write(untouched);
    }
    Legible GetLegible(const std::string& json) const override
    {
        SaveData record;
        return ReadLegible(json, record);
    }
    bool IsSameProgress(const std::string& one, const std::string& other) const override
    {
        const auto first = TryRead(one);
        const auto second = TryRead(other);
        return first && second && Json::Write(*first) == Json::Write(*second);
    }

protected:
    SaveData _eventProgress;

    bool Read(const std::string& json) override
    {
        std::optional<SaveData> record = TryRead(json);
        if (record)
            _eventProgress = std::move(*record);
        return record.has_value();
    }
    void Clear() override { _eventProgress = {}; }

private:
    static std::optional<SaveData> TryRead(const std::string& json)
    {
        SaveData record;
        return ReadLegible(json, record) == Legible::Nothing ? std::nullopt : std::optional(std::move(record));
    }
};
}
