#pragma once

#include "engine/core/DateTime.h"
#include "engine/world/Component.h"
#include "engine/world/Task.h"

// The time that events run by. It is taken from the device once, at the start, and from then on runs by itself, so that
// turning the device's clock gains nothing; a time server, where one is set, corrects it.
class TimeSync : public Component
{
public:
    static inline Ref<TimeSync> Instance;

    bool DidSyncTime() const { return _didSyncTime; }
    DateTime DeviceTime() const;
    DateTime ServerSyncedTime() const { return DeviceTime() + _serverTimeOffset; }
    DateTime LocalTime() const; // as a clock on the player's wall shows it

    // How developers write a time: "24/12/2025 6:30 PM". No text is valid too.
    static bool IsValidTime(const std::string& text);
    static std::string FormatTime(DateTime time);

    void OnCreated() override;

private:
    bool _skipTimeSync = false;
    bool _didSyncTime = false;
    DateTime _deviceTimeAtStartup;
    TimeSpan _serverTimeOffset;

    Task<> Synchronise();

    FIELDS(_skipTimeSync)
    WATCH(_didSyncTime)
};
