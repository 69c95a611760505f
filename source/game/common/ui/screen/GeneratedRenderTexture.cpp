/*
 * Makes one shared texture for the scenery, has it follow a camera and shows it in a raw image.
 * The shared instance makes the texture in its OnCreated(), and the other two components fetch it
 * in theirs, so that instance has to be created before them. Without one they do nothing.
 */
#include "GeneratedRenderTexture.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/RawImage.h"
#include "game/common/singletons/BecomeInstance.h"

#include <cmath>

REGISTER_COMPONENT(Common::GeneratedRenderTexture)
REGISTER_COMPONENT(Common::SetRawImageAreaRenderTexture)
REGISTER_COMPONENT(RenderTextureCameraController)

namespace Common
{
Vector2 GeneratedRenderTexture::FitSize(Vector2 screen, Vector2 painted)
{
    const float aspect = screen.X / screen.Y;
    // A shape no wider than the painted one is limited by its height: a screen of 1500 by 3000 and
    // a painting of 1736 by 2894 give 1447 by 2894.
    if (aspect <= painted.X / painted.Y && screen.Y > painted.Y)
        return {std::nearbyint(aspect * painted.Y), painted.Y};
    // A wider shape is limited by its width: 2000 by 3000 gives 1736 by 2604. Screens that exceed
    // neither limit keep their own size.
    if (screen.X > painted.X)
        return {painted.X, std::nearbyint(painted.X / aspect)};
    return screen;
}

void GeneratedRenderTexture::OnCreated()
{
    if (!BecomeInstance(Instance, *this))
        return;

    Vector2 size = _defaultRenderTextureDimensions;
    if (_useNativeScreenRes)
    {
        const Vector2 screen = Screen::GetSize();
        _screenAspectRatio = screen.X / screen.Y;
        size = FitSize(screen, _targetAssetDimensions);
    }
    _rTexture = std::make_shared<RenderTexture>(static_cast<int>(size.X), static_cast<int>(size.Y));
    Log::Info("<color=silver>[GeneratedRenderTexture]</color> Width: {}, Height: {}", size.X, size.Y);
}

float GeneratedRenderTexture::GetCameraOrthographicSize(Vector2 targetAssetDimensions,
                                                        float defaultOrthographicSize) const
{
    // The ratio stays 0 unless the screen gave the texture its size. The default is returned then,
    // which also avoids a division by 0.
    if (_screenAspectRatio <= 0)
        return defaultOrthographicSize;
    const float target = targetAssetDimensions.X / targetAssetDimensions.Y;
    // A target ratio of 0.6 on a screen of 0.75 gives 0.8, so a default of 10 becomes 8. Screens
    // narrower than the target keep 10.
    return std::min(target / _screenAspectRatio, 1.0f) * defaultOrthographicSize;
}

void SetRawImageAreaRenderTexture::OnCreated()
{
    const GeneratedRenderTexture* scenery = GeneratedRenderTexture::Instance;
    RawImage* image = Get<RawImage>();
    if (!scenery || !scenery->IsGameBackground() || !image)
        return;
    image->Source = scenery->RTexture();
    // An image without a texture is switched off rather than drawn empty.
    image->SetEnabled(static_cast<bool>(image->Source));
}
}

Camera* RenderTextureCameraController::RenderTextureCamera() const
{
    return Get<Camera>();
}

void RenderTextureCameraController::OnCreated()
{
    const Common::GeneratedRenderTexture* scenery = Common::GeneratedRenderTexture::Instance;
    if (scenery && RenderTextureCamera())
        scenery->RTexture()->Follow(RenderTextureCamera());
}
