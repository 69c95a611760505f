/*
 * Shows this object while the service has no address, and _standsFor once it has one.
 */
#include "TrialNote.h"

#include "services/Settings.h"

REGISTER_COMPONENT(Common::TrialNote)

namespace Common
{
void TrialNote::OnCreated()
{
    const bool isTrial = !Settings::HasAddress(_service);
    GetObject().SetActive(isTrial);
    if (_standsFor)
        _standsFor->SetActive(!isTrial);
}
}
