#pragma once

#include "engine/world/Component.h"

#include <string>

namespace Common
{
// An event on the main menu. Its organizer makes it, asks it to show new progress, and waits until it has called
// IconUpdateDone.
class BaseEventIcon : public Component
{
public:
    virtual void SetUpIcon(const std::string& eventID, int preferredIconSlot) = 0;
    virtual void UpdateProgress(const std::string& eventID) = 0;
    virtual void ShowExpiredState() {}
    virtual void UpdateNotifiers() {}
    virtual void EnableButton() {}
    virtual void DisableButton() {}
    void DestroyIcon() { GetObject().Destroy(); }
};
}
