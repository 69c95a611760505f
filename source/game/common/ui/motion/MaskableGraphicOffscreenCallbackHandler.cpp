/*
 * Compares the object's visibility with that of the last check and calls the matching callback
 * when it changes.
 */
#include "MaskableGraphicOffscreenCallbackHandler.h"

#include "engine/interface/RectangleMask.h"
#include "engine/interface/Rectangle.h"

REGISTER_COMPONENT(Common::MaskableGraphicOffscreenCallbackHandler)

namespace Common
{
void MaskableGraphicOffscreenCallbackHandler::OnStarted()
{
    // Sets the starting point, so being in or out of view at first calls nothing.
    _isVisible = IsInView();
}

void MaskableGraphicOffscreenCallbackHandler::LateUpdate()
{
    const bool isVisible = IsInView();
    if (std::exchange(_isVisible, isVisible) == isVisible)
        return;
    // Emptied before the call, so a callback fires once and has to be set again.
    if (const auto callback = std::exchange(isVisible ? _onVisibleCallback : _onInvisibleCallback, nullptr))
        callback();
}

bool MaskableGraphicOffscreenCallbackHandler::IsInView() const
{
    const Box own = GetObject().GetRectangle()->GetWorldBox();
    // Missing a single mask on the way up is enough to be out of view.
    for (const Object* around = GetObject().GetParent(); around; around = around->GetParent())
        if (around->Get<RectangleMask>() && !around->GetRectangle()->GetWorldBox().Overlaps(own))
            return false;
    return true;
}
}
