#include "ZQTEventDataController.h"

void ZQTEventDataController::OnCreated()
{
    if (Instance)
    {
        GetObject().Destroy();
        return;
    }
    Instance = this;
    GetObject().MakePersistent();
}

REGISTER_COMPONENT(ZQTEventDataController)
