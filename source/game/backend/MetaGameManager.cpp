#include "MetaGameManager.h"

REGISTER_COMPONENT(QuorvNakama::MetaGameManager)

void QuorvNakama::MetaGameManager::OnCreated()
{
    if (Instance)
        return GetObject().Destroy();
    Instance = this;
    GetObject().MakePersistent();
}
