#pragma once

#include "GamecoreInterface.h"

#include "engine/core/Fields.h"

#include <functional>
#include <map>
#include <memory>

namespace UserAgeGate
{
using PravixAgeResponseFunc = std::function<void(bool IsAllowed)>;

// How a platform answers; a positive answer is an age.
enum class eAgeCheckResults
{
    UNCHECKED = 0,
    OK = 1,
    DECLINED = -1,
    INVALID_REQUEST = -2,
    NOT_AVAILABLE = -3,
    BAD_LOWER_BOUND = -4,
    UNHANDLED_RESPONSE = -5,
    UNKNOWN_INTERNAL_ERROR = -9998,
    UNKNOWN_ERROR = -9999
};
NAMES(eAgeCheckResults, UNCHECKED, OK, DECLINED, INVALID_REQUEST, NOT_AVAILABLE, BAD_LOWER_BOUND, UNHANDLED_RESPONSE,
      UNKNOWN_INTERNAL_ERROR, UNKNOWN_ERROR)

// Asks a platform for the player's age, and remembers the first valid answer as one of four. Everything happens on the
// main thread.
class PlatformBindingInterface
{
public:
    static constexpr int DEFAULT_AGE = 11;                                                     // before any answer
    static inline PlatformBindingInterface* CurrentPlatformBindingInterfaceInstance = nullptr; // the latest one

    int AssumedAge = DEFAULT_AGE;
    eAgeCheckResults PreviousAgeCheckResult = eAgeCheckResults::UNCHECKED;

    explicit PlatformBindingInterface(std::shared_ptr<GamecoreInterface> host);
    virtual ~PlatformBindingInterface();
    PlatformBindingInterface(const PlatformBindingInterface&) = delete;
    PlatformBindingInterface& operator=(const PlatformBindingInterface&) = delete;

    void IsAgeAllowed(int MinimumAge, bool DefaultValue, PravixAgeResponseFunc Callback);
    void ResetAssumedAge();

    static void sResultCallback(int MinimumAgeRequest, int LowerBounds, int AgeRequestId);
    void ResultCallback(int MinimumAgeRequest, int LowerBounds, int AgeRequestId);

protected:
    // Ends with a call of sResultCallback.
    virtual void _PlatformRequestProcess(int MinimumAge, bool DefaultValue, int AgeRequestId) = 0;

private:
    struct AgeRequestPacketInfo
    {
        PravixAgeResponseFunc UserCallback;
    };
    std::shared_ptr<GamecoreInterface> CurrentGamecoreInterface;
    std::map<int, AgeRequestPacketInfo> AgeRequests;
    int BaseAgePacketId = 100;
};
}
