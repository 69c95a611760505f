/*
 * Shows the terms until the stored value is 1, which AcceptTOS writes. The checkpoint sets the
 * canvas both ways, so it also hides terms that were accepted before.
 */
#include "TOSHandler.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Canvas.h"
#include "services/Browser.h"

REGISTER_COMPONENT(Common::TOSHandler)

namespace Common
{
void TOSHandler::OnCreated()
{
    if (!_TOSCanvas)
        _TOSCanvas = Get<Canvas>();
}

bool TOSHandler::RunTOSCheckpoint()
{
    const bool mustAsk = Preferences::GetInteger(ACCEPTED_TOS_KEY) != 1;
    if (_TOSCanvas)
        _TOSCanvas->SetEnabled(mustAsk);
    return mustAsk;
}

void TOSHandler::AcceptTOS()
{
    if (_TOSCanvas)
        _TOSCanvas->SetEnabled(false);
    Preferences::SetInteger(ACCEPTED_TOS_KEY, 1);
}

void TOSHandler::OpenTOSLink()
{
    Browser::Open(_TOSLink);
}

void TOSHandler::OpenPPLink()
{
    Browser::Open(_privacyPolicyLink);
}
}
