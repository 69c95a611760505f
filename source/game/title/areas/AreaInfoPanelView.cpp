/*
 * Leads both close buttons to the action its owner handed in, and gives up the painting's pixels
 * when the panel is destroyed.
 */
#include "AreaInfoPanelView.h"

#include "engine/drawing/Texture.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"

REGISTER_COMPONENT(AreaInfoPanelView)

void AreaInfoPanelView::SetCloseButtonListeners(const Action<>& close)
{
    _onClose = close;
    _closeButton->OnClick.Add(this, &AreaInfoPanelView::Close);
    _invisibleCloseButton->OnClick.Add(this, &AreaInfoPanelView::Close);
}

void AreaInfoPanelView::Close()
{
    _onClose();
}

void AreaInfoPanelView::OnDestroyed()
{
    // The painting may be unset or have no sprite.
    if (_painting && _painting->Sprite)
        _painting->Sprite->GetTexture().ReleasePixels();
}
