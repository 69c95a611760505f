/*
 * Turns an area's panel template into a still picture: the panel is created under the stage
 * object, taken once into a render texture that the target image then shows, and destroyed at the
 * end of the frame. A new load or disabling the component destroys a panel that still stands.
 */
#include "AreaOverviewRenderTextureTile.h"

#include "engine/drawing/RenderTexture.h"
#include "engine/interface/RawImage.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(AreaOverviewRenderTextureTile)

using Common::Show;

void AreaOverviewRenderTextureTile::LoadAreaOverview(const Asset<Template>& reference, RawImage& target)
{
    DestroyOverview();
    _loadingAreaOverview = reference;
    Show(_loadingIcon, !reference);
    if (!reference)
    {
        Release(target);
        return Log::Error("[AreaOverviewDialogController] Area Overview load failed");
    }
    const std::shared_ptr<RenderTexture> picture =
        RenderTexture::ForScreen(target.GetObject().GetRectangle()->GetWorldBox().Size);
    _instantiatedOverview = &Object::Create(*reference, _stage);
    picture->Take(*_instantiatedOverview);
    target.Source = picture;
    target.SetEnabled(true);
    // The routine holds its own reference, so a later load that replaces _instantiatedOverview
    // does not change which panel it destroys.
    StartRoutine(DelayedDestroy(_instantiatedOverview));
}

void AreaOverviewRenderTextureTile::Release(RawImage& target)
{
    target.Source = nullptr;
    target.SetEnabled(false);
}

Routine AreaOverviewRenderTextureTile::DelayedDestroy(Ref<Object> overview)
{
    co_await EndOfFrame{};
    // DestroyOverview may have been quicker, through a new load or OnDisabled.
    if (overview)
        overview->Destroy();
}

void AreaOverviewRenderTextureTile::DestroyOverview()
{
    if (_instantiatedOverview)
        _instantiatedOverview->Destroy();
    _instantiatedOverview = nullptr;
}

void AreaOverviewRenderTextureTile::OnDisabled()
{
    DestroyOverview();
}
