#pragma once

#include "game/common/ui/dialogs/TOSHandler.h"

class Text;

// The terms of this game, whose addresses come from afar.
class VelmoraTosHandler : public Common::TOSHandler
{
public:
    void OpenTOSLink() override;
    void OpenPPLink() override;

    void OnStarted() override;

private:
    Ref<Text> _body; // what is stored and sent

    FIELDS_OF(Common::TOSHandler, _body)
};
