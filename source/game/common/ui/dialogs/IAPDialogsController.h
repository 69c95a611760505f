#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Tells the player what the store is doing. There is none until something can be bought.
class IAPDialogsController : public Component
{
public:
    enum class IAPPageType
    {
        Connecting,
        NoInternet,
        NotInitialized,
        Cancelled,
        Failed,
        NotAllowed,
        Deferred,
        Success
    };
    static inline Ref<IAPDialogsController> Instance;

    virtual bool ShowDialog(IAPPageType pageType) = 0; // false on a scene that has no room for it
    virtual bool CanDialogOverlap(IAPPageType pageType) const = 0;
    virtual bool IsShowingReplaceableDialog() const = 0;
};
NAMES(IAPDialogsController::IAPPageType, Connecting, NoInternet, NotInitialized, Cancelled, Failed, NotAllowed,
      Deferred, Success)
}
