/*
 * Makes the first instance shared and persistent; later ones destroy themselves.
 */
#include "PopupManager.h"

REGISTER_COMPONENT(Common::PopupManager)

namespace Common
{
void PopupManager::OnCreated()
{
    if (Instance)
    {
        GetObject().Destroy();
        return;
    }
    Instance = this;
    GetObject().MakePersistent();
}

void PopupManager::OnDestroyed()
{
    // A duplicate that goes must not clear the reference to the one that stays.
    if (Instance == this)
        Instance = nullptr;
}
}
