#pragma once

#include "BasePopupDialogController.h"

#include "engine/world/Template.h"

namespace Common
{
class PowerupUnlockedPopup;
struct BoosterOrPowerupInfo;

// Makes dialogs when they are first needed, and opens them again and again from then on. One that went with its scene is
// made anew.
class BaseInstantiatedPopupDialogController : public Component
{
public:
    void InstantiateEndOfContentDialog();
    void InstantiatePowerupUnlockedPopup(const BoosterOrPowerupInfo& powerupInfo);

protected:
    // The living instance, or a new one.
    template <class T>
    static T& Obtain(Ref<T>& instance, const Asset<Template>& prefab)
    {
        if (!instance || instance->GetObject().IsDestroyed())
            instance = Object::Create(*prefab).template Get<T>();
        return *instance;
    }

    Ref<BasePopupDialogController> _endOfContentDialogInstance;

private:
    Asset<Template> _endOfContentDialogPrefab;
    Asset<Template> _powerupUnlockedPopupPrefab;
    Ref<PowerupUnlockedPopup> _powerupUnlockedPopupInstance;

protected:
    FIELDS(_endOfContentDialogPrefab, _powerupUnlockedPopupPrefab)
    OPERATIONS(InstantiateEndOfContentDialog)
};
}
