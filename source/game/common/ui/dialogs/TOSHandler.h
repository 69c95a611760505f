#pragma once

#include "engine/world/Component.h"

class Canvas;

namespace Common
{
// The terms of service, which a player accepts once.
class TOSHandler : public Component
{
public:
    static inline const std::string ACCEPTED_TOS_KEY = "ACCEPTED_TOS";

    bool RunTOSCheckpoint(); // true when the terms are now on the screen
    void AcceptTOS();
    virtual void OpenTOSLink();
    virtual void OpenPPLink();

    void OnCreated() override;

private:
    Ref<Canvas> _TOSCanvas;
    std::string _TOSLink;
    std::string _privacyPolicyLink;

protected:
    FIELDS(_TOSCanvas, _TOSLink, _privacyPolicyLink)
    OPERATIONS(AcceptTOS, OpenTOSLink, OpenPPLink)
};
}
