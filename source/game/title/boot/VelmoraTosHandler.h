#pragma once

#include "engine/world/Component.h"

class Canvas;

// The terms of service, which a player accepts once.
class VelmoraTosHandler : public Component
{
public:
    bool RunTOSCheckpoint(); // true when the terms are now on the screen
    void AcceptTOS();
    void OpenTOSLink();
    void OpenPPLink();

private:
    Ref<Canvas> _TOSCanvas;

    FIELDS(_TOSCanvas)
    OPERATIONS(AcceptTOS, OpenTOSLink, OpenPPLink)
};
