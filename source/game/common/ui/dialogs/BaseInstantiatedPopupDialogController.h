#pragma once

#include "BasePopupDialogController.h"

#include "engine/Template.h"

namespace Common
{
// Makes dialogs when they are first needed, and opens them again and again from then on. One that went with its scene is
// made anew.
class BaseInstantiatedPopupDialogController : public Component
{
public:
    void InstantiateEndOfContentDialog();

protected:
    // The living instance, or a new one.
    template <class T>
    static T& Obtain(Ref<T>& instance, const Asset<Template>& prefab)
    {
        if (!instance || instance->GetObject().IsDestroyed())
            instance = Object::Create(*prefab).template Get<T>();
        return *instance;
    }

private:
    Asset<Template> _endOfContentDialogPrefab;
    Ref<BasePopupDialogController> _endOfContentDialogInstance;

protected:
    FIELDS(_endOfContentDialogPrefab)
    OPERATIONS(InstantiateEndOfContentDialog)
};
}
