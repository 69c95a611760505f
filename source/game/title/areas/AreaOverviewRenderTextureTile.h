#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

class RawImage;
class RenderTexture;

// Draws an area's panel once and keeps only the picture: the panel and its painting leave the memory in the same frame.
class AreaOverviewRenderTextureTile : public Component
{
public:
    void LoadAreaOverview(const Asset<Template>& reference, RawImage& target);
    void Release(RawImage& target);

    void OnDisabled() override;

private:
    Ref<Object> _loadingIcon;
    Ref<Object> _stage; // where the panel stands for that frame, out of sight
    Asset<Template> _loadingAreaOverview;
    Ref<Object> _instantiatedOverview;

    void DestroyOverview();
    Routine DelayedDestroy(Ref<Object> overview);

    FIELDS(_loadingIcon, _stage)
    WATCH(_loadingAreaOverview)
};
