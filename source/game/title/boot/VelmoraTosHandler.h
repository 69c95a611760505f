#pragma once

#include "game/common/ui/dialogs/TOSHandler.h"

// The terms of this game, whose addresses come from afar.
class VelmoraTosHandler : public Common::TOSHandler
{
public:
    void OpenTOSLink() override;
    void OpenPPLink() override;
};
