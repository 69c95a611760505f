#include "TransparencySortModeChanger.h"

REGISTER_COMPONENT(TransparencySortModeChanger)

void TransparencySortModeChanger::OnCreated()
{
    if (Camera* camera = Get<Camera>())
        camera->SortsAlong = _transparencySortAxis;
}
